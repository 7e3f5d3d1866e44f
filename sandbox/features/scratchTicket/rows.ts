import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { item, rows } from "../../tables/rows.ts";

/** Rates in percent of the stake, each with its weight. Nobody loses. */
const rate = [
  [110, 40],
  [120, 30],
  [150, 20],
  [200, 8],
  [300, 2],
] as const;

rows("ScratchTicket", [{ id: 1, item: item(Id.DIAMOND, 500), rate }]);
