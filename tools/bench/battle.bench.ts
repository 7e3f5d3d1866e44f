import "../../src/engine/index.ts";
import { world } from "../../sandbox/tables/index.ts";
import { Buff, Monster, Partner, Skill, Summon } from "../../sandbox/tables/world/battle/ids.ts";
import { type Battle, battle, FRAME } from "../../sandbox/testkit/battle.ts";
import { BattleConst } from "../../src/battle/manager/BattleConst.ts";
import { shootOnce } from "../../src/battle/rules/shootOnce.ts";
import { BulletManager } from "../../src/battle/rules/shots/BulletManager.ts";
import { TryAddSummer } from "../../src/battle/rules/skills/summon.ts";
import type { HeroSolider } from "../../src/battle/units/HeroSolider.ts";
import type { MonsterSolider } from "../../src/battle/units/MonsterSolider.ts";
import { battleView } from "../../src/battle/view/battleView.ts";
import { BBattleHelper } from "../../src/battle/world/BBattleHelper.ts";
import { DataCache } from "../../src/config/DataCache.ts";
import { BattlePropertyType as Property } from "../../src/config/enums.ts";
import { AttackActionType } from "../../src/config/openEnums.ts";
import { director } from "../../src/engine/core/Director.ts";
import { Logger } from "../../src/framework/log/Logger.ts";
import { borrow } from "../../src/framework/slots/slots.ts";
import { heap } from "./heap.ts";
import { percentile, processorTime } from "./measure.ts";

const MONSTERS = 200;
const BULLETS = 300;
const PASSIVES = 20;
const SUMMONS = [Summon.BADGER, Summon.TWIN];
const PARTNERS = [Partner.OWL, Partner.HEDGEHOG, Partner.CHIPMUNK, Partner.FROG, Partner.FOX];
const SKILLS = [Skill.ACORN_VOLLEY, Skill.PEPPER_FIRE, Skill.COLD_DEW, Skill.THUNDERSTORM, Skill.PANCAKE];
/** Two on each monster. They run out and are given again, a few in every frame. */
const BUFFS = [Buff.COURAGE, Buff.BRITTLE];
const BUFF_SECONDS = 10;
const MINUTE = 60 / FRAME;
/** What is under way at a moment outweighs a small leak, so the heap is watched for longer. */
const MEASURED_MINUTES = 10;
/** The pools take this long to meet their busiest moment, and the compiler to get to the rare paths. */
const WARM_UP_MINUTES = 20;
const DEATHLESS = 1e15;

/** Nobody falls, so the load stays the same. */
async function crowdedFight(): Promise<Battle> {
  const passives = world.of("PassiveSkill").map(({ id = 0 }) => id);
  const rates = { [Property.ATK_CRIT_RATE]: 2000, [Property.ATK_DOUBLE_RATE]: 2000, [Property.FIGHTBACK_RATE]: 1000 };
  const properties = { [Property.HP]: DEATHLESS, [Property.ATK_DISTANCE]: 2000, [Property.ATK_NUM]: 3, ...rates };
  const hero = { properties, passives: passives.slice(0, PASSIVES), skills: SKILLS, partners: PARTNERS };
  const fight = await battle({ hero });
  Logger.tags = 0;
  BattleConst.BATTLE_SPEED = 2;
  for (let i = 0; i < MONSTERS; i++) {
    const ranged = { [Property.HP]: DEATHLESS, [Property.ATK_DISTANCE]: 2000 };
    const place = { x: 200 + (i % 20) * 20, y: -300 + Math.floor(i / 20) * 20 };
    const monster = fight.addMonster(Monster.CAPLING + (i % 12), { ...place, properties: ranged });
    // Some passives kill outright.
    monster.dontDieByHp = true;
    BBattleHelper.StartMonster(monster);
  }
  return fight;
}

/** The attacks of the fight itself don't keep enough bullets in the air. */
function shoot(monster: MonsterSolider, target: HeroSolider): void {
  const [from, to] = [monster.bodyCenter!, target.bodyCenter!];
  const { bulletAssetConfig: look, bulletGroupName: group } = monster;
  const direction = { x: to.x - from.x, y: to.y - from.y };
  shootOnce(monster, look, group, AttackActionType.ATK, from, direction, 1, 0, 0, target.asTargets);
}

/** Runs a minute, and notes how long each frame takes. Answers the average load. */
function minute(fight: Battle, times: Float64Array): string {
  const { hero, monsters, stage } = fight;
  const turn = BUFF_SECONDS / 2 / FRAME;
  let bullets = 0;
  let buffs = 0;
  for (let frame = 0; frame < MINUTE; frame++) {
    const start = processorTime();
    // However little a hit does, it takes a share of his health.
    hero.ResetHp();
    for (let i = frame % turn; i < MONSTERS; i += turn) {
      monsters[i]!.ResetHp();
      for (const id of BUFFS) monsters[i]!.addBuff(id, BUFF_SECONDS);
    }
    const missing = frame % 10 === 0 && SUMMONS[hero.linkSummonerSolider.length];
    if (missing) TryAddSummer(hero, DataCache.tables.TbBattleSummoner.get(missing)!, 1);
    for (let i = BulletManager.instance.getBulletCount(); i < BULLETS; i++)
      shoot(monsters[(frame + i) % MONSTERS]!, hero);
    stage.clock.advance(FRAME * 1000);
    director.step(FRAME);
    times[frame] = processorTime() - start;
    bullets += BulletManager.instance.getBulletCount();
    for (const monster of monsters) buffs += monster.currentBuffs.length;
  }
  // The harness lets go of the summons that have left only in a step of its own.
  fight.step();
  fight.trace.length = 0;
  return `${Math.round(bullets / MINUTE)} bullets and ${Math.round(buffs / MINUTE)} buffs`;
}

/** No public package plays these rules, so the figures stand against the frame's budget. */
export default async function bench(): Promise<void> {
  borrow(battleView, { hud: undefined });
  const fight = await crowdedFight();
  director.draw = () => {};
  const times = new Float64Array(MINUTE);
  for (let i = 0; i < WARM_UP_MINUTES; i++) minute(fight, times);
  const before = heap();
  let load = "";
  for (let i = 0; i < MEASURED_MINUTES; i++) load = minute(fight, times);
  const after = heap();
  const growth = (of: keyof typeof after): string => {
    const kB = Math.round((after[of] - before[of]) / 1024 / MEASURED_MINUTES);
    return `${kB > 0 ? "+" : ""}${kB} kB`.padStart(12);
  };
  times.sort();
  const at = (share: number): string => `${percentile(times, share).toFixed(2)} ms`.padStart(12);
  console.log(`\nThe battle's rules in a frame at speed 2, without drawing`);
  console.log(
    `  a hero with ${PASSIVES} passives, ${PARTNERS.length} partners, ${SUMMONS.length} summons, ${MONSTERS} monsters, ${load}`,
  );
  console.log(`  median                   ${at(0.5)}  (aim: 2 ms)`);
  console.log(`  95th percentile          ${at(0.95)}  (aim: 4 ms)`);
  console.log(`  heap a minute: data      ${growth("data")}  (aim: 0, give or take 10 kB of what is under way)`);
  console.log(`                 code      ${growth("code")}`);
}
