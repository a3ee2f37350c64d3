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
  Tab,
  TextInput,
  VBox,
  vocabulary,
} from "../../engine/index.ts";
import { CustomButton } from "./CustomButton.ts";
import { theme } from "./theme.ts";

/** Every component that scene files may name. */
const components = {
  Box,
  Button,
  CheckBox,
  CustomButton,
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

/** Teaches the engine our words; before the first view is built. */
export function initComponents(): void {
  vocabulary.theme = theme;
  vocabulary.components = components;
}
