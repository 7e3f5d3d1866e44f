/** The ways in which a skill picks its targets, looks and sounds. Effects are drawn to the times that are given here. */
import { DrivingMoveMode, posType, TweenType } from "../../../../src/config/openEnums.ts";
import { at, type RowOf } from "../../rows.ts";
import { effect } from "./assets.ts";
import { SkillTarget, type Summon } from "./ids.ts";

export interface Way
  extends Pick<
    RowOf<"ActiveSkill">,
    "targetType" | "effectiveTimes" | "selTargetRounds" | "selTargetCount" | "damageRadius" | "checkTarget"
  > {
  readonly shown: Omit<RowOf<"ActiveSkillConfig">, "id">;
  readonly area?: Omit<RowOf<"ActiveSkillHit">, "id">;
}

/** Seconds from the hand to the target. */
export const FLIGHTS = {
  acorn: 0.36,
  snail: 0.5,
  leaf: 0.3,
  fire: 0.4,
  dew: 0.45,
  bee: 0.6,
  pancake: 0.6,
  dandelion: 0.75,
};
/** Seconds from the beginning of an area to its first blow, and from one blow to the next. */
export const STRIKE = 0.3;
export const BEAT = 0.5;

export const sound = (name: string) => ({ delayTime: 0, assetPath: `audio/sound/sound_skill_${name}` });
const atTheFeet = (name: string, stayTime: number) => ({ ...effect(name, 1, stayTime), posTypeEnum: posType.NODE });

/** Flies at one target after another. It bursts 100 before it, so the radius must be larger than that. */
export const thrown = (picture: string, rounds: number, count: number, radius = 150): Way => ({
  targetType: SkillTarget.ENEMY,
  effectiveTimes: 1,
  selTargetRounds: rounds,
  selTargetCount: count,
  damageRadius: radius,
  checkTarget: true,
  shown: {
    readyWaittime: 200,
    readyAnimation: { delayTime: 0, animName: "atk" },
    drivingInterval: 180,
    drivingSound: sound("shoot"),
    drivingAim: true,
    drivingAsset: effect(picture, 0.5),
    drivingLifetime: 2500,
    drivingFlytype: DrivingMoveMode.FRAME,
    drivingFlyparam: 900,
    hitEffectAsset: effect(`${picture}Hit`, 0.8),
  },
});

/** Spins through the air for a fixed time, however far its target is, and lands right on it. */
export function tossed(picture: string, count: number, radius: number): Way {
  const { shown, ...targets } = thrown(picture, 1, count, radius);
  const drivingTween = { mode: TweenType.ROT, target: at(-360, 0), duration: 0.3, easing: "linear", loop: -1 };
  const flight = { drivingFlytype: DrivingMoveMode.TWEEN, drivingFlyparam: 600, drivingAim: false, drivingTween };
  return { ...targets, shown: { ...shown, ...flight } };
}

/** Comes down where the target stands and hits everybody around, once or again and again. */
export const fallen = (picture: string, times: number, count: number, radius: number): Way => ({
  targetType: SkillTarget.ENEMY,
  effectiveTimes: 1,
  selTargetRounds: 1,
  selTargetCount: count,
  damageRadius: radius,
  checkTarget: true,
  shown: {
    readyWaittime: 300,
    readyAnimation: { delayTime: 0, animName: "atk" },
    drivingInterval: 300,
    drivingLifetime: 1000,
  },
  area: {
    effect: effect(picture, 2, Math.max(1, times * 0.5)),
    sound: { delayTime: 0.2, assetPath: "audio/sound/sound_hit" },
    waitToHit: STRIKE * 1000,
    hitterLifetime: 500 + times * 500,
    consecutiveInterval: BEAT,
    consecutiveTimes: times,
    hitVibrate: times === 1,
  },
});

interface Flung {
  readonly rounds?: number;
  readonly count?: number;
  readonly radius?: number;
  readonly heard?: string;
  /** Leaves the effect "…Lands" at the target's feet. */
  readonly lands?: boolean;
}

/** Takes the same time however near its target is, so that it is seen in close combat too, and hits right on it. */
export function flung(
  picture: keyof typeof FLIGHTS,
  { rounds = 1, count = 1, radius, heard = "throw", lands }: Flung,
): Way {
  const { shown, ...targets } = thrown(picture, rounds, count, radius);
  return {
    ...targets,
    shown: {
      ...shown,
      drivingSound: sound(heard),
      drivingAsset: effect(picture),
      drivingFlytype: DrivingMoveMode.TWEEN,
      drivingFlyparam: FLIGHTS[picture] * 1000,
      hitEffectAsset: effect(`${picture}Hit`),
      hitSoundAsset: sound(rounds > 1 ? "tap" : "splat"),
      posTypeEnum: posType.NODE,
    },
    // An area without blows, since hits are shown at any angle and this must stand upright.
    ...(lands && { area: { effect: atTheFeet(`${picture}Lands`, 1), hitterLifetime: 1000 } }),
  };
}

interface Overhead {
  readonly times?: number;
  readonly count: number;
  readonly radius: number;
  readonly heard: string;
  /** A great skill dims the map while it lasts. */
  readonly great?: boolean;
}

/** Falls like the others, but its effect stands on the ground, in its own size and with its own sound. */
export function overhead(picture: string, { times = 1, count, radius, heard, great }: Overhead): Way {
  const { shown, area, ...targets } = fallen(picture, times, count, radius);
  const effectMask = great ? [0, 170, 0.2, STRIKE + times * BEAT, 0, 0.35] : [];
  return {
    ...targets,
    shown: { ...shown, posTypeEnum: posType.NODE },
    area: { ...area, effect: { ...atTheFeet(picture, STRIKE + (times + 1) * BEAT), effectMask }, sound: sound(heard) },
  };
}

/** Only while there is somebody to fight. Its one round summons, and shoots nothing that is seen or hurts. */
export const calling = (summonerId: Summon, picture: string): Way => ({
  targetType: SkillTarget.ENEMY,
  effectiveTimes: 0,
  selTargetRounds: 1,
  selTargetCount: 1,
  damageRadius: 0,
  checkTarget: true,
  shown: {
    readyWaittime: 300,
    readyAnimation: { delayTime: 0, animName: "atk" },
    readyEffect: atTheFeet(picture, 1.4),
    readySound: sound("call"),
    drivingInterval: 200,
    summonerId,
  },
});

/** Hurts nobody: what it does lies in the passives that it carries. */
export const onItself = (picture: string): Way => ({
  targetType: SkillTarget.ONE_SELF,
  effectiveTimes: 0,
  selTargetRounds: 1,
  selTargetCount: 1,
  damageRadius: 0,
  checkTarget: false,
  shown: { readyWaittime: 200, readyEffect: atTheFeet(picture, 1.6), readySound: sound(picture), drivingInterval: 200 },
});
