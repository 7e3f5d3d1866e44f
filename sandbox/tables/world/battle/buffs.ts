/*
 * Enters the eight buffs of the battle in one go while the module loads, and exports nothing. In
 * each row `$type` picks the kind of logic and the fields beside it are that logic's settings.
 * Every buff takes its own id as `classifyNumber`, so no two different buffs share layers. Shares
 * are written in 1/10000: 2000 is the 20% of the nutshell, the cracked peel and the courage. The
 * texts repeat such figures by hand, as they do the three layers of burning, so a number and its
 * three translations have to change together.
 */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import {
  AttackActionType,
  BuffType,
  buffRootType,
  CtrlType,
  immuneType,
  posType,
} from "../../../../src/config/openEnums.ts";
import { rows } from "../../rows.ts";
import { named } from "../words.ts";
import { effect } from "./assets.ts";
import { Buff } from "./ids.ts";

/**
 * Turns the one-off light of `effect` into a looping one and says where it hangs. `lasting("stun",
 * posType.CENTER)` gives "effect/stun" with animation "animation", scale 1, stayTime 0.8,
 * `animLoop` true and the centre as position. Scale and stay time can't be set from here; they are
 * the defaults of `effect`. The position is NODE unless told otherwise. The two buffs that ask for
 * CENTER, stunned and nutshell, also name an `effectAssetRoot`, which the other buffs with a light
 * leave out.
 */
const lasting = (name: string, posTypeEnum = posType.NODE) => ({ ...effect(name), animLoop: true, posTypeEnum });

// Buffs of one `classifyNumber` share their layers; `tierNumber` 0 means that a new one takes the old one's place.
rows("BattleBuff", [
  {
    id: Buff.STUNNED,
    ...named(
      ["眼冒金星", "眼冒金星", "Seeing stars"],
      ["不能动，也不想动。", "不能動，也不想動。", "Can't move. Wouldn't want to."],
    ),
    icon: "skill_knocked-out-stars",
    effectAssets: lasting("stun", posType.CENTER),
    effectAssetRoot: buffRootType.TOP,
    buffType: BuffType.CONTROL,
    classifyNumber: Buff.STUNNED,
    effectPriority: 10,
    buffLogic: {
      $type: "BuffLogic02",
      types: [
        CtrlType.BAN_MOVE,
        CtrlType.BAN_ATK_DEFAULT,
        CtrlType.BAN_ATK_DOUBLE,
        CtrlType.BAN_ATK_FIGHTBACK,
        CtrlType.BAN_SKILL,
      ],
    },
  },
  {
    id: Buff.REGENERATION,
    ...named(["细嚼慢咽", "細嚼慢嚥", "Slow chewing"], ["持续恢复生命。", "持續恢復生命。", "Keeps restoring health."]),
    icon: "skill_healing",
    buffType: BuffType.GAIN,
    classifyNumber: Buff.REGENERATION,
    // The battle puts the hero's own regeneration in the place of this amount.
    buffLogic: { $type: "BuffLogic03", hp: "100", interval: 1, isPerc: true },
  },
  {
    id: Buff.SLOWED,
    ...named(
      ["鞋带冻住", "鞋帶凍住", "Frozen laces"],
      ["移动与攻击速度降低。", "移動與攻擊速度降低。", "Moves and attacks more slowly."],
    ),
    icon: "skill_ice-cube",
    effectAssets: lasting("chilled"),
    buffType: BuffType.HARM,
    classifyNumber: Buff.SLOWED,
    buffLogic: {
      $type: "BuffLogic01",
      props: [
        { t: Property.MOVE, v: -4000, perc: true },
        { t: Property.SPEED, v: -2000, perc: true },
      ],
    },
  },
  {
    id: Buff.BURNING,
    ...named(
      ["辣到跳脚", "辣到跳腳", "Too hot"],
      ["每秒损失生命，可叠加三层。", "每秒損失生命，可疊加三層。", "Loses health every second. Stacks three times."],
    ),
    icon: "skill_flame",
    effectAssets: lasting("burning"),
    buffType: BuffType.HARM,
    classifyNumber: Buff.BURNING,
    tierNumber: 3,
    buffLogic: { $type: "BuffLogic04", hp: "200", interval: 1, isPerc: true, useFloatText: true },
  },
  {
    id: Buff.NUTSHELL,
    ...named(
      ["坚果外壳", "堅果外殼", "Nutshell"],
      ["吸收相当于最大生命 20% 的伤害。", "吸收相當於最大生命 20% 的傷害。", "Takes damage worth 20% of full health."],
    ),
    icon: "skill_shield",
    effectAssets: lasting("shell", posType.CENTER),
    effectAssetRoot: buffRootType.CENTER,
    buffType: BuffType.GAIN,
    classifyNumber: Buff.NUTSHELL,
    buffLogic: { $type: "BuffLogic05", hpPerc: 2000 },
  },
  {
    id: Buff.BRITTLE,
    ...named(
      ["外皮开裂", "外皮開裂", "Cracked peel"],
      ["受到的所有伤害提高 20%。", "受到的所有傷害提高 20%。", "Takes 20% more damage of every kind."],
    ),
    icon: "skill_cracked-shield",
    buffType: BuffType.HARM,
    classifyNumber: Buff.BRITTLE,
    buffLogic: { $type: "BuffLogic06", atkType: [AttackActionType.NONE], damagePerc: 2000 },
  },
  {
    id: Buff.COURAGE,
    ...named(
      ["突然勇敢", "突然勇敢", "Sudden courage"],
      ["攻击力提高 20%。", "攻擊力提高 20%。", "Attack rises by 20%."],
    ),
    icon: "skill_hunting-horn",
    effectAssets: lasting("courage"),
    buffType: BuffType.GAIN,
    classifyNumber: Buff.COURAGE,
    buffLogic: { $type: "BuffLogic01", props: [{ t: Property.ATK, v: 2000, perc: true }] },
  },
  {
    id: Buff.UNSHAKEN,
    ...named(
      ["站得很稳", "站得很穩", "Well planted"],
      ["不会被击飞。", "不會被擊飛。", "Can't be knocked into the air."],
    ),
    icon: "skill_plant-roots",
    buffType: BuffType.GAIN,
    classifyNumber: Buff.UNSHAKEN,
    buffLogic: { $type: "BuffLogic07", types: [immuneType.HIT_FLY] },
  },
]);
