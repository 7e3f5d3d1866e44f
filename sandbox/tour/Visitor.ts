import { assetManager } from "../../src/engine/assets/AssetManager.ts";
import type { Vec2 } from "../../src/engine/base/math.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { touches } from "../../src/engine/input/touches.ts";
import { middleOf } from "../../src/engine/testing.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { ScrollView } from "../../src/engine/widgets/ScrollView.ts";
import { LayerType } from "../../src/framework/layers/ViewParams.ts";
import { UIModuleManager } from "../../src/framework/window/UIModuleManager.ts";
import { dismissGuide } from "./guide.ts";
import { isOnScreen, lineOf, nameOf, nodeNamed, openWindows, shownIn, spotOf, touchedAt, windowOf } from "./screen.ts";

/** Seconds of the game's time, as all times here. */
export const FRAME = 0.02;
const PATIENCE = 15;
/** A window is at rest when nothing in it has moved for so long; one that never rests is taken as it is. */
const QUIET = 0.3;
export const RESTLESS = 2;
const FINGER = 0;

/** These open by themselves at a login. */
export const OFFERS = [
  "AncientGiftView",
  "CreateRoleGiftView",
  "DiscountBenefitsView",
  "NoviceGiftView",
  "SoaringGiftView",
  "WarCarGiftView",
];
const POP_UP_LAYERS: readonly string[] = [LayerType.UI, LayerType.PopUp, LayerType.Dialog, LayerType.System];

/**
 * Plays the game as a person would, but owns its time: frames pass only while the visitor waits for something. It waits for
 * the one thing that it needs, never for all to be still.
 */
export class Visitor {
  /** `frame` lets one frame pass, with all that was promised by then. */
  constructor(
    private readonly frame: () => Promise<void>,
    private readonly frameSeconds = FRAME,
    /** Seconds after which it gives up, unless it is told otherwise. */
    private readonly patience = PATIENCE,
  ) {}

  readonly wait = async (seconds: number): Promise<void> => {
    for (let left = Math.max(1, Math.round(seconds / this.frameSeconds)); left > 0; left--) await this.frame();
  };

  /** Until something of that name shows, or until a condition holds. */
  readonly until = async (wanted: string | (() => unknown), seconds = this.patience): Promise<void> => {
    if (typeof wanted === "string") await this.find(wanted, seconds);
    else await this.poll(wanted, () => `This never comes true: ${wanted}`, seconds);
  };

  readonly tap = async (name: string): Promise<void> => this.tapAt(await this.reach(name));

  readonly type = async (name: string, text: string): Promise<void> => {
    await this.tap(name);
    const box = nodeNamed(name)?.getComponent(EditBox);
    if (!box) throw new Error(`Nothing can be typed into ${name}`);
    box.type(text);
    box.blur();
  };

  readonly drag = async (name: string, right: number, up: number): Promise<void> =>
    this.dragFrom(await this.reach(name), right, up);

  /** In interface coordinates, where y points up. The finger rests before it lets go. */
  async dragFrom({ x, y }: Vec2, right: number, up: number): Promise<void> {
    touches.start(FINGER, x, y);
    for (let step = 1; step <= 8; step++) {
      await this.frame();
      touches.move(FINGER, x + (right * step) / 8, y + (up * step) / 8);
    }
    await this.wait(0.3);
    touches.end(FINGER, x + right, y + up);
  }

  /** Who is hasty goes on before anything has answered. */
  async tapAt({ x, y }: Vec2, hasty = false): Promise<void> {
    touches.start(FINGER, x, y);
    await this.frame();
    touches.end(FINGER, x, y);
    if (!hasty) await this.answered();
  }

  /** Long enough for a request to return, and for the window that it opens to be there. */
  async answered(): Promise<void> {
    await this.wait(0.1);
    await this.until(() => !assetManager.loading);
  }

  find(name: string, seconds = this.patience): Promise<Node> {
    return this.poll(
      () => nodeNamed(name),
      () => `Nobody sees ${name}`,
      seconds,
    );
  }

