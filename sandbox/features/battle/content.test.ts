/*
 * Holds the battle's tables, effects and maps against each other. The first two tests gather asset
 * paths from rows with `namedIn`; the first then follows each path through `faultsOf` down to
 * sounds, skeletons, clips and pictures, while clip names pile up in a set that the caller made.
 * Complaints come back as sentences, so a comparison with an empty list prints what is wrong. The
 * remaining tests look at unreachable passives, at a looped effect's keys and at the height of the
 * maps.
 */
import { expect, test } from "vitest";
import "../index.ts";
import { AnimType } from "../../../src/config/openEnums.ts";
import { collectPaths } from "../../../src/engine/assets/Prefab.ts";
import { entered } from "../../assets.ts";
import { contentOf } from "../../content.ts";
import { drawPicture } from "../../pictures/index.ts";
import { pieceRows, WORLD_MIDDLE } from "../../pictures/scenes.ts";
import { prefabs } from "../../prefabs/index.ts";
import { effect as placeholder } from "../../skeletons/creatures.ts";
import { skeletonAt } from "../../skeletons/index.ts";
import { hasSound } from "../../sounds/index.ts";
import { exportWorld, world } from "../../tables/index.ts";
import { looped } from "./assets/effects/pieces.ts";
import { after, effects, part, piece } from "./assets/effects/vocabulary.ts";

/** What the battle's code names itself, each with the clip that it plays. */
const namedByTheClient = {
  "effect/eff_hit_1": "eff_hit_1_animation",
  "effect/role_die": "animation",
  "effect/eff_self_arrow": "animation",
  "effect/fight_start": "animation",
  "effect/ui_eff_useskill": "animation",
  "effect/ui_eff_combatFire": "animation",
  "effect/ui_eff_propertyball": "animation",
  "effect/run_leafCart": "animation1",
  "effect/run_walnutWagon": "animation1",
  "audio/sound/sound_carrun": "",
  "bullet/bullet_00": "",
  "audio/sound/sound_base_hit": "",
  "audio/sound/sound_skill_shootX2": "",
  "audio/sound/sound_admission": "",
};

/**
 * An empty clip means that there is no animation to look for, as with bullets and sounds.
 */
type Named = readonly [path: string, clip: string];

/**
 * Walks a value to any depth. A bare effect path is taken to play "animation", so "effect/stun"
 * gives ["effect/stun", "animation"], while a bullet or a sound gets an empty clip.
 */
function* namedIn(value: unknown): Generator<Named> {
  if (typeof value === "string" && /^(?:effect|bullet|audio\/sound)\//.test(value)) {
    yield [value, value.startsWith("effect/") ? "animation" : ""];
  }
  if (typeof value !== "object" || value === null) return;
  // Such a record knows its own clip, so it is yielded as a pair and not walked: its path would
  // otherwise turn up as a bare string, with the assumed clip. With an empty path it is walked
  // like other objects.
  if ("assetPath" in value && "animName" in value && "animType" in value && value.assetPath) {
    yield [String(value.assetPath), value.animType === AnimType.NONE ? "" : String(value.animName)];
  } else for (const inner of Object.values(value)) yield* namedIn(inner);
}

/** What is wrong with the thing at a path and with all that it needs; the clips that turn up on the way are collected. */
function faultsOf(path: string, clips: Set<string>): string[] {
  if (path.startsWith("audio/")) return hasSound(path) ? [] : [`${path} is the click`];
  // A prefab goes before a skeleton at the same path, so the placeholder is looked for just where
  // no prefab is registered.
  const skeleton = prefabs.has(path) ? undefined : skeletonAt(path);
  if (skeleton === placeholder) return [`${path} is the placeholder`];
  const isClip = entered.clips.find(path) !== undefined;
  if (isClip) clips.add(path.slice(path.lastIndexOf("/") + 1));
  for (const clip of Object.keys(skeleton?.clips ?? {})) clips.add(clip);
  const data = prefabs.get(path)?.data ?? skeleton;
  // The same set goes down the recursion, so a clip of a skeleton deep inside a prefab counts for
  // the prefab. Visited paths aren't remembered, so the data must not lead back to itself.
  if (data) return [...new Set(collectPaths(data))].flatMap((needed) => faultsOf(needed, clips));
  return isClip || drawPicture(path).known ? [] : [`${path} is missing`];
}

