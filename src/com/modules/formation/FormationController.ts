import { Controller } from "@com/base/Controller.ts";
import type { FormationModel } from "./FormationModel.ts";
import type { FormationView } from "./FormationView.ts";

export class FormationController extends Controller<FormationView, FormationModel> {}
