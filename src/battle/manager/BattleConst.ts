import type { BulletAsset } from "../../config/records/beans.ts";
import type { GlobalParam } from "../../config/records/global.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { atLogout } from "../../framework/models/atLogout.ts";
import { vemo } from "../../framework/vemo.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.Battle_Speed_Changed]: number;
    [BattleEvent.SoliderAutoSkillEvent]: boolean;
  }
}

/**
 * What the global parameters overwrite at every login, each from the field of its name without the underscores. Times are
 * seconds of battle time, lengths are pixels of the battle's layers.
 */
const tunables = {
  SOLIDER_SIZE_SCALE: 1,
  SOLIDER_SEQFRAME_ANIM_SPEED: 2,
  SOLIDER_MOVE_SPEED_SCALE: 1,
  SOLIDER_ANIMATOR_PLAY_FASTEST_THRESHOLD: 500,
  SOLIDER_ANIMATOR_PLAY_MAXSPEED: 5,
  SOLIDER_OUTINT_DUR_MOVE: 2,
  SOLIDER_OUTINT_DUR_JUMP: 0.5,
  SOLIDER_OUTINT_HIGHT_JUMP: 300,
  SOLIDER_OUTINT_DIS: 1000,
  HERO_SIZE_SCALE: 1,
  PARTNER_SIZE_SCALE: 0.7,
  PARTNER_ATKNUM: 1,
  HPBAR_Y_OFFSET: 25,
  HPBAR_Y_OFFSET_HERO: 20,
  MONSTER_DOWNCOIN_RATE: 20,
  BULLET_FLYSPEED: 1000,
  BULLET_FIGHTBACK_INV: 0.1,
  BULLET_ALL_SCALE: 1,
  TUOWEI_SPEED: 2.5,
  TUOWEI_MAXLENGTH: 1.5,
  ATK_SANSHOOT_ANGLE: 15,
  AUTOSKILL_INV: 0.5,
  HAND_ATK_CD: 0.2,
  HAND_ATK_BULLETASSET: undefined as BulletAsset | undefined,
  Hand_ATK_HURTFACTOR: 1,
  STUN_BUFF_ID: 0,
  STUN_BUFF_STAYTIME: 0,
  HOLD_RESTORE_HP_BUFF_ID: 999,
  HIT_FLY_HEIGHT: 200,
  HIT_FLY_DUR: 0.5,
  WALL_SIZE: 200,
  WALL_SPRINT_SPEEDSCALE: 2,
  WALL_SPRINT_TIME: 1,
  WALL_SPRINT_TIME_BOSS: 2,
  WALL_LEFTBACK_DISTANCE: 200,
  MAP_ROLL_SPEED: 0.1,
  MAP_SPRINT_SPEEDSCALE: 2,
  BOSS_UNDERBOX_COUNT: 3,
  BOSS_UNDER_CIRCLE_SCALE: 1,
  MAGICNET_RANGE: 400,
  NEWBIE_PLOTBATTLE_ENABLE: false,
  COPY4_NPCID: 1,
  TOLLGATE_FORCE_RESTART_ID: 1010103,
  PVP_SCENEMAP_ID: 2,
  PVP_BATTLE_TIMELIMIT: 120,
  FARMPVP_SCENEMAP_ID: 2,
  FARMPVP_TIMELIMIT: 120,
  SLAVEPVP_SCENEMAP_ID: 2,
  SLAVEPVP_TIMELIMIT: 120,
  PARKPVP_SCENEMAP_ID: 2,
  PARKPVP_TIMELIMIT: 120,
  LADDER_PVP_SCENEMAP_ID: 2,
  LADDER_PVP_TIMELIMIT: 120,
  FACTION_BOSS_SCENEMAP_ID: 2,
  FACTION_BOSS_TIMELIMIT: 120,
};

type Tunable = keyof typeof tunables;
type FieldOf<Name> = Name extends `${infer Head}_${infer Rest}` ? FieldOf<`${Head}${Rest}`> : Uppercase<Name & string>;

