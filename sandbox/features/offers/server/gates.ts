import type { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { type Player, rowOf } from "../../../server/index.ts";

/** The offers' functions all open at a level. */
export const isOpenFor = ({ role }: Player, feature: Feature): boolean =>
  rowOf("FunctionOpen", feature).openConditions.every(({ param }) => role.level >= Number(param));
