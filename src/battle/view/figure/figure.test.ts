/*
 * Tests hero figures from the pool to the screen and back: how they are dressed, dressed again
 * while loads are under way, animated and returned. The setup before each test starts the
 * framework, loads the tables and hangs one parent node in the scene. `hero` asks for a figure
 * under that parent and lets time pass until it is there; `seen` then reads what is visible, from
 * back to front, as short names. Where the return of nodes matters, the tests look at `handedOut`,
 * the pool manager's list of nodes still in use.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { contentOf } from "../../../../sandbox/content.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { pass, type Stage, startFramework } from "../../../../sandbox/testkit/framework.ts";
import "../../../../sandbox/testkit/noComplaints.ts";
import { useWorldTables } from "../../../../sandbox/testkit/tables.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { EquipPartEnum, GenderType } from "../../../config/openEnums.ts";
import { director } from "../../../engine/core/Director.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../../engine/skeleton/SkeletonData.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Belongings } from "../../../framework/mvc/Belongings.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { GameManager } from "../../../framework/start/GameManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { type FigureLooks, NO_WEAPON } from "./looks.ts";
import { putHero } from "./putHero.ts";
import { RoleSpineHelper } from "./RoleSpineHelper.ts";
import type { RoleSpineNodeController } from "./RoleSpineNodeController.ts";
import type { RoleSpineWidgetNodeController } from "./RoleSpineWidgetNodeController.ts";

await useFeatures("battle");

const { MAN, WOMAN } = GenderType;
/**
 * No `weaponId` is given, and an artifact takes the place of the weapon anyway, so no class weapon
 * appears among the names expected for these looks.
 */
const EVERYTHING = { factionId: 2, artifactId: 1, headId: 302, faceId: 103, mountId: 1, soulId: 1, backId: 1 };
let stage: Stage;
let parent: Node;

beforeEach(async () => {
  stage = startFramework();
  stage.assets.fallback = contentOf;
  GameManager.instance.setup();
  await useWorldTables();
  parent = new Node("parent");
  // `drawn` counts only nodes that are active in the hierarchy, so the parent has to hang in the
  // scene.
  director.scene.addChild(parent);
});

/**
 * Longer than the 0.1 seconds that `onDeleteSpine` waits before it puts a node back, so one call
 * covers a return as well.
 */
const settle = (): void => pass(stage, 0.3);

function hero(looks: FigureLooks, use3D = false): RoleSpineNodeController {
  const ready = vi.fn<(figure: RoleSpineNodeController) => void>();
  void RoleSpineHelper.onAddSpine(parent, looks, ready, use3D, MAN);
  settle();
  // Throws when the figure has not been reported ready, so a test that calls `hero` also checks
  // its arrival.
  return ready.mock.calls[0]![0];
}

/** The skeletons and pictures that can be seen, from the back to the front. */
function drawn(): string[] {
  const paths: (string | undefined)[] = [];
  parent.walk((node) => {
    if (node.activeInHierarchy)
      paths.push(node.getComponent(Skeleton)?.skeletonData?.path, node.getComponent(Sprite)?.spriteFrame?.name);
  });
  // Keeps the last part of a path, so `actor/hero/knight_woman` becomes `knight_woman`; nodes
  // without a skeleton or picture drop out.
  return paths.flatMap((path) => path?.split("/").at(-1) ?? []);
}

/** Their short names: gear without its materials. */
const seen = (): string[] => drawn().map((name) => name.replace(/^(?:held|worn)_([^_]+).*/, "$1"));

function find(name: string): Node {
  const found: Node[] = [];
  parent.walk((node) => void (node.name.endsWith(`@${name}`) && found.push(node)));
  // With several figures under the parent this is the first match in walking order.
  return found[0]!;
}
const skeleton = (name: string): Skeleton => find(name).getComponent(Skeleton)!;

