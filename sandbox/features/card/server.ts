/*
 * Keeps a player's card on the server: the settings, how often name and gender were changed, and
 * which gift codes were used. The state is a part of the player, and the handlers for the card's
 * commands read and change it there. Requests are checked first, and `refuse` ends a handler, so
 * the lines after it can count on valid input. Payment comes before the change that it pays for.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { GenderType } from "../../../src/config/openEnums.ts";
import {
  BaseInfoPanel_ChangeGender_SubCMD,
  BaseInfoPanel_ChangeGenderCount_SubCMD,
  BaseInfoPanel_ChangeName_SubCMD,
  BaseInfoPanel_ChangeNameCount_SubCMD,
  BaseInfoPanel_GiftCode_SubCMD,
  BaseInfoPanel_SettingInfo_SubCMD,
} from "../../../src/net/commands/player.ts";
import type { PlayerSettingsInfo } from "../../../src/net/messages/players.ts";
import {
  ErrorCode,
  globalParam,
  grantQuietly,
  inform,
  item,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  serve,
  take,
  veteranShare,
} from "../../server/index.ts";

/**
 * Tells the compiler about the field; `playerPart` below registers the class under the same name,
 * `card`.
 */
declare module "../../server/game/Player.ts" {
  interface Player {
    readonly card: Card;
  }
}

const LONGEST_NAME = 8;

const giftCodes = new Map([
  ["ACORN", [item(Id.DIAMOND, 300), item(Id.COIN, 20_000)]],
  ["CARROT", [item(Id.RADISH, 100), item(Id.SPEED_UP_TICKET, 5), item(Id.SKILL_TICKET, 10)]],
  ["EMPTY", []],
]);

class Card extends PlayerPart {
  settings: Required<PlayerSettingsInfo> = {
    music: true,
    soundEffects: true,
    savingEnergy: false,
    blockTalk: false,
    shockScreen: true,
    blockInvite: false,
    highFrameModel: false,
  };
  nameChanges = 0;
  genderChanges = 0;
  usedCodes = new Set<string>();
}
playerPart("card", Card);

veteranShare("card", ({ card }) => {
  // Counts as one change already made, so this player's next new name costs the fee.
  card.nameChanges = 1;
});

inform(({ card }) => ({ playerSettingsInfo: card.settings }));

serve(BaseInfoPanel_SettingInfo_SubCMD, ({ card }, settings) => {
  // Goes by the known keys, so unknown ones in the message are ignored. `??` falls back just for
  // null or undefined: a `false` is stored, and a setting left out keeps its value.
  for (const key of Object.keys(card.settings) as (keyof PlayerSettingsInfo)[]) {
    card.settings[key] = settings[key] ?? card.settings[key];
  }
  return {};
});

serve(BaseInfoPanel_ChangeNameCount_SubCMD, ({ card }) => ({ value: card.nameChanges }));
serve(BaseInfoPanel_ChangeGenderCount_SubCMD, ({ card }) => ({ value: card.genderChanges }));

serve(BaseInfoPanel_ChangeName_SubCMD, (player, { value = "" }) => {
  const name = value.trim();
  // Spaces at the ends are gone by now, so a name of blanks is refused as empty. Length counts
  // UTF-16 units: eight pass, nine do not, and many emoji count as two.
  if (name === "" || name.length > LONGEST_NAME) refuse(ErrorCode.nameRefused);
  // The own name too: nobody pays for what changes nothing.
  if (player.town.everybody.some(({ role }) => role.name === name)) refuse(ErrorCode.nameTaken);
  // Compares the count from before the increase. At 0 the change is free and the count becomes 1;
  // from then on the fee is taken.
  if (player.card.nameChanges++ > 0) take(player, [globalParam().playerChangedNameConsume]);
  player.role.name = name;
  return {};
});

serve(BaseInfoPanel_ChangeGender_SubCMD, (player, { value: gender }) => {
  // Refuses an unknown or absent value as well as the gender that the player already has, so no
  // fee is taken for nothing.
  if ((gender !== GenderType.MAN && gender !== GenderType.WOMAN) || gender === player.role.gender) {
    refuse(ErrorCode.failed);
  }
  if (player.card.genderChanges++ > 0) take(player, [globalParam().playerChangedGenderConsume]);
  player.role.gender = gender;
  return {};
});

serve(BaseInfoPanel_GiftCode_SubCMD, (player, { value: code = "" }) => {
  // The code must match exactly, capitals included. `EMPTY` has an empty list, which is not
  // nullish, so it is accepted and grants nothing.
  const gifts = giftCodes.get(code) ?? refuse(ErrorCode.codeUnknown);
  if (player.card.usedCodes.has(code)) refuse(ErrorCode.codeUsed);
  // Marked before the gifts are granted, so a repeated request is refused above.
  player.card.usedCodes.add(code);
  grantQuietly(player, gifts, Reason.APPLY_GIFT_CODE);
  return { list: gifts.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) })) };
});
