import { slot, slotTable } from "../slots/slots.ts";
import { forgetRole } from "./atLogout.ts";
import { BaseModel } from "./BaseModel.ts";
import { LOGIN_MODELS, type ModelName, OTHER_MODELS } from "./modelNames.ts";

/**
 * The models by name. A feature adds its own by merging, `interface Models { MailModel: MailModel }`, and plugs the class in
 * with `registerModel`; one that a test hasn't loaded answers as an empty `BaseModel`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it by merging.
export interface Models {}

type ModelClass = new (registry: ModelManager) => BaseModel;
type Accessors = { readonly [K in ModelName]: K extends keyof Models ? Models[K] : BaseModel };

export const modelClasses = slotTable("models", slot<ModelClass>(), [...LOGIN_MODELS, ...OTHER_MODELS]);

/** The class bears its accessor's name. */
export function registerModel(model: ModelClass): void {
  if (!(model.name in modelClasses)) throw new Error(`No model is called ${model.name}`);
  modelClasses[model.name as ModelName] = model;
  ModelManager.instance.makeRoomFor(model.name as ModelName);
}

/** The one place where the features' models live. A model is made when it is first asked for, and never again. */
export interface ModelManager extends Accessors {}
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: the accessors are defined below, one for each name.
export class ModelManager {
  private static singleton: ModelManager | undefined;
  static readonly _allModel: BaseModel[] = [];
  private readonly slots = new Map<ModelName, BaseModel>();

  static get instance(): ModelManager {
    ModelManager.singleton ??= new ModelManager();
    return ModelManager.singleton;
  }

  /** The login set-up. A logout took the listeners of every model, also of those that this set-up leaves alone. */
  Setup(): void {
    for (const model of ModelManager._allModel) if (!model.listening) model.InitModel();
    for (const name of LOGIN_MODELS) this.take(name).Setup(null);
  }

  /** The logout: nothing of the role is left for the next one. */
  Dispose(): void {
    for (const model of ModelManager._allModel) model.Dispose();
    for (const model of ModelManager._allModel) BaseModel.renew(model);
    forgetRole();
  }

  /** Who asked for a model before its feature was loaded got an empty one. */
  makeRoomFor(name: ModelName): void {
    const model = this.slots.get(name);
    if (model?.constructor !== BaseModel) return;
    this.slots.delete(name);
    ModelManager._allModel.splice(ModelManager._allModel.indexOf(model), 1);
  }

  take(name: ModelName): BaseModel {
    let model = this.slots.get(name);
    if (!model) {
      model = new (modelClasses[name] ?? BaseModel)(this);
      this.slots.set(name, model);
      ModelManager._allModel.push(model);
      // Not from the constructor: the model's own fields must exist before its hooks run.
      model.InitModel();
    }
    return model;
  }
}

for (const name of [...LOGIN_MODELS, ...OTHER_MODELS]) {
  Object.defineProperty(ModelManager.prototype, name, {
    configurable: true,
    get(this: ModelManager) {
      return this.take(name);
    },
  });
}

/** `models.MailModel` */
export const models = ModelManager.instance;