test("every effect, clip, bullet, icon and sound that the rows or the battle name is there, and is no placeholder", () => {
  const rows = [...exportWorld().json.values()].map((table) => (typeof table === "string" ? JSON.parse(table) : table));
  const withIcons = [...world.of("ActiveSkill"), ...world.of("PassiveSkill"), ...world.of("BattleBuff")];
  // Both sounds of a caster are needed a second time, under their path with X2 at the end; an
  // absent sound is skipped below.
  const casters = world.of("ActiveSkillConfig").flatMap(({ readySound, drivingSound }) => [readySound, drivingSound]);
  const named: Named[] = [
    ...namedIn(rows),
    ...Object.entries(namedByTheClient),
    ...withIcons.map(({ icon }): Named => [`uiatlas/atlas_item_skill/${icon}`, ""]),
    ...casters.flatMap((sound): Named[] => (sound ? [[`${sound.assetPath}X2`, ""]] : [])),
  ];
  // The key joins path and clip, so an effect named with two clips is looked at twice, but a
  // repeated pair once.
  const faults = [...new Map(named.map((one) => [one.join(), one])).values()].flatMap(([path, clip]) => {
    if (path.startsWith("effect/") && contentOf("main", path)?.kind !== "prefab") return [`${path} has no prefab`];
    const clips = new Set<string>();
    const found = faultsOf(path, clips);
    // A missing clip is reported when nothing else is wrong, since a broken effect may not have
    // yielded its clips.
    return found.length === 0 && clip && !clips.has(clip) ? [`${path} has no clip "${clip}"`] : found;
  });
  // Without this, a collection that finds nothing would pass the check below.
  expect(named.map(([path]) => path)).toEqual(
    expect.arrayContaining(["effect/acornHit", "effect/stun", "bullet/quick-slash"]),
  );
  expect(faults).toEqual([]);
});

test("no two skills share a look, and the great ones dim the map", () => {
  const shown = [...namedIn([world.of("ActiveSkillConfig"), world.of("ActiveSkillHit")])];
  const looks = shown.map(([path]) => path).filter((path) => path.startsWith("effect/"));
  expect(looks.length).toBeGreaterThanOrEqual(world.of("ActiveSkill").length);
  // Keeps the later occurrences: of [a, b, a] the last has index 2 but is first found at 0.
  expect(looks.filter((path, index) => looks.indexOf(path) !== index)).toEqual([]);
  expect(world.of("ActiveSkillHit").filter(({ effect }) => effect?.effectMask?.length === 6)).toHaveLength(2);
});

test("no passive that a hero can get waits for a director's battle, which no player sees", () => {
  // The closing quotes keep longer names, such as "PassiveLaunchCon140", from matching.
  const waits = /"PassiveLaunchCon14"|"PassiveLogicParam1[35]"/;
  const idle = world.of("PassiveSkillConfig").flatMap((row) => (waits.test(JSON.stringify(row)) ? row.id : []));
  const gear = [...world.of("Back"), ...world.of("Mount"), ...world.of("MagicNetBall")];
  const learnt = [...world.of("Faction"), ...world.of("Partner"), ...world.of("ActiveSkill")];
  const got = [
    ...gear.flatMap(({ equipPassives = [] }) => equipPassives),
    ...learnt.flatMap(({ passiveSkills = [] }) => passiveSkills),
    ...world.of("Artifact").map(({ wearPassives }) => wearPassives),
    ...world.of("Halidom").map(({ wearPassiveSkill }) => wearPassiveSkill),
  ];
  // The count of three shows that the pattern still finds rows; with none found, the second list
  // would be empty whatever the heroes get.
  expect([idle.length, got.filter((id) => idle.includes(id ?? 0))]).toEqual([3, []]);
});

// The piece starts at 0.75 and lasts 0.5, so it would end at 1.25 in a loop of 1. At the seam k is
// (1 - 0.75) / 0.5 = 0.5, hence x = 50 both at 0 and at 1, and the remaining 0.25 is played at the
// start.
test("a piece that outlives the round of a loop goes on at its beginning", () => {
  effects({
    sample: () =>
      looped(
        1,
        after(
          0.75,
          piece(part("dot", "gold"), 10, 0.5, (k) => ({ x: 100 * k })),
        ),
      ),
  });
  const { bones, slots } = skeletonAt("effect/skeleton/sample")!.clips.animation!;
  const moves = bones!.piece0!.move!;
  expect([moves[0], moves.at(-1)]).toEqual([
    [0, [50, 0]],
    [1, [50, 0]],
  ]);
  // The last two digits are the opacity. Two keys at the same time switch the piece off or on
  // without a fade.
  expect(slots!.piece0!.color!.map(([time, colour]) => `${time} ${colour.slice(-2)}`)).toEqual([
    "0 ff",
    "0.25 ff",
    "0.25 00",
    "0.75 00",
    "0.75 ff",
    "1 ff",
  ]);
});

test("every place reaches up to where the map's camera sees, which is the upper edge of the tallest screen", () => {
  const rows = world.of("SceneMap").map(({ id, isMoveMap, cameraOrthoheight = [], backGroundInfo = [] }) => {
    const [size, middle] = backGroundInfo;
    // A still background reaches half its height above its middle: 1600 high with the middle at 40
    // gives 840.
    const top = isMoveMap ? WORLD_MIDDLE - pieceRows.top[0] : (size?.y ?? 0) / 2 + (middle?.y ?? 0);
    return [id, top >= (cameraOrthoheight[1] ?? 0)];
  });
  expect(rows.filter(([, isHighEnough]) => !isHighEnough)).toEqual([]);
});
