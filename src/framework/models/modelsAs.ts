import { type Models, models } from "./ModelManager.ts";
import { LOGIN_MODELS, OTHER_MODELS } from "./modelNames.ts";

/** The members that a reader declares and the model lacks, or has with another type. */
type Misfits<Model, Read> = { [K in keyof Read]-?: Model extends Pick<Read, K> ? never : K }[keyof Read];

type Fitting<Reads> = {
  readonly [Name in keyof Reads]: Name extends keyof Models
    ? Models[Name] extends Reads[Name]
      ? Reads[Name]
      : { theModelDoesNotFitIn: Misfits<Models[Name], Reads[Name]> }
    : { noModelIsCalled: Name };
};

/** How a lower floor reads the features' models. `Reads` says what it needs of each; the compiler refuses one that doesn't fit. */
export function modelsAs<Reads extends Fitting<Reads>>(): Readonly<Reads> {
  const reads = {};
  for (const name of [...LOGIN_MODELS, ...OTHER_MODELS]) {
    Object.defineProperty(reads, name, { configurable: true, get: () => models[name] });
  }
  return reads as Reads;
}
