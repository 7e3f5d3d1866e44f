/*
 * Connects the sign-in days to the server's events and commands. A login counts the day, and a
 * claim pays that day's row of SevenDayReward. The state lives in the player's LoginDays part, and
 * tell() gives it one form for both inform and the info command.
 */
import { Seven_Login_Info_SubCMD, Seven_Login_SubCMD } from "../../../../src/net/commands/player.ts";
import type { SevenDayDto } from "../../../../src/net/messages/index.ts";
import {
  Deed,
  grant,
  inform,
  onDeed,
  type Player,
  playerPart,
  Reason,
  rowOf,
  serve,
  veteranShare,
} from "../../../server/index.ts";
import { LoginDays } from "./LoginDays.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly sevenDays: LoginDays;
  }
}
// The name must match the field declared above, because the code reads player.sevenDays.
playerPart("sevenDays", LoginDays);

onDeed((player, { deed }) => {
  if (deed === Deed.LOGIN) player.sevenDays.countToday();
});

const tell = ({ sevenDays }: Player): SevenDayDto => ({
  loginDays: sevenDays.loginDays,
  rewardDays: sevenDays.claimed,
});

inform((player) => ({ sevenDayDto: tell(player) }));
serve(Seven_Login_Info_SubCMD, tell);
serve(Seven_Login_SubCMD, (player, { value: day }) => {
  // The claim comes before the grant, because it refuses a day that is not reached or already
  // claimed. With three days counted and day 1 claimed, 2 and 3 pass, while 1 and 4 are refused.
  player.sevenDays.claim(day);
  grant(player, [rowOf("SevenDayReward", day).items], Reason.SEVEN_DAY_GAIN);
  return { value: true };
});

veteranShare("sevenDays", ({ sevenDays }) => sevenDays.makeUnderWay());
