import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { item, rows } from "../../tables/rows.ts";

/** What has to be paid for each egg, in yuan. */
const thresholds = [6, 30, 68, 128, 328];

/** Every egg returns diamonds; the plans differ in what lies beside them. */
const plans = [
  [Id.SKILL_TICKET, Id.RADISH],
  [Id.PEER_TICKET, Id.SPEED_UP_TICKET],
];

rows(
  "RebateEgg",
  plans.flatMap((extras, planIndex) =>
    thresholds.map((yuan, index) => {
      const plan = planIndex + 1;
      return {
        id: plan * 100 + index + 1,
        plan,
        next: plan * 100 + Math.min(index + 2, thresholds.length),
        count: yuan * 100,
        rewards: [item(Id.DIAMOND, yuan * 10), ...extras.map((itemId) => item(itemId, 10 * (index + 1)))],
      };
    }),
  ),
);
