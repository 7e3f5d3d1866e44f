import { rows } from "../../rows.ts";
import { grown, upTo } from "../growth.ts";

/** The experience that leads from the level before to this one. */
export const needExp = (level: number): number => (level === 1 ? 0 : grown(40, 0.16, level - 2));

rows(
  "Grade",
  upTo(120).map((id) => ({ id, needExp: needExp(id) })),
);