const AUTO_SKILL_KEY = "LONGBATTLE_AUTOSKILL4";

let speed = 1;
let autoSkill: boolean | undefined;

/** The battle's tunables and switches. Everybody reads them at the moment of need; nobody keeps a copy. */
export const BattleConst = {
  ...tunables,
  // From the global parameters too, under other names.
  HIT_FLY_DISDACE: 200,
  BATTLE_SHOUT_RANDOM_INV_Min: 4,
  BATTLE_SHOUT_RANDOM_INV_Max: 10,

  WALL_STOPDIS_OFFSET: 30,
  DETECTOR_AUTOTYPE_MAXTARGET: 30,
  WAVE_UNDERBOX_COUNT: 3,
  TooMuchNumber_Monster_MIN: 50,
  TooMuchNumber_Monster_MAX: 200,
  TooMuchNumber_Bullet: 20,
  /** Whether small monsters skip work in a crowd. Loading sets it for phones alone. */
  Optimize_TooMuchMonster_Open: true,
  OPEN_BATCHITEMS: true,

  // The switches of the debug menu.
  BAN_SHOOT: false,
  BAN_AUTOSKILL: false,
  BAN_MAGICNET: false,
  DEBUG_SELF_SOLIDER_GOD: false,
  BAN_SOLIDER_FLOATTIP: false,
  DISPLAY_SKILL_DEBUG: false,
  DEBUG_WALL_COLLIDER: false,
  DEBUG_SOLIDER_COLL: false,
  DEBUG_BATTLECAL: false,
  DEBUG_PASSIVELOG: false,
  DEBUG_BUFFLOG: true,
  LOG_HEROSOLIDER_PROP: false,
  USE_MONSTERHPBAR: true,
  USE_MONSTERRANGECIRCLE: false,
  DEBUG_SCREEN_COLLIDER: false,
  OPEN_RVO: false,
  OPEN_RECORD_DAMAGE: true,
  DISABLE_PASSIVE_SYS: false,
  DISABLE_BUFF_SYS: false,
  DISABLE_CALBATTLE_SYS: false,
  DISABLE_FSM_FRAME_DIV2_UPDATE: true,

  /** How much faster than real time the battle runs. Who hears of a change still reads the old speed here. */
  get BATTLE_SPEED(): number {
    return speed;
  },
  set BATTLE_SPEED(value: number) {
    if (value === speed) return;
    vemo.message.dispatchEvent(BattleEvent.Battle_Speed_Changed, value);
    vemo.log.logBattleError2(value, "战斗速率变更");
    speed = value;
  },

  /** Whether the hero of the idle battle casts its skills by itself. Each role has its own. */
  get LONGBATTLE_AUTOSKILL(): boolean {
    return autoSkill ?? holdAutoSkill(vemo.storage.getBool(AUTO_SKILL_KEY, true));
  },
  set LONGBATTLE_AUTOSKILL(on: boolean) {
    if (on !== autoSkill) holdAutoSkill(on);
  },
};

function holdAutoSkill(on: boolean): boolean {
  autoSkill = on;
  vemo.storage.setBool(AUTO_SKILL_KEY, on);
  vemo.message.dispatchEvent(BattleEvent.SoliderAutoSkillEvent, on);
  return on;
}

// The next role reads its own switch, and has no part in this one's speed-up.
atLogout(() => {
  autoSkill = undefined;
  speed = 1;
});

export function copyTunables(parameters: GlobalParam): void {
  for (const name of Object.keys(tunables)) {
    // A tunable whose field the parameters lack is a compile error here.
    const field = name.replaceAll("_", "").toUpperCase() as FieldOf<Tunable>;
    Object.assign(BattleConst, { [name]: parameters[field] });
  }
  BattleConst.HIT_FLY_DISDACE = parameters.HITFLYDISTANCE;
  BattleConst.BATTLE_SHOUT_RANDOM_INV_Min = parameters.BATTLESHOUTRANDOMINV.x;
  BattleConst.BATTLE_SHOUT_RANDOM_INV_Max = parameters.BATTLESHOUTRANDOMINV.y;
}
