// The whole game: what is done in the mount window reaches the slot and the battle.
import { expect, test } from "vitest";
import { Ball } from "../../../../sandbox/features/gear/rows/magicNet.ts";
import { HORSESHOE } from "../../../../sandbox/features/gear/rows/mount.ts";
import { grant, item } from "../../../../sandbox/server/index.ts";
import { Passive } from "../../../../sandbox/tables/world/battle/ids.ts";
import { Artifact, Mount, Wing } from "../../../../sandbox/tables/world/looks/ids.ts";
import { mountFragment } from "../../../../sandbox/tables/world/looks/mounts.ts";
import { fragmentItem } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { needExp } from "../../../../sandbox/tables/world/progress/levels.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { CopyTypeEnum } from "../../../config/openEnums.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { ProxyMaterialObtain } from "../../../game/common/sources/MaterialObtainWindow.ts";
import { GeneralItemId as Id, models, ProxyRewards, RedDef } from "../../../game/kit.ts";
import { challenge } from "../../copy/CopyEnterHelper.ts";

test("the hero who reaches the level rides at once, and the slot's dot is lit", async () => {
  // One level short, where the hero still rides nothing, so that the experience granted below is
  // what brings the mount.
  const game = await idleGame({ player: ({ role }) => void (role.level = 13) });
  const mountId = () => game.hero.baseProp.soliderFigure?.mountId;
  expect(mountId()).toBe(0);
  grant(game.player, [item(Id.EXP, needExp(14))]);
  // Waits for the figure on the hero to change, since the grant needn't reach it at once. The dot
  // is read only after that.
  await game.until(() => mountId() === 1, 5);
  expect(dotCount(RedDef.Mount_Main)).toBe(1);
});

test("the skill in use goes into the next copy at the mount's star, and not after it is stopped", async () => {
  const { tap, wait, until } = await wholeGame({
    account: "newcomer",
    battle: true,
    player(player) {
      player.role.level = 20;
      // The 15 fragments have to pay for the unlocking and for one star, as the way taps unlockBtn
      // and upgradeBtn in turn. That star is why the passive is expected at level 2 below.
      grant(player, [item(mountFragment(Mount.FOX), 15)]);
    },
    way: ["menuBtnItemBox", "mountNode", "seniorToggle", "unlockBtn", "upgradeBtn", "rideBtn"],
  });
  // Needs the mount window open, since it begins by closing it. It enters the copy, reads the
  // hero's passives while the battle runs, and gives up again, so that it can be called a second
  // time.
  const lentInCopy = async () => {
    await tap("MountView/closeBtn");
    challenge(models.CopyModel.getCopyElementResultById(CopyTypeEnum.CHASE_THIEF)!.maxTollgateId!);
    await until("TimeLimitProgress");
    const lent = BSoliderMgr.instance.HeroSolider!.baseProp.passiveSkills.filter(({ id }) => id === Passive.FOLLOW_UP);
    await tap("giveUpBtn");
    // Leaves time to get out of the copy before the caller taps on.
    await wait(1.5);
    return lent;
  };
  // The first ride has already switched the skill on, without a tap on useSkillBtn. The single tap
  // further down therefore stops it.
  expect(shows("useSkillLightNode")).toBe(true);
  expect(await lentInCopy()).toMatchObject([{ level: 2 }]);
  // The window was closed by the helper and is opened anew. The senior page begins at the ridden
  // mount, so the button acts on the fox again.
  for (const name of ["mountNode", "seniorToggle", "useSkillBtn"]) await tap(name);
  expect(await lentInCopy()).toEqual([]);
});

test("without horseshoes the button leads to their sources", async () => {
  await wholeGame({
    // With the whole entry gone, the tap on smithBtn can't be paid for.
    player: ({ backpack }) => void backpack.items.delete(HORSESHOE),
    way: ["menuBtnItemBox", "mountNode", "smithBtn"],
  });
  expect(ProxyMaterialObtain.IsOpened()).toBe(true);
});

// A row holds the slot to tap, the part of the player's state, the piece, the button that shows
// while it is worn, and the function that reads the worn id.
test.each([
  ["mountNode", "mounts", Mount.LEAF_CART, "cancelRideBtn", AppearanceHelper.getMountId],
  ["artifact", "artifacts", Artifact.TORCH, "unWearButton", AppearanceHelper.getArtifactId],
  ["future", "wings", Wing.EMBER, "unWearButton", AppearanceHelper.getBackId],
] as const)(
  "what is unlocked and worn behind %s as the connection breaks shows when that is back",
  async (slot, part, id, takeOff, wornId) => {
    const { player, cutOff } = await wholeGame({ way: ["menuBtnItemBox", slot, "seniorToggle"] });
    // Checked before the break, so that the hidden button afterwards proves a change.
    expect(shows("unlockBtn")).toBe(true);
    // The piece is unlocked and worn directly in the server's state while the connection is down.
    // No answer to a request of the page can bring the news, so it has to come with the
    // reconnection.
    await cutOff(() => {
      player[part].unlock(id);
      player[part].wear(id);
    });
    expect([shows("unlockBtn"), shows(takeOff), wornId()]).toEqual([false, true, id]);
  },
);

test.each([
  [mountFragment(Mount.LAMB), "云朵小羊"],
  [fragmentItem(UseLogicType.MAGIC_NET, Ball.MOON), "小月亮"],
  [fragmentItem(UseLogicType.WING, Wing.SWAN), "天鹅之翼"],
  [fragmentItem(UseLogicType.ARTIFACT, Artifact.GLOBE), "雨云水晶球"],
])("a tap on the fragment %i opens its preview", async (itemId, name) => {
  const { tap, wait } = await wholeGame();
  // The rewards serve here as a place where the fragment's icon can be tapped.
  ProxyRewards.Show([{ itemId, itemCount: 1 }]);
  await wait(1.5);
  await tap("iconSprite");
  expect(text("nameLabel")).toBe(name);
});
