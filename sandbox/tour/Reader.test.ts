/*
 * Checks which drawn texts the Reader reports as foreign, given a mocked language and a fake
 * server that has sent a few Chinese names. Each case draws a text, lets frames go by and collects
 * the findings.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { director } from "../../src/engine/core/Director.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { frames } from "../../src/engine/testing.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { RichText } from "../../src/engine/text/RichText.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { LocalizationManager } from "../../src/framework/text/LocalizationManager.ts";
import "../features/index.ts";
import { Reader, type Server } from "./Reader.ts";

/**
 * The second is JSON within JSON, unpacked down to 栗子. The last is noted without its line break
 * and tags too, as 这是蜗牛。它不急。
 */
const names = ["蜗牛", '{"1":"[\\"栗子\\"]"}', "戴帽子的萤火虫", "这是蜗牛。\\n<b>它不急</b>。"];
const service = (): Server => ({
  accept: vi.fn(),
  request: (_address, answer) => answer({ status: 200, body: JSON.stringify({ names }) }),
});

const language = vi.spyOn(LocalizationManager, "currentLanguage", "get");

beforeEach(() => director.reset());

function show(string: string, kind: typeof Label | typeof RichText = Label): Label | RichText {
  const node = new Node("text");
  director.scene.addChild(node);
  return Object.assign(node.addComponent<Label | RichText>(kind), { string });
}

function findings(code: string, draw: () => unknown): string[] {
  language.mockReturnValue(code);
  const found: string[] = [];
  const server = service();
  const reader = new Reader(server, (finding) => found.push(finding));
  // Has to follow the Reader's constructor, which wraps the server's request to overhear the
  // names.
  server.request(new URL("http://sandbox/"), () => {});
  draw();
  frames();
  reader.look();
  // A second look at the same frame: a text once read must not be reported again.
  reader.look();
  return found;
}

// In 蜗牛的家 the sent name is struck out, and 的家 remains as foreign. Before dots the beginning of a
// sent text is enough, so 戴帽子的萤 passes, while no end of 萤火虫的帽 begins one.
test.each([
  ["en", "Refresh", false],
  ["en", "刷新", true],
  ["en", "2天", true],
  ["en", "蜗牛 (Lv. 3)", false],
  ["en", "蜗牛的家", true],
  ["en", "戴帽子的萤...", false],
  ["en", "萤火虫的帽...", true],
  ["en", "栗子: 这是蜗牛。它...", false],
  ["tc", "栗子：这是蜗牛。它...", false],
  ["en", "关：这是蜗牛。它...", true],
  ["en", "这是蜗牛。\n\n它不急。", false],
  ["en", "简体中文", false],
  ["tc", "關卡", false],
  ["tc", "关卡", true],
  ["cn", "关卡", false],
])("in %s, whether %s is foreign: %s", (code, text, isForeign) => {
  expect(findings(code, () => show(text)).length).toBe(isForeign ? 1 : 0);
});

test("markup is no text, and what the player has typed is his own", () => {
  expect(findings("en", () => show("<color=#ffffff>蜗牛</color>", RichText))).toEqual([]);
  const typed = (): void => {
    const textLabel = show("") as Label;
    textLabel.node.addComponent(EditBox).textLabel = textLabel;
    // Foreign in the table above, but here an EditBox has this label as its textLabel, so the word
    // is noted as the player's before it is judged.
    textLabel.string = "刷新";
  };
  expect(findings("en", typed)).toEqual([]);
});
