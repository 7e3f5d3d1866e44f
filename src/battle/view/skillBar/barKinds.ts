import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { GameManager } from "../../../framework/start/GameManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { battleType } from "../../manager/battleKinds.ts";

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.SoliderAutoSkillEvent2]: readonly [on: boolean, flag: number];
    [BattleEvent.SoliderAutoSkillEvent3]: readonly [on: boolean];
  }
}

/** What the skill bar does in one kind of battle. What isn't said, it doesn't do. */
export interface BarKind {
  /** It shows the player's own skills, and shows them anew at these events. */
  readonly refreshedBy?: readonly string[];
  /** A tap on an open slot. */
  readonly cast?: (skillId: number) => void;
  /** The auto switch has changed. */
  readonly setAuto?: (on: boolean) => void;
  /** The player may flip that switch. */
  readonly switchable?: boolean;
  /** It shows the cooldown with which a skill enters the fight. */
  readonly firstCooldown?: boolean;
  /** A replay: taps count for nothing. */
  readonly onlyShows?: boolean;
}

/** The unit that stands for the player in a plot. */
export const PLOT_HERO = 1;

const idle: BarKind = {
  refreshedBy: [
    GameEvent.SkillCurrPlanChange,
    GameEvent.FactionIdUpdate,
    GameEvent.FactionSkillOpen,
    BattleEvent.Long_BattleStarted,
    BattleEvent.HU_BattleStarted,
  ],
  cast: (skillId) => {
    if (skillId) vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent, [GameManager.playerUid, skillId]);
  },
  setAuto: (on) => {
    BattleConst.LONGBATTLE_AUTOSKILL = on;
  },
};

const copy: BarKind = {
  refreshedBy: [BattleEvent.COPY_BattleStarted],
  cast: (skillId) => {
    if (skillId) vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent3, [skillId]);
  },
  setAuto: (on) => vemo.message.dispatchEvent(BattleEvent.SoliderAutoSkillEvent3, [on]),
};

const plot: BarKind = {
  cast: (skillId) => vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent2, [PLOT_HERO, skillId]),
  setAuto: (on) => vemo.message.dispatchEvent(BattleEvent.SoliderAutoSkillEvent2, [on, PLOT_HERO]),
};

const duel: BarKind = { refreshedBy: [], onlyShows: true };
const switchable = true;
const firstCooldown = true;

const kinds: Partial<Record<battleType, BarKind>> = {
  [battleType.HANG_UP]: { ...idle, switchable, firstCooldown },
  [battleType.COPY1]: { ...copy, switchable, firstCooldown },
  [battleType.COPY2]: { ...copy, switchable, firstCooldown },
  [battleType.COPY3]: { ...copy, firstCooldown },
  [battleType.COPY4]: { ...copy, firstCooldown },
  [battleType.COPY5]: { ...copy, switchable, firstCooldown },
  [battleType.SOUL_TOWER]: { ...copy, switchable, firstCooldown },
  [battleType.MULTI_BOSS]: { ...copy, switchable, firstCooldown },
  [battleType.FACTION_TRANSFER_BOSS]: { ...copy, firstCooldown },
  [battleType.FAMILY_BOSS]: copy,
  [battleType.FAMILY_MULTI_BOSS]: copy,
  [battleType.Plot]: { ...plot, firstCooldown },
  [battleType.PVP]: duel,
  [battleType.LadderPvp]: duel,
};

export const barKindOf = (kind: battleType): BarKind => kinds[kind] ?? {};
export const isCopyKind = (kind: battleType): boolean => barKindOf(kind).setAuto === copy.setAuto;
