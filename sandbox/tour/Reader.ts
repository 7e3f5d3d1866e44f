import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { cameras } from "../../src/engine/draw/Camera.ts";
import type { DrawCommand, TextPiece } from "../../src/engine/draw/commands.ts";
import { RichText } from "../../src/engine/text/RichText.ts";
import { TextRenderer } from "../../src/engine/text/TextRenderer.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { LocalizationManager } from "../../src/framework/text/LocalizationManager.ts";
import { commandTable } from "../../src/net/commands/commandTable.ts";
import { MyExternalMessage } from "../../src/net/messages/index.ts";
import type { GameServer } from "../server/game/GameServer.ts";
import { signsOnlyIn } from "../tables/index.ts";
import { lineOf, nameOf } from "./screen.ts";

const CHINESE = /\p{Script=Han}/u;
/** What stands before the dots of a text that was too long. */
const CUT = /[^\s.]+(?=\.{3})/g;
/** Each language is called by its own name. */
const LANGUAGE_NAMES = ["简体中文", "繁體中文"];
/** Frames in which each countdown has gone on, and so speaks the new language. */
const TICK = 60;
/** Read late: features add their texts by being loaded. */
let onlySimplified: ReadonlySet<string> | undefined;
const simplified = (): ReadonlySet<string> => (onlySimplified ??= signsOnlyIn("cn"));
const TESTERS_TOOLS = /^(?:GmView|TestBattleTool2?View|TestersRow|EasyDebug)$/;

/** What it has to overhear. */
export type Server = Pick<GameServer, "accept" | "request">;

/**
 * Reads along with the player, and finds each text that isn't in his language: in English with a Chinese character, in
 * Traditional Chinese with one that only Simplified texts have. What players have typed and what a server sends as text,
 * such as names and letters, is as it is.
 */
export class Reader {
  private read = new WeakSet<readonly TextPiece[]>();
  private language = "";
  private pause = 0;
  private readonly sent: SentTexts;

  constructor(
    server: Server,
    private readonly tell: (finding: string) => void,
  ) {
    this.sent = new SentTexts(server);
  }

  /** What the last frame has drawn, in the battle too. After a change of the language all is read anew. */
  look(): void {
    const { currentLanguage } = LocalizationManager;
    if (this.language !== currentLanguage) {
      this.pause = this.language ? TICK : 0;
      this.language = currentLanguage;
      this.read = new WeakSet();
    }
    if (this.language === "cn" || this.pause-- > 0) return;
    const fresh = new Set<readonly TextPiece[]>();
    for (const commands of [director.commands, ...[...cameras].map((camera) => camera.commands)]) {
      for (const command of commands) {
        if (command.kind !== "text" || this.read.has(command.pieces)) continue;
        this.read.add(command.pieces);
        if (command.pieces.some(({ text }) => this.isForeign(text))) fresh.add(command.pieces);
      }
    }
    if (fresh.size > 0) director.scene.walk((node) => this.judge(node, fresh));
  }

  private judge(node: Node, fresh: ReadonlySet<readonly TextPiece[]>): boolean {
    for (const renderer of node.renderers) {
      if (!(renderer instanceof TextRenderer) || !draws(renderer, fresh)) continue;
      // What has been typed may show elsewhere next.
      if (isTyped(renderer)) this.sent.note(renderer.string);
      const words = renderer instanceof RichText ? withoutMarkup(renderer.string) : renderer.string;
      if (this.isForeign(this.sent.without(words)) && !lineOf(node).some(({ name }) => TESTERS_TOOLS.test(name)))
        this.tell(`${nameOf(node)} "${words.slice(0, 60)}" isn't in the player's language`);
    }
    return node.active;
  }

  private isForeign(text: string): boolean {
    if (!CHINESE.test(text)) return false;
    return this.language === "en" || [...text].some((sign) => simplified().has(sign));
  }
}

/** What the server has sent as text, or the player has typed. It is decoded when the first question about it comes. */
class SentTexts {
  private readonly answers: Uint8Array[] = [];
  private readonly texts = new Set(LANGUAGE_NAMES);

  constructor(server: Server) {
    const { accept, request } = server;
    server.accept = (link) =>
      accept.call(server, {
        send: (bytes) => {
          this.answers.push(bytes);
          link.send(bytes);
        },
        close: () => link.close(),
      });
    server.request = (address, answer) =>
      request.call(server, address, (reply) => {
        if (typeof reply === "object" && reply.body.startsWith("{")) this.note(JSON.parse(reply.body));
        answer(reply);
      });
  }

  without(words: string): string {
    for (const bytes of this.answers.splice(0)) {
      try {
        this.noteAnswer(bytes);
      } catch {
        // The tour's faults break answers. The client can't read them either.
      }
    }
    const texts = [...this.texts].sort((a, b) => b.length - a.length);
    const rest = words.replace(CUT, (run) => {
      const start = Array.from(run, (_sign, at) => at).find((at) =>
        texts.some((text) => text.startsWith(run.slice(at))),
      );
      return run.slice(0, start);
    });
    return texts.reduce((left, text) => left.replaceAll(text, ""), solid(rest));
  }

  private noteAnswer(bytes: Uint8Array): void {
    const { cmdMerge = 0, dataContent } = MyExternalMessage.decode(bytes);
    const commands = commandTable[(cmdMerge >> 16) as keyof typeof commandTable] as
      | (typeof commandTable)[1]
      | undefined;
    const command = commands?.[(cmdMerge & 0xffff) as keyof typeof commands];
    if (command && dataContent) this.note(command.answer.decode(dataContent));
  }

  note(value: unknown): void {
    if (typeof value === "string") {
      const parts = unpacked(value);
      if (parts) this.note(parts);
      // Notices are markup, and names aren't.
      else if (CHINESE.test(value)) this.texts.add(solid(value)).add(solid(withoutMarkup(value.replaceAll("\\n", ""))));
    } else if (value && typeof value === "object" && !ArrayBuffer.isView(value)) {
      for (const part of value instanceof Map ? value.values() : Object.values(value)) this.note(part);
    }
  }
}

/** What the system says in the chat holds its names in a text of their own. */
function unpacked(text: string): object | undefined {
  if (!/^[[{]/.test(text)) return undefined;
  try {
    return JSON.parse(text) as object;
  } catch {
    return undefined;
  }
}

/** Windows break the lines of what is sent in their own ways. */
const solid = (text: string): string => text.replace(/\s/g, "");

const withoutMarkup = (text: string): string =>
  text
    .replace(/<[^<>]*>/g, "")
    .replaceAll("&lt;", "<")
    .replaceAll("&gt;", ">")
    .replaceAll("&amp;", "&");

function draws(renderer: TextRenderer, pieces: ReadonlySet<readonly TextPiece[]>): boolean {
  const commands: DrawCommand[] = [];
  if (renderer.enabled) renderer.draw(commands, renderer.node.drawnOpacity);
  return commands.some((command) => command.kind === "text" && pieces.has(command.pieces));
}

const isTyped = (renderer: TextRenderer): boolean =>
  lineOf(renderer.node).some((node) => node.getComponent(EditBox)?.textLabel === renderer);
