import {
  activityCommands,
  advertisementCommands,
  cruiseCommands,
  festivalCommands,
  gachaponCommands,
  scratchTicketCommands,
  signInCommands,
  wishingTreeCommands,
} from "./activities.ts";
import { appearanceCommands, factionCommands, garmentCommands, titleCommands } from "./appearance.ts";
import { arenaCommands, ladderArenaCommands, rankingCommands } from "./arena.ts";
import { artifactCommands } from "./artifacts.ts";
import { battleCommands, hangUpCommands, videoCommands } from "./battle.ts";
import { chatCommands, redPacketCommands } from "./chat.ts";
import { copyCommands } from "./copies.ts";
import { crossParkCommands } from "./crossPark.ts";
import { equipmentCommands } from "./equipment.ts";
import { familyCommands, familyMeleeCommands } from "./family.ts";
import { friendCommands, gameClubCommands } from "./friends.ts";
import { fundCommands, loginBroadcastCommands, passCardCommands, privilegeCardCommands, vipCommands } from "./funds.ts";
import {
  altarCommands,
  farmCommands,
  instituteCommands,
  miningCommands,
  parkCommands,
  servantCommands,
} from "./home.ts";
import { gmCommands, loginCommands, serverCommands } from "./login.ts";
import {
  dailyMissionCommands,
  grownRoadCommands,
  mainMissionCommands,
  previewCommands,
  primitiveManCommands,
  sprintCommands,
} from "./missions.ts";
import { backCommands, magicNetCommands, mountCommands } from "./mounts.ts";
import { playerCommands } from "./player.ts";
import {
  limitChargeCommands,
  limitGiftCommands,
  rebateEggCommands,
  shopCommands,
  tollgateGiftCommands,
  warCarCommands,
} from "./shop.ts";
import { partnerCommands, skillCommands, summonCommands } from "./skills.ts";
import { relicCommands, soulCommands } from "./souls.ts";

/** Every command of the protocol by its main and sub command. */
export const commandTable = {
  1: loginCommands,
  2: equipmentCommands,
  3: gmCommands,
  4: serverCommands,
  5: mainMissionCommands,
  6: playerCommands,
  7: titleCommands,
  8: factionCommands,
  9: summonCommands,
  10: hangUpCommands,
  11: skillCommands,
  12: partnerCommands,
  13: relicCommands,
  14: mountCommands,
  15: artifactCommands,
  16: garmentCommands,
  17: copyCommands,
  18: soulCommands,
  19: magicNetCommands,
  20: appearanceCommands,
  21: shopCommands,
  22: miningCommands,
  23: dailyMissionCommands,
  24: instituteCommands,
  25: farmCommands,
  26: familyCommands,
  27: arenaCommands,
  28: altarCommands,
  29: fundCommands,
  30: friendCommands,
  31: previewCommands,
  32: rankingCommands,
  33: activityCommands,
  34: parkCommands,
  35: chatCommands,
  36: advertisementCommands,
  37: privilegeCardCommands,
  38: redPacketCommands,
  39: ladderArenaCommands,
  43: tollgateGiftCommands,
  44: familyMeleeCommands,
  46: grownRoadCommands,
  47: passCardCommands,
  48: gachaponCommands,
  49: sprintCommands,
  50: backCommands,
  51: gameClubCommands,
  52: limitChargeCommands,
  53: servantCommands,
  54: limitGiftCommands,
  56: crossParkCommands,
  59: festivalCommands,
  60: scratchTicketCommands,
  61: signInCommands,
  62: wishingTreeCommands,
  63: rebateEggCommands,
  64: vipCommands,
  65: warCarCommands,
  66: cruiseCommands,
  69: battleCommands,
  70: videoCommands,
  73: loginBroadcastCommands,
  74: primitiveManCommands,
};