// Each row gives the second looks and what must be visible afterwards. In the fourth the artifact
// wins over weapon 252. The fifth names neither class nor fashion, so there is no body, and the
// head and back pieces are not drawn either. The last has ids that lead to no picture, and nothing
// may remain.
test.each<[FigureLooks, string[]]>([
  [{ factionId: 1 }, ["explorer_man", "broadsword"]],
  [{ factionId: 3, weaponId: NO_WEAPON }, ["mage_man"]],
  [{ factionId: 4, weaponId: 252, faceId: 203 }, ["archer_man", "domino-mask", "bow-arrow"]],
  [{ factionId: 3, fashionId: 101, weaponId: 252, artifactId: 102 }, ["frog_man", "dandelion"]],
  [{ mountId: 2, backId: 1, headId: 302 }, ["turtle_back", "turtle_front"]],
  [{ factionId: 99, mountId: 99, soulId: 99 }, []],
])("a hero who wore everything is dressed as %j", (looks, expected) => {
  // Dressed in everything first, so that a slot which the next looks leave empty must really be
  // cleared: a leftover would break the exact list.
  const figure = hero(EVERYTHING);
  expect(seen()).toEqual([
    "firefly",
    "snail_back",
    "dragonfly",
    "knight_man",
    "spectacles",
    "crown",
    "lantern",
    "snail_front",
  ]);
  figure.onInitSpine(looks, false, MAN);
  settle();
  expect(seen()).toEqual(expected);
});

test("the same looks load nothing, another gender only the body", () => {
  const figure = hero(EVERYTHING);
  const load = vi.spyOn(vemo.res, "load");
  // A copy with equal values, so the comparison can't rest on the object being the same.
  figure.onInitSpine({ ...EVERYTHING }, false, MAN);
  // Mount, wings, soul, artifact, head and face are looked up without the gender. Only the body's
  // path differs, hence the single load.
  figure.onInitSpine(EVERYTHING, false, WOMAN);
  settle();
  expect(load.mock.calls.map(([path]) => path)).toEqual(["actor/hero/knight_woman"]);
  load.mockRestore();
});

test("a body that has lost pictures on the way is loaded anew for the next hero", () => {
  const body = (): SkeletonData => vemo.res.get("actor/hero/explorer_man", SkeletonData)!;
  hero({ factionId: 1 });
  const first = body();
  // Marks the cached body as incomplete by hand; the next hero must not be given this object.
  first.hasHoles = true;
  hero({ factionId: 1 });
  expect([body() === first, body().hasHoles]).toEqual([false, false]);
});

test("dressed faster than the loads he ends as the last, and his nodes keep nothing for the next hero", () => {
  const other = { factionId: 3, artifactId: 102, mountId: 3, soulId: 2, backId: 2 };
  const figure = hero(EVERYTHING);
  const before = seen();
  // Both changes come without a frame between them, so the loads for `other` are overtaken by
  // those for `EVERYTHING` and must not show when they arrive.
  for (const looks of [other, EVERYTHING]) figure.onInitSpine(looks, false, MAN);
  settle();
  expect(seen()).toEqual(before);

  const { node } = figure;
  figure.onInitSpine(other, false, MAN);
  RoleSpineHelper.onDeleteSpine(node);
  // The controller has been disposed by now. Dressing it again must not leave a node taken from
  // the pools, which the empty `handedOut` below confirms.
  figure.onInitSpine(EVERYTHING, false, MAN);
  settle();
  expect(VPoolManager.instance.handedOut).toEqual([]);
  expect(hero({ factionId: 1, weaponId: NO_WEAPON }).node).toBe(node);
  // The earlier hero sat on a mount. A `roleNode` at height 0 shows that the saddle's position did
  // not stay on the reused node.
  expect([seen(), find("roleNode").worldPosition.y]).toEqual([["explorer_man"], 0]);
});

test("in a fight he stays as he was until all has come that he is to wear", () => {
  const figure = hero({ factionId: 1 }, true);
  const load = stage.assets.load.bind(stage.assets);
  // The frog body arrives after 500 ms and the other files after 1000 ms, which leaves half a
  // second in which a half-dressed hero could be seen.
  stage.assets.load = (bundle, path, done) =>
    void stage.clock.after(path.includes("frog") ? 500 : 1000, () => load(bundle, path, done));
  figure.onInitSpine({ factionId: 1, fashionId: 101, weaponId: 252, mountId: 1 }, true, MAN);
  // A set keeps the order in which its entries were first added, so the list below reads as the
  // sequence of sights.
  const shown = new Set<string>();
  for (let frame = 0; frame < 200; frame++) {
    // One frame at a time, because a state that lasts for a single frame has to be caught too.
    pass(stage);
    shown.add(seen().join(" "));
  }
  expect([...shown]).toEqual([
    "explorer_man broadsword",
    // For one frame.
    "snail_back frog_man snail_front",
    "snail_back frog_man bow-arrow snail_front",
  ]);
});

