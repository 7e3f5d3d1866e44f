import * as directorRecords from "./directorRecords.ts";
import {
  GetCustomPlayerSoliderData,
  GetCustomPVPVideo,
  GetCustomTollgateVideo,
  GetFakePlayerSoliderData,
} from "./madeUpRecords.ts";
import * as ownHero from "./ownHero.ts";
import * as serverRecords from "./serverRecords.ts";
import { newSoliderUid, newVideoUid } from "./uids.ts";
import {
  ClonePropertyMap,
  ConvertSinglePartnerSoliderData,
  GetMonsterData,
  GetNpcSoliderData,
  GetPartnerData,
} from "./unitRecords.ts";

/** Makes the records of units and battles: from the player's models, from the tables, and from what the server sends. */
export const BattleConvert = {
  NewVideoUid: newVideoUid,
  NewSoliderUid: newSoliderUid,
  ClonePropertyMap,
  ...ownHero,
  GetPartnerData,
  ConvertSinglePartnerSoliderData,
  GetMonsterData,
  GetNpcSoliderData,
  GetCustomPlayerSoliderData,
  GetFakePlayerSoliderData,
  GetCustomTollgateVideo,
  GetCustomPVPVideo,
  ...directorRecords,
  ...serverRecords,
  /** Who assists against a family boss brings partners and skills. */
  ConvertSoliderData_falimyBossPlayerInfo: serverRecords.ConvertBattlePlayerResult,
};
