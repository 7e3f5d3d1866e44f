import { rows } from "../../rows.ts";
import { grown, upTo } from "../growth.ts";

/** The experience that leads from the level before to this one. */
rows(
  "Grade",
  upTo(120).map((id) => ({ id, needExp: id === 1 ? 0 : grown(40, 0.16, id - 2) })),
);
