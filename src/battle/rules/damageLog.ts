import { AttackActionType } from "../../config/openEnums.ts";
import { output } from "../../engine/base/console.ts";
import { atLogout } from "../../framework/models/atLogout.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { IsMonster } from "./unitKinds.ts";

interface Dealer {
  readonly uid: bigint;
  readonly name: string;
  /** In the order of the first hit of each kind. */
  readonly actionDic: Map<AttackActionType, { sum: number }>;
}

const kindNames: { readonly [Kind in AttackActionType]?: string } = {
  [AttackActionType.ATK]: "普攻",
  [AttackActionType.ATK_DOUBLE]: "连击",
  [AttackActionType.ATK_FIGHTBACK]: "反击",
  [AttackActionType.SKILL]: "技能",
  [AttackActionType.PARTNER_ATK]: "伙伴普攻",
  [AttackActionType.PARTNER_ATK_DOUBLE]: "伙伴连击",
  [AttackActionType.SUMMONER_ATK]: "召唤兽",
  [AttackActionType.MAGICNET_ATK]: "魔网",
  [AttackActionType.NPC_ATK]: "NPC普攻",
  [AttackActionType.HAND_ATK]: "手动普攻",
};

/** The idle battle never prints, and each of its summons is a dealer: beyond this many, the oldest is forgotten. */
const MAX_DEALERS = 256;

const dealers = new Map<number, Dealer>();

/** Sums up who dealt how much with what, for those who balance the game. Monsters aren't counted. */
export function recordDamage(attacker: BaseSolider, kind: AttackActionType, amount: number): void {
  if (!BattleConst.OPEN_RECORD_DAMAGE || IsMonster(attacker)) return;
  const { actionDic } = dealers.get(attacker.uidInt) ?? addDealer(attacker);
  const total = actionDic.get(kind);
  if (total) total.sum += amount;
  else actionDic.set(kind, { sum: amount });
}

function addDealer({ uid, uidInt, baseProp }: BaseSolider): Dealer {
  if (dealers.size >= MAX_DEALERS) dealers.delete(dealers.keys().next().value!);
  const dealer: Dealer = { uid, name: baseProp.userName, actionDic: new Map() };
  dealers.set(uidInt, dealer);
  return dealer;
}

/** Prints the sums and starts afresh. */
export function logRecordDamage(): void {
  if (!BattleConst.OPEN_RECORD_DAMAGE || dealers.size === 0) return;
  const log = [...dealers.values()];
  forgetRecordDamage();
  const lines = log.map(({ uid, name, actionDic }) => {
    const sums = [...actionDic].map(([kind, { sum }]) => `[${kindNames[kind] ?? "未知"}:${Math.floor(sum)}] `);
    return `【${uid}(${name})】 ${sums.join("")} \n`;
  });
  output.log("打印伤害统计");
  output.log("%s", lines.join(""), log);
}

export function forgetRecordDamage(): void {
  dealers.clear();
}

atLogout(forgetRecordDamage);