test("under a hidden parent he is put together when it shows; when it has gone his node goes back", () => {
  parent.active = false;
  hero({ factionId: 1, weaponId: NO_WEAPON });
  parent.active = true;
  const [gone, ready] = [new Node("gone"), vi.fn()];
  void RoleSpineHelper.onAddSpine(gone, EVERYTHING, ready, true, MAN);
  // Destroyed before the pool has handed over the node, so `takeNode` finds an invalid parent,
  // puts the node back and never calls `ready`.
  gone.destroy();
  settle();
  expect([seen(), ready.mock.calls.length]).toEqual([["explorer_man"], 0]);
  // The second request used the battle prefab, so its absence here shows that its node went back;
  // the one left belongs to the first hero, who is still on show.
  expect(VPoolManager.instance.handedOut).toEqual(["uiprefab/RoleSpineNode"]);
});

test("the phone app makes each hero anew, and its pools don't remember the old ones", () => {
  // With this flag `onDeleteSpine` discards the node instead of putting it back after a delay.
  stage.host.flags.native = true;
  const { node } = hero(EVERYTHING);
  RoleSpineHelper.onDeleteSpine(node);
  settle();
  expect([node.isValid, VPoolManager.instance.handedOut]).toEqual([false, []]);
});

test("the rider stays in the saddle of a mount that is scaled, and a weapon taken in mid-blow isn't askew", () => {
  const figure = hero({ factionId: 1, mountId: 3 });
  figure.playMountAnimation("move");
  figure.playRoleAnimation("atk");
  pass(stage, 0.16);
  figure.onInitSpine({ factionId: 1, mountId: 3, weaponId: 201 }, false, MAN);
  const { tx, ty } = skeleton("mountFrontSpine").findBone("rider_bind_target")!.matrix;
  // The bone's matrix is in the skeleton's own units and the mount is drawn at twice that size: a
  // bone at 30 must put the rider at 60.
  expect(find("roleNode").worldPosition).toMatchObject({ x: expect.closeTo(2 * tx), y: expect.closeTo(2 * ty) });
  // The weapon was changed 0.16 seconds into the blow and must still have its own angle, not one
  // turned by the pose of that moment.
  expect(find("weaponFrontSprite").angle).toBe(45);
});

test("heroes of one body each have their own head's height", () => {
  // Both have the same class and so share one body; a height stored with the body instead of the
  // figure would be the same for the two.
  const [walker, rider] = [hero({ factionId: 1 }, true), hero({ factionId: 1, mountId: 1 }, true)];
  const height = (figure: RoleSpineNodeController) => figure.GetSpineNode("top_bind_target")!.y;
  const standing = height(walker);
  walker.node.y = -80;
  // The height includes the position of the figure's own node: moved down by 80, the head is 80
  // lower.
  expect(height(walker)).toBe(standing - 80);
  expect(height(rider)).toBeGreaterThan(standing + 40);
});

test("clips begin in the next frame; walking loops whatever it is told, and goes on in another body", () => {
  const figure = hero({ factionId: 1 });
  const done = vi.fn();
  figure.playRoleAnimation("atk", 2, false, done);
  // The new clip has not taken over yet in the frame of the call.
  expect(skeleton("roleSpine").getCurrent(0)?.clip.name).toBe("idle");
  // At speed 2 the clip needs half its length, and 0.04 seconds allow for the late start: a clip
  // of 1 second is over after 0.54. The time scale must then be back at 1.
  pass(stage, figure.getRoleAnimtionLength("atk") / 2 + 0.04);
  expect([done.mock.calls.length, skeleton("roleSpine").timeScale]).toEqual([1, 1]);
  figure.playRoleAnimation("move", 1, false);
  settle();
  // The call above passed `false` for the loop.
  expect(skeleton("roleSpine").getCurrent(0)?.loop).toBe(true);
  figure.onInitSpine({ factionId: 2 }, false, MAN);
  settle();
  expect(skeleton("roleSpine").getCurrent(0)?.clip.name).toBe("move");
});

