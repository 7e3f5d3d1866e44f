// The whole game: what is done in the mount window reaches the slot and the battle.
import { expect, test } from "vitest";
import { Ball } from "../../../../sandbox/features/gear/rows/magicNet.ts";
import { HORSESHOE } from "../../../../sandbox/features/gear/rows/mount.ts";
import { grant, item } from "../../../../sandbox/server/index.ts";
import { Passive } from "../../../../sandbox/tables/world/battle/ids.ts";
import { Mount } from "../../../../sandbox/tables/world/looks/ids.ts";
import { mountFragment } from "../../../../sandbox/tables/world/looks/mounts.ts";
import { fragmentItem } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { needExp } from "../../../../sandbox/tables/world/progress/levels.ts";
import { idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { battleType } from "../../../battle/manager/battleKinds.ts";
import { GetMyPlayerSoliderData } from "../../../battle/manager/ownHero.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { ProxyMaterialObtain } from "../../../game/common/sources/MaterialObtainWindow.ts";
import { GeneralItemId as Id, ProxyRewards, RedDef, RedDotManager } from "../../../game/kit.ts";

test("the hero who reaches the level rides at once, and the slot's dot is lit", async () => {
  const game = await idleGame({ player: ({ role }) => void (role.level = 13) });
  const mountId = () => game.hero.baseProp.soliderFigure?.mountId;
  expect(mountId()).toBe(0);
  grant(game.player, [item(Id.EXP, needExp(14))]);
  await game.until(() => mountId() === 1, 5);
  expect(RedDotManager.instance.GetRedDotNum(RedDef.Mount_Main)).toBe(1);
});

test("the skill in use goes into the next fight at the mount's star, and not after it is stopped", async () => {
  const game = await idleGame({
    player(player) {
      player.role.level = 20;
      grant(player, [item(mountFragment(Mount.FOX), 15)]);
    },
  });
  const lent = () =>
    GetMyPlayerSoliderData(battleType.COPY2).passiveSkills.filter(({ id }) => id === Passive.FOLLOW_UP);
  const way = ["menuBtnItemBox", "mountNode", "seniorToggle", "unlockBtn", "upgradeBtn", "rideBtn"];
  for (const name of way) await game.visitor.tap(name);
  expect([lent(), shows("useSkillLightNode")]).toMatchObject([[{ level: 2 }], true]);
  await game.visitor.tap("useSkillBtn");
  expect(lent()).toEqual([]);
});

test("without horseshoes the button leads to their sources", async () => {
  await wholeGame({
    player: ({ backpack }) => void backpack.items.delete(HORSESHOE),
    way: ["menuBtnItemBox", "mountNode", "smithBtn"],
  });
  expect(ProxyMaterialObtain.IsOpened()).toBe(true);
});

test.each([
  [mountFragment(Mount.LAMB), "云朵小羊"],
  [fragmentItem(UseLogicType.MAGIC_NET, Ball.MOON), "小月亮"],
])("a tap on the fragment %i opens its preview", async (itemId, name) => {
  const { tap, wait } = await wholeGame();
  ProxyRewards.Show([{ itemId, itemCount: 1 }]);
  await wait(1.5);
  await tap("iconSprite");
  expect(text("nameLabel")).toBe(name);
});
