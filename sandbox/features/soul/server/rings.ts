// Souls are drawn, worn, raised, fused and taken apart.
import { AdProfitEnum, FunctionOpenEnum as Feature, UseLogicType } from "../../../../src/config/enums.ts";
import {
  Soul_Compose_SubCMD,
  Soul_ComposeAck_SubCMD,
  Soul_Decompose_SubCMD,
  Soul_Draw_SubCMD,
  Soul_Info_SubCMD,
  Soul_Off_SubCMD,
  Soul_PutOn_SubCMD,
  Soul_SoulShow_SubCMD,
  Soul_SoulUnShow_SubCMD,
  Soul_UpLevel_SubCMD,
} from "../../../../src/net/commands/souls.ts";
import {
  byRows,
  Deed,
  ErrorCode,
  errorCodes,
  grant,
  inform,
  item,
  onAd,
  onUseLogic,
  type Player,
  passGate,
  propertySource,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  serve,
  shows,
  take,
} from "../../../server/index.ts";
import { pay, propListOf } from "./goods.ts";
import { infoOf, type OwnedSoul } from "./Souls.ts";

const SoulError = errorCodes({
  slotsFull: [
    "槽位都满了，先卸下一枚魂环",
    "槽位都滿了，先卸下一枚魂環",
    "All slots are taken. Take a ring off first.",
  ],
});

const setOf = ({ cfgId }: OwnedSoul): number => rowOf("Soul", cfgId).composeId;

function levelRow({ cfgId, level }: OwnedSoul) {
  const { quality } = rowOf("Soul", cfgId);
  return (
    rowsOf("SoulUpGrade").find((row) => row.quality === quality && row.level === level) ?? refuse(ErrorCode.failed)
  );
}

inform((player) => ({ soulInfoResult: infoOf(player) }));
serve(Soul_Info_SubCMD, infoOf);

onUseLogic(UseLogicType.SOUL, ({ souls }, { param, count }) => {
  for (let made = 0; made < count; made++) souls.add(Number(param));
  return { spent: count };
});

propertySource(({ souls }) =>
  byRows(
    souls.wornSouls.map(({ cfgId, level, extProperty }) => {
      const { propertyFormula, fightPowerFormula } = rowOf("Soul", cfgId);
      const extras = extProperty.map((id) => rowOf("SoulPropertyExt", id).propertyFormula);
      return [{ propertyFormula: [...propertyFormula, ...extras], fightPowerFormula }, level];
    }),
  ),
);
shows({ figure: ({ souls }) => ({ soulId: souls.shownId ? souls.owned(souls.shownId).cfgId : 0 }) });

/** The item of one soul. The draw that fills the wish takes the better pool. */
function draw(player: Player): number {
  passGate(player, Feature.SOUL_SYS);
  const { souls, dice } = player;
  const { generalPool, guaranteePool, addWishCondi, maxWish } = rowOf("SoulDraw", 1);
  souls.wish += addWishCondi;
  const isGranted = souls.wish >= maxWish;
  if (isGranted) souls.wish = 0;
  const { quality } = dice.weighted(isGranted ? guaranteePool : generalPool, ({ weight }) => weight);
  return dice.pick(rowsOf("Soul").filter((row) => row.quality === quality && row.id !== row.composeId)).generalItem;
}

serve(Soul_Draw_SubCMD, (player, { value: count = 0 }) => {
  const { needItemId, backpackTip } = rowOf("SoulDraw", 1);
  if (count !== 1 && count !== 10) refuse(ErrorCode.failed);
  if (player.souls.list.length >= backpackTip) refuse(ErrorCode.bagFull);
  pay(player, needItemId, count, Reason.SOUL_DRAW);
  const rewards = Array.from({ length: count }, () => draw(player));
  // Without a reason: the card shows them itself.
  grant(
    player,
    rewards.map((itemId) => item(itemId)),
  );
  return { wishExp: player.souls.wish, rewards };
});
onAd(AdProfitEnum.SUMMON_SOUL, (player) => grant(player, [item(draw(player))], Reason.SOUL_DRAW));

serve(Soul_UpLevel_SubCMD, (player, { value: id }) => {
  const soul = player.souls.owned(id);
  take(player, [levelRow(soul).upItem ?? refuse(ErrorCode.levelMax)], Reason.SOUL_UPLEVEL);
  return { value: ++soul.level };
});

serve(Soul_PutOn_SubCMD, (player, { position = 0, soulId }) => {
  const { souls } = player;
  const soul = souls.owned(soulId);
  const replaced = souls.worn.get(position);
  if (position > souls.openSlots && souls.worn.size >= souls.openSlots) refuse(SoulError.slotsFull);
  if (position < 1 || position > souls.openSlots) refuse(ErrorCode.locked);
  if (souls.wornSouls.some((worn) => worn.id !== replaced && setOf(worn) === setOf(soul))) refuse(ErrorCode.inUse);
  souls.worn.set(position, soul.id);
  if (replaced === souls.shownId) souls.shownId = soul.id;
  reached(player, Deed.SOUL_ON, souls.worn.size);
  return { value: souls.shownId };
});

serve(Soul_Off_SubCMD, ({ souls }, { value: position = 0 }) => {
  if (souls.worn.get(position) === souls.shownId) souls.shownId = 0n;
  if (!souls.worn.delete(position)) refuse(ErrorCode.failed);
  return { value: souls.shownId };
});

serve(Soul_SoulShow_SubCMD, ({ souls }, { value: id = 0n }) => {
  if (souls.isWorn(id)) souls.shownId = id;
  return { value: souls.isWorn(id) };
});

serve(Soul_SoulUnShow_SubCMD, ({ souls }) => {
  souls.shownId = 0n;
  return { value: true };
});

/** The result has the higher level of the two. Of a fused soul it keeps the extra property, and offers a new one. */
serve(Soul_Compose_SubCMD, ({ souls, dice }, { soulId1 = 0n, soulId2 = 0n, soulConfigId = 0 }) => {
  const set = rowOf("SoulComposite", soulConfigId);
  const pair = souls.spend([soulId1, soulId2]);
  const kinds = set.soulIds.filter((id) => pair.some(({ cfgId }) => cfgId === id));
  if (kinds.length !== 2 || pair.some(({ tempProperty }) => tempProperty.length > 0)) refuse(ErrorCode.failed);
  const rolled = [dice.weighted(rowsOf("SoulPropertyExt"), ({ weight }) => weight).id];
  const kept = pair.find(({ cfgId }) => cfgId === set.id)?.extProperty;
  const level = Math.max(...pair.map((soul) => soul.level));
  return {
    elementResult: souls.add(set.id, { level, extProperty: [...(kept ?? rolled)], tempProperty: kept ? rolled : [] }),
  };
});

serve(Soul_ComposeAck_SubCMD, ({ souls }, { soulId, replace }) => {
  const soul = souls.owned(soulId);
  if (soul.tempProperty.length === 0) refuse(ErrorCode.failed);
  if (replace) soul.extProperty = [...soul.tempProperty];
  soul.tempProperty = [];
  return soul;
});

serve(Soul_Decompose_SubCMD, (player, { values = [] }) => {
  if (values.length === 0) refuse(ErrorCode.failed);
  const returned = player.souls.spend(values).map((soul) => levelRow(soul).disperseItem);
  grant(player, returned, Reason.SOUL_DECOMPOSE);
  return propListOf(returned);
});
