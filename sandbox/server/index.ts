// All that a feature needs to play the server's side. docs/sandbox.md says what each of these is for.
import "./rules/hero.ts";
import "./rules/levels.ts";
import "./rules/worn.ts";

export { ItemTraceEnum as Reason } from "../../src/game/common/itemTrace.ts";
export { errorCodes, item } from "../tables/rows.ts";
export { ErrorCode } from "./game/errorCodes.ts";
export { onInvited } from "./game/LoginDesk.ts";
export { onLogin, onLogout, type Player, PlayerPart, playerPart } from "./game/Player.ts";
export { Refusal, refuse } from "./game/Refusal.ts";
export { inform, perform, push, pushAfter, serve } from "./game/serve.ts";
export { HOME_SERVER } from "./game/servers.ts";
export { type Activity, activity, activityOf, type Round } from "./rules/activities.ts";
export { applyAd, onAd } from "./rules/adEffects.ts";
export { Deed, did, onDeed, reached } from "./rules/deeds.ts";
export { gateLevel, passGate } from "./rules/gates.ts";
export { serveGm } from "./rules/gm.ts";
export {
  grant,
  grantQuietly,
  onItem,
  onItemCount,
  onUseLogic,
  startingItems,
  take,
  times,
  withdraw,
} from "./rules/items.ts";
export { battleDataOf, briefOf, briefStateOf, cardOf, figureOf, other, playerOf, shows } from "./rules/looks.ts";
export { AT_THE_TILL, onPaid, type Payment, pay } from "./rules/payments.ts";
export { byFormulas, byRows, powerOf, propertySource, strengthOf } from "./rules/properties.ts";
export { checkRecovery, recovers } from "./rules/recovery.ts";
export { findRow, globalParam, rowOf, rowsOf, type TableRow } from "./rules/rows.ts";
export { deadline, every, townEvery } from "./town/Calendar.ts";
export type { Dice } from "./town/Dice.ts";
export { routine } from "./town/Routines.ts";
export { townShare, townsmanShare, veteranShare } from "./town/shares.ts";
export { SharedPart, sharedPart, type Town } from "./town/Town.ts";
export { DAY, daysBetween, HOUR, MINUTE, midnight, SECOND, START } from "./town/time.ts";
export { VETERAN } from "./town/veteran.ts";