test("a widget lifts its name over a rider, and gives everything back", () => {
  const ready = vi.fn<(widget: RoleSpineWidgetNodeController) => void>();
  void RoleSpineHelper.onAddSpineWidget(parent, ready, { factionId: 1 }, WOMAN, "Hazel");
  settle();
  const [widget, name] = [ready.mock.calls[0]![0], find("nameLabel")];
  expect([name.getComponent(Label)!.string, name.y]).toEqual(["Hazel", 200]);
  widget.updateSpine(EVERYTHING, WOMAN);
  settle();
  // `EVERYTHING` has a mount, which lifts the name from 200 to 300.
  expect([name.y, seen()]).toEqual([300, expect.arrayContaining(["knight_woman"])]);
  RoleSpineHelper.onDeleteSpineWidget(widget.node);
  settle();
  // Both the widget's own node and the figure inside it have to be back.
  expect(VPoolManager.instance.handedOut).toEqual([]);
});

test("a window has one hero on a node, whatever it asks for while he is on his way", () => {
  const owner = { belongings: new Belongings() };
  // The first looks start a request, the missing ones cancel it, the third start another and the
  // last only replace what is wanted. Two figures therefore arrive: the first is dressed with the
  // last looks, the second goes back.
  for (const looks of [EVERYTHING, undefined, { factionId: 1 }, { factionId: 3 }])
    putHero(owner, parent, looks, { gender: WOMAN });
  settle();
  expect(seen()).toEqual(["mage_woman", "wizard-staff"]);
  owner.belongings.undoAll();
  // Destroyed before the delayed return takes place. The hero's node survives because
  // `onDeleteSpine` has already detached it.
  parent.destroy();
  settle();
  expect(VPoolManager.instance.handedOut).toEqual([]);
});

test("all that the tables offer is drawn, and moves in every clip", () => {
  const { TbFaction, TbFashion, TbMount, TbBack, TbSoul, TbArtifact, TbEquipHandbook } = DataCache.tables;
  const tables = {
    factionId: TbFaction,
    fashionId: TbFashion,
    backId: TbBack,
    soulId: TbSoul,
    artifactId: TbArtifact,
  };
  // Handbook rows without pictures would look like the plain body and spoil the count at the end.
  const worn = TbEquipHandbook.getDataList().filter(({ dress }) => dress.length > 0);
  // Each entry sets one field, such as `{ mountId: 1 }`. For equipment the field comes from the
  // part's enum name, so a part called `HEAD` would give `headId`.
  const all = [
    ...Object.entries(tables).flatMap(([field, table]) => table.getDataList().map(({ id }) => ({ [field]: id }))),
    // One that is built on a foundation is drawn by its wall.
    ...TbMount.getDataList().flatMap(({ id, foundationId }) => (foundationId ? [] : { mountId: id })),
    ...worn.map(({ id, equipPartEnum }) => ({ [`${EquipPartEnum[equipPartEnum]!.toLowerCase()}Id`]: id })),
  ];
  const figure = hero({ factionId: 1 });
  const sights = new Set<string>();
  for (const gender of [MAN, WOMAN]) {
    for (const looks of all) {
      // Empty hands are the default, so that the class weapon isn't drawn each time; being spread
      // later, an entry with its own `weaponId` or `factionId` wins.
      figure.onInitSpine({ factionId: 1, weaponId: NO_WEAPON, ...looks }, false, gender);
      settle();
      for (const clip of ["move", "atk", "dead", "idle"]) figure.playAllAnimationByName(clip);
      // Uses the full names, since the short ones would merge two pieces that differ only in
      // material.
      sights.add(drawn().join());
    }
  }
  // Each entry must give a sight of its own for both genders: 50 entries need 100 sights. One that
  // draws nothing, or the same as another, makes the number too small.
  expect(sights.size).toBe(2 * all.length);
});
