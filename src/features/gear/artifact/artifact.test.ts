/*
 * Plays the artifact feature through the simulated game, from taps on the windows to the hero in
 * battle. It covers feeding and wearing the general artifact, the milestone texts, the preview at
 * the top star, and the passive that a senior artifact lends. Players are prepared before the game
 * starts, so each test sets out from a known level, purse or star.
 */
import { expect, test } from "vitest";
import { grant, item } from "../../../../sandbox/server/index.ts";
import { Passive } from "../../../../sandbox/tables/world/battle/ids.ts";
import { WAX } from "../../../../sandbox/tables/world/items/currencies.ts";
import { Artifact } from "../../../../sandbox/tables/world/looks/ids.ts";
import { fragmentItem } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { battleType } from "../../../battle/manager/battleKinds.ts";
import { GetMyPlayerSoliderData } from "../../../battle/manager/ownHero.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { DataCache, models, RedDef } from "../../../game/kit.ts";
import { ProxyArtifactPre } from "./ArtifactPreWindow.ts";

const toArtifacts = ["menuBtnItemBox", "artifact"];

test("fed to its level, the artifact replaces the hero's bullet until it is taken off", async () => {
  const game = await idleGame({
    player(player) {
      player.role.level = 22;
      Object.assign(player.artifacts, { level: 4, levelExp: 0 });
      grant(player, [item(WAX, 20)]);
    },
  });
  // Kept before anything is worn, to prove at the end that taking the artifact off brings back
  // this very bullet.
  const own = game.hero.bulletAssetConfig;
  for (const name of [...toArtifacts, "upgradeBtn"]) await game.visitor.tap(name);
  expect([text("costLabel2"), shows("wearButton"), shows("seniorToggle")]).toEqual(["5", false, false]);
  // The last tap feeds the artifact while it is worn. That event too must carry the worn id, or
  // the hero would lose the artifact's bullet.
  for (const name of ["upgradeMoreBtn", "wearButton", "upgradeBtn"]) await game.visitor.tap(name);
  expect(game.hero.bulletAssetConfig).toBe(DataCache.tables.TbArtifact.get(Artifact.LANTERN)?.atkbulletAssets);
  await game.visitor.tap("unWearButton");
  expect(game.hero.bulletAssetConfig).toBe(own);
});

// The third case has levels left but no milestone: from 31 the next would be 41, which has no row.
// The tag therefore shows the top, and the value falls back to level 31's own 9%.
test.each([
  [10, "11级效果", "3%"],
  [11, "21级效果", "6%"],
  [31, "已满级", "9%"],
])("at level %i the next milestone is %s", async (level, tag, value) => {
  const { wait } = await wholeGame({ player: ({ artifacts }) => artifacts.standAt(level), way: toArtifacts });
  await wait(0.5);
  expect([text("nextTagLabel"), text("nextDesLabel")]).toEqual([tag, expect.stringContaining(value)]);
});

test("the preview tells what the next star brings, and at the top star nothing", async () => {
  const { until } = await wholeGame();
  // Stars count from 0, so the highest is one less than the number of rows.
  const top = DataCache.tables.TbArtifactUpStar.getDataList().length - 1;
  for (const star of [top - 1, top]) {
    // Written straight into the model, so no fragments or server answers are needed to reach the
    // star.
    models.ArtifactModel.artifactInfo!.hasArtifact!.set(Artifact.GLOBE, { cfgId: Artifact.GLOBE, star });
    ProxyArtifactPre.Open((preview) => preview.onSetData(Artifact.GLOBE));
    await until("ArtifactPreView");
    expect(shows("ArtifactPreView/nextAttrLabel")).toBe(star < top);
    ProxyArtifactPre.Close();
  }
});

test("a senior one is unlocked, starred and worn, and lends its passive until that is stopped", async () => {
  const game = await idleGame({
    player(player) {
      player.role.level = 25;
      grant(player, [item(fragmentItem(UseLogicType.ARTIFACT, Artifact.TORCH), 20)]);
    },
  });
  // Filtered to the one passive under test, so others that the hero has don't matter.
  const lent = () => GetMyPlayerSoliderData(battleType.COPY2).passiveSkills.filter(({ id }) => id === Passive.GRUDGE);
  const dot = () => dotCount(RedDef.Red_Main_Artifact);
  // The granted fragments alone light the dot, as the artifact can be unlocked. Unlocking and
  // starring below must put it out again.
  expect(dot()).toBe(1);
  for (const name of [...toArtifacts, "seniorToggle", "unlockBtn", "upgradeBtn", "wearButton"])
    await game.visitor.tap(name);
  expect([lent(), game.hero.baseProp.soliderFigure?.artifactId, dot()]).toMatchObject([
    [{ level: 1 }],
    Artifact.TORCH,
    0,
  ]);
  // Stops only the lending; the passive has to vanish from the hero's battle data.
  await game.visitor.tap("useSkillBtn");
  expect(lent()).toEqual([]);
});

// The globe is owned at star 0 while the dandelion's skill is in use. Wearing the globe must
// change the worn id and not the skill id.
test("one without a star is worn for its looks, and leaves the passive in use alone", async () => {
  const { tap } = await wholeGame({
    player({ artifacts }) {
      artifacts.skillId = Artifact.DANDELION;
      artifacts.stars.set(Artifact.GLOBE, 0);
    },
    way: [...toArtifacts, "seniorToggle"],
  });
  // Pages on by name, so the test doesn't depend on where the globe stands in the list.
  while (text("nameLabel") !== "雨云水晶球") await tap("rightBtn");
  await tap("wearButton");
  const { ArtifactModel } = models;
  expect([ArtifactModel.getArtifactId(), ArtifactModel.getCurUseSkill()]).toEqual([Artifact.GLOBE, Artifact.DANDELION]);
});
