import { onTestFinished } from "vitest";
import { BaseModel } from "../models/BaseModel.ts";
import { modelClasses, models } from "../models/ModelManager.ts";
import type { ModelName } from "../models/modelNames.ts";
import { borrow } from "./slots.ts";

/** These slots hold other things (undefined: nothing) until the test ends. */
export function plugForTest<S extends object>(table: S, values: { [K in keyof S]?: S[K] | undefined }): void {
  onTestFinished(borrow(table, values));
}

/** Until the test ends, this object answers in the model's place. */
export function modelForTest(name: ModelName, fake: object): void {
  plugForTest(modelClasses, { [name]: modelClasses[name] ?? BaseModel });
  Object.defineProperty(models, name, { value: fake, configurable: true });
  onTestFinished(() => void Reflect.deleteProperty(models, name));
}
