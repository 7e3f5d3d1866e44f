/*
 * Registers the stops that lead into the fights of the older copy screen. A stop's options prepare
 * the player, and its `way` then runs as an ordered list of steps. The copies that are begun by an
 * id share one way, while the world boss and the tower have openers of their own.
 */
import { atTitle } from "../../../../sandbox/features/classes/fixtures.ts";
import { setPassed } from "../../../../sandbox/features/copy/server/progress.ts";
import {
  beginLegacy,
  inMidFight,
  openLegacyFloor,
  openLegacyWorldBoss,
} from "../../../../sandbox/tour/legacyCopies.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { pause, type Step, stop } from "../../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { CopyTypeEnum as Copy } from "../../../config/openEnums.ts";

const units = () => BattleManager.instance.soliderMgr;

/**
 * The steps are built when the stops are registered, so the copy is begun inside a function and
 * not before that step has its turn.
 */
const tollgate = (id: number): Step[] => [() => beginLegacy(id), inMidFight];

stop("CopyBattleView chase", {
  battle: true,
  player: (player) => setPassed(player, Copy.CHASE_THIEF, 9),
  way: tollgate(1010),
});
stop("CopyBattleView invasion", { battle: true, way: tollgate(2002) });
stop("CopyBattleView cave", {
  battle: true,
  player: (player) => setPassed(player, Copy.MAGIC_NET, 0),
  way: tollgate(3001),
});
stop("CopyBattleView guard", { battle: true, way: tollgate(4002) });
stop("CopyBattleView refit", { battle: true, way: tollgate(5002) });
/**
 * Strikes the M team again on each poll until the window for the pick is there, so the wave need
 * not be fought out. Without a soldier manager the strike is simply left out.
 */
const untilThePick: Step = ({ until }) =>
  until(() => {
    units()?.TestInjure(SoliderTeamType.M);
    return nodeNamed("CopySkillSelectView");
  });
stop("CopyCurrSkillView", {
  battle: true,
  way: [() => beginLegacy(5002), untilThePick, pause(0.5), "clickBtn", inMidFight, "showSkillBtn"],
});
stop("CopyBattleView world boss", {
  // The number of helpers is logged in red, and so is each hit on a boss that has no level left.
  allow: [/位助手/, /已无下一关|被禁止扣血死亡/],
  battle: true,
  way: [openLegacyWorldBoss, ({ until }) => until(() => units()?.monsters.elements[0]?.totalInjureDamage), inMidFight],
});
stop("CopyBattleView trial", {
  battle: true,
  account: "beginner",
  player: (player) => {
    player.role.level = 20;
    atTitle(3, { complete: true })(player);
  },
  way: tollgate(8001),
});
stop("CopyBattleView tower", {
  battle: true,
  // The stored floor is the last one won, so with 9 behind the player the next to open is 10.
  player: ({ souls }) => void (souls.floor = 9),
  way: [() => openLegacyFloor(10), inMidFight],
});
