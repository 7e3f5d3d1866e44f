/*
 * Checks the sandbox's content as a whole: first that prefabs refer to nothing that is lacking,
 * then that pictures, sounds and refusals entered by a feature can be found again. `./index.ts` is
 * imported just for its effects.
 */
import { expect, test } from "vitest";
import { collectPaths } from "../../src/engine/assets/Prefab.ts";
import { pictures, sounds } from "../assets.ts";
import { contentOf } from "../content.ts";
import { drawPicture } from "../pictures/index.ts";
import { prefabs } from "../prefabs/index.ts";
import { makeSound } from "../sounds/index.ts";
import { errorCodes, world } from "../tables/rows.ts";
import "./index.ts";

test("every prefab can be built, and all that it names is there", () => {
  // A path to a sprite frame is looked up as its picture. A picture must also be one that can be
  // drawn; having an entry isn't enough.
  const lacking = (path: string): boolean => {
    const content = contentOf("resources", path.replace(/\/spriteFrame$/, ""));
    return !content || (content.kind === "picture" && !drawPicture(path).known);
  };
  const missing = [...prefabs.values()].flatMap(({ path, data }) =>
    [...collectPaths(data)].filter(lacking).map((named) => `${path}: ${named}`),
  );
  // Guards the next check, which would pass with no prefabs at all.
  expect(prefabs.has("uiprefab/MailView")).toBe(true);
  expect(missing).toEqual([]);
}, 60_000);

test("a feature enters its own pictures, sounds and refusals, each once", () => {
  pictures({ "uiimage/test/seal": "emoji envelope" });
  expect(drawPicture("uiimage/test/seal").svg).toBe(drawPicture("icon/emoji/envelope").svg);
  // Relies on the entry made above: the same path again is refused, even with another drawing.
  expect(() => pictures({ "uiimage/test/seal": "emoji owl" })).toThrow("entered twice");

  sounds({ sound_seal: [["thump", 0, 0, 0.98, 0.5]] });
  expect(makeSound("audio/sound/sound_seal").length).toBe(44 + 2 * 22_050);

  const { sealed, torn } = errorCodes({ sealed: ["封", "封", "Sealed"], torn: ["破", "破", "Torn"] });
  expect([sealed, torn].map((code) => world.of("ErrorCode").find(({ id }) => id === code)?.en)).toEqual([
    "Sealed",
    "Torn",
  ]);
});
