/*
 * Registers tour stops that picture battle effects: forced skills, buffs, a dying monster, spine
 * effects and bullet sprites. Most go through `scene`, whose way first stills the units and then
 * schedules the effect on the hero, so that it is at a chosen age when the picture is taken. The
 * loops over enum members and effect names register one stop per entry as the module loads, while
 * the play callbacks run later, inside a battle. The boss stop has its own way through the arena
 * button.
 */
import { BossSkill, Buff, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { RESTLESS } from "../../../sandbox/tour/Visitor.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import type { HeroSolider } from "../../battle/units/HeroSolider.ts";
import type { MonsterSolider } from "../../battle/units/MonsterSolider.ts";
import { EffectManager } from "../../battle/view/EffectManager.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { DataCache } from "../../config/DataCache.ts";
import { SpriteFrame } from "../../engine/assets/Asset.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { vemo } from "../../framework/vemo.ts";

/** Everybody holds still at a fair distance, so that the scene is all that moves. */
const setTheStage: Step = async ({ until }) => {
  const units = BSoliderMgr.instance;
  // The flags are set again on each check, so units that join during the wait are stilled too.
  // Without a hero the result is falsy and the wait goes on.
  await until(() => {
    const hero = units.HeroSolider;
    for (const unit of units.allSoliders) unit.isAutoAttack = false;
    if (hero) hero.AutoSkill = false;
    return hero && units.SoliderMonsterDic.elements.some(({ node }) => node.x - hero.node.x < 330);
  });
  // Paused only after the wait, because the wait depends on the gap to the hero closing to under
  // 330.
  for (const monster of units.SoliderMonsterDic.elements) monster.isPause = true;
};

type Play = (hero: HeroSolider, monsters: readonly MonsterSolider[]) => void;

/** The skill bar never rests, so the picture is taken when the tour's patience ends: the scene begins `seconds` before. */
function scene(name: string, seconds: number, play: Play): void {
  const begin = (): void => {
    const { HeroSolider: hero, SoliderMonsterDic: monsters } = BSoliderMgr.instance;
    // A larger `seconds` starts the play earlier: 0.76 begins it at RESTLESS - 0.66, 0.22 at
    // RESTLESS - 0.12. The monsters are sorted inside the callback, by where they stand at that
    // moment, leftmost first, and `toSorted` leaves the manager's own list as it was.
    hero?.scheduleOnce(
      () =>
        play(
          hero,
          monsters.elements.toSorted((a, b) => a.node.x - b.node.x),
        ),
      RESTLESS + 0.1 - seconds,
    );
  };
  // A monster logs every cast that is forced on it.
  stop(`BattleTrialView effect ${name}`, {
    page: "battle",
    battle: true,
    way: [setTheStage, begin],
    allow: [/强制施放主动技能/],
  });
}

/** So little that nobody falls. */
const GENTLY = 0.01;
/**
 * A numeric enum also maps its values back to names, and those entries hold strings. Keeping only
 * number values turns { A: 1, "1": "A" } into [["A", 1]], so each member gets one stop.
 */
const membersOf = (ids: object) =>
  Object.entries(ids).filter((entry): entry is [string, number] => typeof entry[1] === "number");

/** These have burst by the time at which the others are at their best. */
const quick = [Skill.SNAIL_CHARGE, Skill.PEPPER_FIRE, Skill.PANCAKE];

// The quick skills start 0.28 seconds later than the others, so they are younger in the picture.
for (const [name, id] of membersOf(Skill))
  scene(`of ${name}`, quick.includes(id) ? 0.48 : 0.76, (hero) => hero.forceSkill(id, GENTLY));
// The leftmost monster casts these, whether or not it is a boss. Without a monster nothing is
// cast.
for (const [name, id] of membersOf(BossSkill))
  scene(`of a boss ${name}`, 0.7, (_hero, [first]) => first?.forceSkill(id, GENTLY));

scene("of buffs", 1, (hero, [first, second]) => {
  // The buffs are spread over three units, so that each picture part shows its own: two on the
  // hero, two on the first monster, one on the second.
  for (const buff of [Buff.NUTSHELL, Buff.COURAGE]) hero.addBuff(buff, 10);
  for (const buff of [Buff.STUNNED, Buff.SLOWED]) first?.addBuff(buff, 10);
  second?.addBuff(Buff.BURNING, 10);
  hero.setSelfArrow();
});

stop("BattleTrialView effect of buffs on a boss", {
  page: "battle",
  battle: true,
  way: [
    "arenaBtn",
    pause(5),
    () => {
      const boss = BSoliderMgr.instance.SoliderMonsterDic.elements.find(({ isBOSS }) => isBOSS);
      for (const buff of [Buff.STUNNED, Buff.SLOWED, Buff.BURNING, Buff.COURAGE]) boss?.addBuff(buff, 10);
    },
  ],
});

scene("of a beaten monster", 0.22, (_hero, [first]) => first?.toDie());

// These are over before their windows have come to rest.
for (const [name, seconds] of Object.entries({ fight_start: 0.5, ui_eff_useskill: 0.2, ui_eff_propertyball: 0.6 })) {
  scene(`of ${name}`, seconds, (hero) => {
    const place = (node: Node): void => node.setPosition(0, hero.node.y + 160);
    EffectManager.instance.loadSpine(
      `effect/${name}`,
      BattleManager.instance.layer_skill,
      "animation",
      1,
      false,
      place,
      2,
    );
  });
}

// Every bullet, in rows across the sky.
scene("of bullets", 1, (hero) => {
  const { TbFaction, TbArtifact, TbPartner, TbBattleSummoner, TbBattleNpc, TbMonster } = DataCache.tables;
  const looks = [
    ...TbFaction.getDataList().map((row) => row.showBullet),
    ...TbArtifact.getDataList().map((row) => row.atkbulletAssets),
    ...TbPartner.getDataList().map((row) => row.atkAssets),
    ...[...TbBattleSummoner.getDataList(), ...TbBattleNpc.getDataList()].map((row) => row.bulletAssets),
    ...TbMonster.getDataList().map((row) => row.skillAssets),
  ];
  // Keyed by path, so a bullet shared by several rows is drawn once, at the place of its first row
  // and with the scale of its last. Rows without a path drop out.
  const scales = new Map(looks.flatMap((look) => (look?.assetPath ? [[look.assetPath, look.scale] as const] : [])));
  for (const [index, [path, scale]] of [...scales].entries()) {
    const node = new Node(path);
    BattleManager.instance.layer_bullet.addChild(node);
    // Eight to a row, 88 apart: index 0 stands at x -290, index 7 at 326, and index 8 is back at
    // -290, 66 lower.
    node.setPosition(-290 + 88 * (index % 8), hero.node.y + 340 - 66 * Math.floor(index / 8));
    node.setScale(scale);
    const sprite = node.addComponent(Sprite);
    sprite.sizeMode = "original";
    // The node is placed before its picture arrives. A load that brings no frame leaves that place
    // empty and the rest of the grid unmoved.
    vemo.res.load(`${path}/spriteFrame`, SpriteFrame, (_error, frame) => (sprite.spriteFrame = frame ?? null));
  }
});
