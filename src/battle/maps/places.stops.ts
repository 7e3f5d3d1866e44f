// Every place in the middle of a wave, and every boss in the middle of its skill.
import type { Player } from "../../../sandbox/server/index.ts";
import { world } from "../../../sandbox/tables/index.ts";
import { bosses } from "../../../sandbox/tables/world/battle/bosses.ts";
import { regions } from "../../../sandbox/tables/world/battle/places.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { BulletManager } from "../rules/shots/BulletManager.ts";
import { BSoliderMgr } from "../world/BSoliderMgr.ts";

/** The first three are over too soon. */
const tollgates = world.of("Tollgate").slice(3);

const standingAt =
  (tollgateId: number, loops: boolean) =>
  ({ idle }: Player): void => {
    idle.standAt(tollgateId);
    idle.loops = loops;
    idle.wave = 2;
  };

/** A newcomer hardly hurts the monsters, so they come into the picture; this lets him bear it. */
const harden: Step = async ({ until }) => {
  await until(() => BSoliderMgr.instance.HeroSolider !== undefined);
  BSoliderMgr.instance.HeroSolider?.changeProperty(Property.DEF, 1000, true);
};

const newcomer = { account: "newcomer", battle: true };
const bossCasts: Step = async ({ until, wait }) => {
  const { hitAreas, projectiles } = BulletManager.instance;
  await until("TollgateInfoView/TimeLimitProgress");
  await wait(5);
  await until(() => hitAreas.live.size + projectiles.live.size > 0, 20);
  await wait(hitAreas.live.size > 0 ? 0.4 : 0.3);
};

for (const { id, picture } of regions) {
  const here = tollgates.filter(({ map }) => map === id);
  stop(`TollgateInfoView place ${picture}`, {
    ...newcomer,
    player: standingAt(here[0]!.id, false),
    way: [harden, pause(5)],
  });
  for (const boss of bosses[id]) {
    const groups = world.of("MonsterGroup").filter(({ mons }) => mons?.[0]?.m === boss.id);
    const tollgate = here.find((row) => groups.some((group) => row.boss?.group?.includes(group.id)))!;
    const name = `TollgateInfoView place ${picture} ${boss.look.replace("_", " ")}`;
    stop(name, { ...newcomer, player: standingAt(tollgate.id, true), way: [harden, "KillBossBtn", bossCasts] });
  }
}
