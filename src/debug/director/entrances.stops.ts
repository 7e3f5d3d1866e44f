/*
 * Registers stops that freeze entrance animations partway and others that show drops on the
 * ground. For the entrances, standing starts a battle with an empty opening and halts both teams,
 * then caught begins one animation, waits a chosen time and clears its tweens. The hero's drops
 * use the same standing battle, while the boss drops come from the idle battle. The hud and the
 * unit manager are shared, and the hero is looked up only when a step runs.
 */
import { Field } from "../../../sandbox/tables/world/battle/ids.ts";
import { ridersRecord, WALNUT_WAGON } from "../../../sandbox/testkit/riders.ts";
import { pause, type Step, type StopOptions, stop } from "../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { battleType } from "../../battle/manager/battleKinds.ts";
import { HangUpMap } from "../../battle/maps/hangUp/HangUpMap.ts";
import { clearInOutTween, showInOut2 } from "../../battle/view/entrances/showInOut.ts";
import { WallSprint } from "../../battle/view/entrances/sprint.ts";
import { showIn, showInPvp, showOut } from "../../battle/view/entrances/variants.ts";
import { BattleHudManager } from "../../battle/view/hud/BattleHudManager.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { watch } from "./DirectorTrial.ts";
import { playTrial, type TrialDirector } from "./TrialDirector.ts";

const { COPY2, LONG, PVP } = battleType;
const hud = BattleHudManager.instance;
const units = () => BattleManager.instance.soliderMgr;
const hero = () => units()?.SelfHero;

/** The teams stand on their walls, hold their fire, and haven't begun. */
const standing =
  (kind: battleType): Step =>
  async ({ until, wait }) => {
    // Only PVP gets a rival record, and it passes no scene map, while the other kinds are placed
    // on THIEVES_ROAD.
    const record = ridersRecord(kind, kind === PVP ? WALNUT_WAGON : undefined);
    let director: TrialDirector | undefined;
    const sceneMapId = kind === PVP ? undefined : Field.THIEVES_ROAD;
    // The director is assigned inside the callback given to watch, so the next line must cope with
    // undefined and keep polling. The empty opening leaves the entrance to be played by the move
    // under test.
    watch(() => (director = playTrial(kind, record, { sceneMapId, opening: async () => {} })));
    await until(() => director?.isFighting);
    units()?.stopAllSolider(true);
    await wait(0.3);
  };

/** Stops everybody where they are after so many seconds. */
function caught(name: string, kind: battleType, seconds: number, begin: () => unknown): void {
  const move: Step = async ({ wait }) => {
    begin();
    await wait(seconds);
    // Clearing the tweens is what holds the pose. Without it the animation would run on while the
    // stop is shown.
    clearInOutTween();
  };
  const way = [standing(kind), move];
  stop(`DirectorTrialView ${name}`, { battle: true, way });
}

const run = { runTime: 1 };
const start = { autoSkill: true, autoAttack: true };

caught("entry running", COPY2, 1.85, () => showInOut2(LONG, true, false));
caught("entry face to face", PVP, 2, () => showInOut2(PVP, true, false));
caught("entry exit", COPY2, 0.5, () => showInOut2(LONG, true, true));
caught("entry jump in", COPY2, 1.7, () => showIn(run, start));
caught("entry jump out", COPY2, 0.65, () => showOut(run));
caught("entry jump of both sides", PVP, 1.62, () => showInPvp(run, start));
// The sprint is given 30 seconds and is caught after 0.5, so it is still under way. hero() is
// called inside the arrow because no battle exists when the stops are registered.
caught("entry sprint", COPY2, 0.5, () => WallSprint(true, hero(), { seconds: 30 }));

const dropAll: Step = () => {
  const { x = 0, y = 0 } = hero()?.node ?? {};
  // Places lie 75 apart, starting 130 to the right of the hero: place 0 is at x + 130 and place 4
  // at x + 430. The second argument raises or lowers the drop.
  const beside = (place: number, up = 0) => ({ x: x + 130 + 75 * place, y: y + up });
  for (const [place, type] of [
    Property.HP,
    Property.ATK,
    Property.DEF,
    Property.SPEED,
    Property.DODGE_RATE,
  ].entries()) {
    // Each property ball lies 130 above the hero's height with a coin 110 below it, which leaves
    // the middle row free for the three drops added after the loop.
    hud.TryAddPropBall(type, beside(place, 130));
    hud.TryAddUnderCoin(beside(place, -110));
  }
  hud.TryAddUnderJindan(beside(0));
  hud.TryAddUnderYumao(beside(1));
  hud.TryAddUnderShandian(beside(2));
};
stop("DirectorTrialView drops", { battle: true, way: [standing(COPY2), dropAll, pause(1.2)] });

/** In the idle battle, since boxes lie below every window. */
const beatTheBoss: Step[] = [
  ({ until }) => until(() => BSoliderMgr.instance.GetMonsterNum()),
  async ({ until, wait }) => {
    const map = BMapMgr.instance.GetHangUpMap();
    if (map instanceof HangUpMap) map.ToBoss();
    // A boss counts only once its x is below 250, so the wait lasts until it has come far enough
    // in, not merely until it exists.
    const boss = () => [...BSoliderMgr.instance.allSoliders].find((unit) => unit.isBOSS && unit.node.x < 250);
    await until(boss);
    // The position is read before toDie, so the boxes do not depend on what becomes of the node
    // after death.
    const { x, y } = boss()!.node;
    boss()?.toDie();
    // The three boxes start from the boss's place and land 80 apart, at x - 120, x - 40 and x +
    // 40, each 30 lower.
    for (const dx of [-120, -40, 40]) hud.TryAddUnderBox({ x, y }, { x: x + dx, y: y - 30 });
    await wait(0.6);
  },
];
const inTheLoop: StopOptions = {
  battle: true,
  player: ({ idle }) => Object.assign(idle, { loops: true }),
};
stop("MainView drops of a boss", { ...inTheLoop, way: beatTheBoss });
stop("MainView drops collected", { ...inTheLoop, way: [...beatTheBoss, () => hud.AbsorbUnderBox()] });
