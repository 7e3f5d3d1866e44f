import { FunctionOpenEnum as Feature } from "../../../src/config/enums.ts";
import { activityCommands } from "../../../src/net/commands/activities.ts";
import type { ActivityStatusPush } from "../../../src/net/messages/activities.ts";
import { serve } from "../../server/game/serve.ts";

const WEEK = 7 * 86_400_000;

/** Each runs all the time, in rounds of a week. */
const activities: readonly ActivityStatusPush[] = [
  { type: "OPERATE", status: "OPEN", cfgId: Feature.LUCKY_GACHAPON, plan: 1 },
  { type: "SELF", status: "OPEN", cfgId: Feature.GROWN_ROAD, plan: 1 },
];

serve(activityCommands[1], ({ clock }) => {
  const round = Math.floor(clock.date() / WEEK);
  const times = { beginTime: BigInt(round * WEEK), endTime: BigInt((round + 1) * WEEK) };
  return { activityList: activities.map((activity) => ({ ...activity, ...times, uid: BigInt(round) })) };
});
