import { type Models, modelClasses, models } from "./ModelManager.ts";
import { LOGIN_MODELS, type ModelName, OTHER_MODELS } from "./modelNames.ts";

/** The members that a reader declares and the model lacks, or has with another type. */
type Misfits<Model, Read> = { [K in keyof Read]-?: Model extends Pick<Read, K> ? never : K }[keyof Read];

type StandIns<Reads> = {
  readonly [Name in keyof Reads]: Name extends keyof Models
    ? Models[Name] extends Reads[Name]
      ? Reads[Name]
      : { theModelDoesNotFitIn: Misfits<Models[Name], Reads[Name]> }
    : Name extends ModelName
      ? Reads[Name]
      : { noModelIsCalled: Name };
};

/**
 * How a lower floor, or another feature, reads models that it may not import. `Reads` says what it needs of each; once a
 * model is merged into `Models`, the compiler refuses one that doesn't fit. While a model isn't loaded its stand-in
 * answers, as for a player who owns nothing.
 */
export function modelsAs<Reads extends object>(standIns: StandIns<Reads>): Readonly<Reads> {
  const reads = {};
  for (const [key, standIn] of Object.entries(standIns)) {
    const name = key as ModelName;
    Object.defineProperty(reads, name, {
      enumerable: true,
      configurable: true,
      get: () => (modelClasses[name] ? models[name] : standIn),
    });
  }
  return reads as Reads;
}

/** The same without stand-ins, for a reader that players never have without the models that it reads. */
export function loadedModelsAs<Reads extends StandIns<Reads>>(): Readonly<Reads> {
  const reads = {};
  for (const name of [...LOGIN_MODELS, ...OTHER_MODELS]) {
    Object.defineProperty(reads, name, { configurable: true, get: () => models[name] });
  }
  return reads as Reads;
}
