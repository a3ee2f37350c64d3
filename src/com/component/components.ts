import { DataManager } from "@com/data/DataManager.ts";
import {
  Box,
  Button,
  CheckBox,
  FrameAnimation,
  HBox,
  Image,
  Label,
  List,
  Panel,
  ProgressBar,
  RichText,
  Slider,
  sceneRegistry,
  Tab,
  TextInput,
  VBox,
} from "@engine";
import { Attention } from "./Attention.ts";
import { CloseHint } from "./CloseHint.ts";
import { CustomButton } from "./CustomButton.ts";
import { Figure } from "./Figure.ts";
import { theme } from "./theme.ts";

/** Every component that scene files may name. */
const components = {
  Attention,
  Box,
  Button,
  CheckBox,
  CloseHint,
  CustomButton,
  Figure,
  FrameAnimation,
  HBox,
  Image,
  Label,
  List,
  Panel,
  ProgressBar,
  RichText,
  Slider,
  Tab,
  TextInput,
  VBox,
};

export type Components = { [Name in keyof typeof components]: InstanceType<(typeof components)[Name]> };

/** Registers the theme, the components and the texts with the engine. Call it before the first view is built. */
export function initComponents(): void {
  sceneRegistry.theme = theme;
  sceneRegistry.text = (key) => DataManager.GetLanguage(key) ?? "";
  sceneRegistry.components = components;
}
