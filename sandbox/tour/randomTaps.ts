/** What all random tapping shares: what can be aimed at, what is typed, and which complaints a careless player earns rightly. */
import type { Vec2 } from "../../src/engine/base/math.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { view } from "../../src/engine/core/view.ts";
import { RichText } from "../../src/engine/text/RichText.ts";
import { BlockInputEvents } from "../../src/engine/widgets/BlockInputEvents.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import type { Generator } from "../../src/framework/random/RandomManager.ts";
import { Login_Verify_SubCMD } from "../../src/net/commands/login.ts";
import type { RecordingHost } from "../../src/platform/RecordingHost.ts";
import { ErrorCode } from "../server/game/errorCodes.ts";
import type { Fault } from "../server/game/Faults.ts";
import type { GameServer } from "../server/game/GameServer.ts";
import { isTownsmanId } from "../server/town/townsfolk.ts";
import { lineOf, nameOf, shownIn, spotOf, touchedAt } from "./screen.ts";
import type { Visitor } from "./Visitor.ts";

/** In what is typed and in the townsfolk's names. A rich text that holds it as it is takes players' words for markup. */
const TAG = "<x>";
const VERIFICATION = `${Login_Verify_SubCMD.main}-${Login_Verify_SubCMD.sub}`;

/** The random taps ask for what a player may not have or do; the server's refusal is logged with its code. */
export const REFUSAL = new RegExp(`错误码\\[?(?!${ErrorCode.failed}\\b)\\d+`);
/** So is a skill that is tapped between two fights, while it cools down, or beside a townsman who hears the tap and lacks it. */
export const UNTIMELY = /不允许放技能|无可用目标|正在冷却技能|\[2\d{10}\]不存在技能/;
/** A lost connection may find a fight decided. */
export const TOO_LATE_TO_PAUSE = /已有战斗结果.*无法暂停/;

export const pick = <T>(list: readonly T[], random: Generator): T => list[Math.floor(random() * list.length)]!;

/** A finger that doesn't mind what it does, and notes what it has touched. */
export class RandomFinger {
  readonly taps: string[] = [];
  /** Stands in all words that are typed. */
  mark = "";

  constructor(
    private readonly visitor: Visitor,
    private readonly random: Generator,
  ) {}

  /**
   * Mostly where it was aimed, and sometimes too hastily for an answer, once more, or at something else at the same time. Says whether
   * it has tapped.
   */
  async tap(aimed: Vec2 | undefined): Promise<boolean> {
    const { visitor, random, mark } = this;
    const { width, height } = view.designSize;
    const anywhere: Vec2 = { x: random() * width, y: random() * height };
    const spot = aimed && random() < 0.95 ? aimed : anywhere;
    const touched = touchedAt(spot);
    if (isTestersDoor(touched)) return false;
    this.taps.push(touched ? nameOf(touched) : "nothing");
    const chance = random();
    const second = chance < 0.1 ? spot : chance < 0.2 ? anySpot(targets(), random) : undefined;
    await visitor.tapAt(spot, second !== undefined || random() < 0.25);
    if (second && !isTestersDoor(touchedAt(second))) {
      const next = touchedAt(second);
      this.taps.push(`at once ${next ? nameOf(next) : "nothing"}`);
      await visitor.tapAt(second);
    }
    const box = touched?.isValid && touched.getComponent(EditBox);
    if (box) {
      box.type(pick(["", "7", `${mark}Snail`, `${mark}${TAG}蜗牛`, "9".repeat(40)], random));
      box.blur();
    }
    if (random() < 0.5) await visitor.wait(0.3);
    return true;
  }
}

/** The debug menu is there to break the game, for the rest of the run. The testers' windows have stops of their own. */
const isTestersDoor = (node: Node | undefined): boolean =>
  lineOf(node).some(({ name }) => /^EasyDebug$|@(?:gm|debug|battleTool)Btn$/.test(name));

/** Whether a tap on what bears this name is likely to leave its window. */
export const closes = (name: string): boolean => /(?:close|mask|block|back|return)\w*$/i.test(name);

/** All that shows and would hear a tap, covered or not. */
export const targets = (root: Node = director.scene): Node[] =>
  shownIn(root).filter(
    (node) =>
      (node.getComponent(Button) || (node.hasListener("touch-end") && !node.getComponent(BlockInputEvents))) &&
      !isTestersDoor(node),
  );

/** Of one of the nodes that a finger reaches. Finding that out is dear, so they are tried one by one. */
export function anySpot(nodes: Node[], random: Generator): Vec2 | undefined {
  while (nodes.length > 0) {
    const spot = spotOf(nodes.splice(Math.floor(random() * nodes.length), 1)[0]!);
    if (spot) return spot;
  }
}

/** The client has asked its host to end it, or to start it again. */
export const hasEnded = ({ calls }: RecordingHost): boolean => calls.includes("exit") || calls.includes("restart");

export const takesInput = (): boolean => targets().findLast(spotOf) !== undefined;

export function blocker(): string {
  const node = touchedAt({ x: view.designSize.width / 2, y: view.designSize.height / 2 });
  return node ? nameOf(node) : "nothing that shows";
}

/** Before the townsfolk are made. */
export function tagTownsfolk({ players }: GameServer, mark = ""): void {
  const { add } = players;
  players.add = (role, state) =>
    add.call(players, isTownsmanId(role.id) ? { ...role, name: mark + TAG + role.name } : role, state);
}

export const obeyedTags = (shown: readonly Node[]): string[] =>
  shown
    .filter((node) => node.getComponent(RichText)?.string.includes(TAG))
    .map((node) => `${nameOf(node)} takes a player's words for markup: they need escapeRichText`);

/** Lets the game server's answers meet faults, until the answer is called. Whoever connects again is let in. */
export function trouble({ faults }: GameServer, next: () => Fault | undefined): () => void {
  const { take } = faults;
  faults.take = (request) => (/^\d/.test(request) && request !== VERIFICATION && next()) || take.call(faults, request);
  return () => {
    faults.take = take;
  };
}