  /** Where a finger gets through to what bears the name, once its window has arrived. A list is scrolled there. */
  async reach(name: string, seconds = this.patience): Promise<Vec2> {
    await this.find(name, seconds);
    await this.rest(() => windowOf(nodeNamed(name)), 2 * this.frameSeconds, 0.5);
    const spot = (): Vec2 | undefined => {
      const node = nodeNamed(name);
      return node && (tappable(node) ?? scrollTo(node));
    };
    return this.poll(
      spot,
      () => {
        const node = nodeNamed(name);
        const cover = node?.transform && touchedAt(middleOf(node));
        return node ? `No tap reaches ${name}${cover ? `: ${nameOf(cover)} takes it` : ""}` : `${name} has gone`;
      },
      seconds,
    );
  }

  /** Until a window, by default the top one, has come to rest. */
  async rest(window = (): Node | undefined => openWindows().at(-1), quiet = QUIET, most = RESTLESS): Promise<void> {
    let last = Number.NaN;
    for (
      let passed = 0, still = 0;
      passed < most && still < quiet - this.frameSeconds / 2;
      passed += this.frameSeconds
    ) {
      await this.frame();
      const pose = poseOf(window() ?? director.scene);
      still = pose === last && !assetManager.loading ? still + this.frameSeconds : 0;
      last = pose;
    }
  }

  /** Closes what has opened above the main screen, and what comes in its place. A new hero loses his guide. */
  async closePopUps(): Promise<void> {
    const top = (): Node | undefined => openWindows().findLast(({ parent }) => POP_UP_LAYERS.includes(parent!.name));
    for (let closed = 0; closed < 30; closed++) {
      await this.answered();
      dismissGuide();
      const window = top();
      if (!window) return;
      UIModuleManager.close(window.name);
    }
    throw new Error(`${top()?.name} keeps popping up`);
  }

  /** Leaves the guide, the notices and all else that a login brings. */
  async closeOffers(): Promise<void> {
    await this.answered();
    for (const name of OFFERS.filter((offer) => UIModuleManager.isOpen(offer))) UIModuleManager.close(name);
  }

  private async poll<T>(look: () => T | undefined, failure: () => string, seconds = this.patience): Promise<T> {
    for (let passed = 0; passed <= seconds; passed += this.frameSeconds) {
      const found = look();
      if (found) return found;
      await this.frame();
    }
    const open = openWindows().map(({ name }) => name);
    throw new Error(`${failure()} (after ${seconds} s; open: ${open.join(", ") || "no window"})`);
  }
}

/** What takes no touches itself, such as a button's label, is tapped where it lies, unless another window is in the way. */
export function tappable(node: Node): Vec2 | undefined {
  const spot = spotOf(node);
  if (spot || !node.transform || node.getComponent(Button)) return spot;
  const middle = middleOf(node);
  const touched = touchedAt(middle);
  const inView = isOnScreen(middle) && listsAround(node).every((list) => frameOf(list).contains(middle.x, middle.y));
  return inView && (!touched || windowOf(touched) === windowOf(node)) ? middle : undefined;
}

const listsAround = (node: Node): ScrollView[] =>
  lineOf(node.parent).flatMap((at) => at.getComponent(ScrollView) ?? []);
const frameOf = (list: ScrollView) => (list.view ?? list.node).transform!;

/** The frame of the list out of which the node has been scrolled. */
export function listHiding(node: Node): Node | undefined {
  const { x, y } = middleOf(node);
  return listsAround(node)
    .map(frameOf)
    .find((frame) => !frame.contains(x, y))?.node;
}

function scrollTo(node: Node): undefined {
  if (!node.transform) return;
  for (const list of listsAround(node)) {
    const { x, y } = middleOf(node);
    if (frameOf(list).contains(x, y)) continue;
    const middle = middleOf(frameOf(list).node);
    list.scrollToOffset({ x: list.scrollOffset.x + x - middle.x, y: list.scrollOffset.y + middle.y - y });
  }
}

/** A number that changes when anything below the node moves, grows or fades. */
function poseOf(root: Node): number {
  let pose = 0;
  for (const { worldMatrix, drawnOpacity } of shownIn(root)) {
    pose += worldMatrix.tx + 3 * worldMatrix.ty + 7 * worldMatrix.a + drawnOpacity;
  }
  return pose;
}
