/*
 * Runs the language components in a started framework: filling values into a text, and switching
 * the language for a label and a picture. A label is written during a frame, so the tests call
 * `pass` before they look at it.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { LanguageData } from "./LanguageData.ts";
import { LanguageLabel } from "./LanguageLabel.ts";
import { LanguageManager } from "./LanguageManager.ts";
import { LanguageSprite } from "./LanguageSprite.ts";

let stage: Stage;
let label: Label;
let text: LanguageLabel;
beforeEach(() => {
  stage = startFramework();
  // `LanguageData` is one object shared by all tests, so what an earlier test loaded has to be
  // wiped.
  Object.assign(LanguageData, { current: "", json: {}, excel: undefined });
  const node = new Node();
  director.scene.addChild(node);
  label = node.addComponent(Label);
  text = node.addComponent(LanguageLabel);
});

test("each value takes the first place that waits for it, letter for letter; an unknown id stands for itself", () => {
  LanguageData.json = { left: "%{n} of %{m}, %{n}" };
  text.dataID = "left";
  text.setVars("n", "$&");
  text.setVars("m", "5");
  // Overwrites the first entry for "n". A second entry would have filled the last place too, but
  // the text keeps its final "%{n}". The "$&" must arrive as written.
  text.setVars("n", "3$&");
  pass(stage);
  expect(label.string).toBe("3$& of 5, %{n}");
  text.dataID = "absent";
  pass(stage);
  expect(label.string).toBe("absent");
});

test("another language reaches texts and pictures; the one that is set isn't loaded again", async () => {
  const error = vi.spyOn(output, "error").mockImplementation(() => {});
  const { entries } = stage.assets;
  entries.set("resources/language/json/en", { kind: "json", json: { hello: "Hello" } });
  entries.set("resources/language/texture/en/logo", { kind: "picture", picture: { width: 30, height: 20 } });
  const picture = new Node();
  director.scene.addChild(picture);
  const sprite = picture.addComponent(Sprite);
  const logo = picture.addComponent(LanguageSprite);
  text.dataID = "hello";
  logo.dataID = "logo";
  // Setting the id asks for the picture at once. No language is set yet, so the part between the
  // slashes is empty and the missing asset is reported.
  expect(error).toHaveBeenCalledWith("[LanguageSprite] 资源不存在 language/texture//logo/spriteFrame");

  const manager = new LanguageManager();
  const changed = vi.fn();
  // The upper-case code is accepted because it is lowered before the check.
  manager.setLanguage("EN", changed);
  // Loading takes several frames and promise turns, so both are advanced until the callback has
  // come. The limit of 20 turns a load that never ends into a failed expectation instead of an
  // endless loop.
  for (let i = 0; i < 20 && changed.mock.calls.length === 0; i++) {
    pass(stage);
    await Promise.resolve();
  }
  // The change only marked the label as stale; this frame writes "Hello".
  pass(stage);
  expect([label.string, sprite.spriteFrame?.originalSize, picture.transform?.contentSize]).toEqual([
    "Hello",
    { width: 30, height: 20 },
    { width: 30, height: 20 },
  ]);
  // Already current, so the callback gets false before the call returns, and the next line can
  // check it without another frame.
  manager.setLanguage("en", changed);
  expect([changed.mock.calls, manager.getNextLang()]).toEqual([[[true], [false]], "tr"]);
  error.mockRestore();
});
