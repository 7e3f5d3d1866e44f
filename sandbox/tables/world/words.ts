import { text } from "../rows.ts";

export type Words = readonly [cn: string, tc: string, en: string];

/** Most rows have a name and a line that describes what they are. */
export const named = (name: Words, description?: Words) => ({
  nameId: text(...name),
  descId: description ? text(...description) : 0,
});
