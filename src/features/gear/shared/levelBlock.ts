// The pieces of which the level pages are made: the properties now and next, the bar, and what the two buttons spend.
import type { ItemData } from "../../../config/records/beans.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { CurrencyItemController } from "../../../game/common/CurrencyItem.ts";
import {
  Color,
  Label,
  Node,
  PlayerHelper,
  type ProgressBar,
  Sprite,
  texts,
  type UIController,
} from "../../../game/kit.ts";
import { MAX_LEVEL, type Property, percent, propertyName } from "./wording.ts";

/** The piece's picture, with the bonus that it gives now and the one that comes next. */
export const profileFields = {
  frameSprite: Sprite,
  iconSprite: Sprite,
  currTagLabel: Label,
  currDesLabel: Label,
  nextTagLabel: Label,
  nextDesLabel: Label,
  arrow: Node,
} as const;

export const levelHeadFields = {
  Content1: Node,
  currLvLabel: Label,
  nextLvLabel: Label,
  Content2: Node,
  lastCurrLvLabel: Label,
} as const;

export const levelFields = {
  ...levelHeadFields,
  attr1NameLabel: Label,
  attr2NameLabel: Label,
  attr3NameLabel: Label,
  currAttr1Label: Label,
  currAttr2Label: Label,
  currAttr3Label: Label,
  nextAttr1Label: Label,
  nextAttr2Label: Label,
  nextAttr3Label: Label,
  lastAttr1NameLabel: Label,
  lastAttr2NameLabel: Label,
  lastAttr3NameLabel: Label,
} as const;

export const LINES = [1, 2, 3] as const;

/** One property: its name, its value now and at the next level, and the line that stands for all three at the top level. */
export type LevelLine<T = Label> = readonly [name: T, current: T, next: T, last: T];

type LineField<N extends number> =
  `attr${N}NameLabel` | `currAttr${N}Label` | `nextAttr${N}Label` | `lastAttr${N}NameLabel`;

export const levelLines = <T>(view: Readonly<Record<LineField<1 | 2 | 3>, T>>): LevelLine<T>[] =>
  LINES.map((n) => [
    view[`attr${n}NameLabel`],
    view[`currAttr${n}Label`],
    view[`nextAttr${n}Label`],
    view[`lastAttr${n}NameLabel`],
  ]);

export interface Level {
  readonly title: string;
  readonly properties: readonly Property[];
}

interface Levels {
  readonly current: Level;
  /** There is none at the top level. */
  readonly next: Level | undefined;
  /** At the top level the comparison stays, and says so in its right half. */
  readonly keepsComparison?: boolean;
}

export function showLevels(
  view: BoundFields<typeof levelHeadFields>,
  lines: readonly LevelLine[],
  { current, next, keepsComparison = false }: Levels,
): void {
  view.Content1.active = next !== undefined || keepsComparison;
  view.Content2.active = !view.Content1.active;
  view.currLvLabel.string = view.lastCurrLvLabel.string = current.title;
  view.nextLvLabel.string = next?.title ?? texts.get(MAX_LEVEL);
  for (const [index, [name, now, then, last]] of lines.entries()) {
    const property = current.properties[index];
    name.string = property ? `${propertyName(property.t)}:` : "";
    now.string = percent(property?.v ?? 0);
    then.string = next ? percent(next.properties[index]?.v ?? 0) : texts.get(MAX_LEVEL);
    last.string = `${name.string}    ${now.string}`;
  }
}

/** What has been paid of a level. Without a need it is the top level. */
export function showProgress(
  [bar, label]: readonly [ProgressBar, Label],
  { paid, need, topText = MAX_LEVEL }: { paid: number; need: number | undefined; topText?: number },
): void {
  bar.progress = need ? Math.min(1, Math.max(0, paid / need)) : 1;
  label.string = need ? [paid, need].map(PlayerHelper.getNumFormat).join("/") : texts.get(topText);
}

export type Cost = Pick<ItemData, "itemId" | "itemCount">;

/** What finishes the level, as far as the backpack goes. */
export const oneKeyCount = ({ itemId, itemCount }: Cost, paid: number): number =>
  Math.min(PlayerHelper.countOf(itemId), Number(itemCount) - paid);

const AFFORDABLE = Color.hex("#329D6F");
const LACKING = new Color(255, 0, 0);

/** The costs on the single and the one-key button. Without any item both are red, and the second asks for one. */
export function showCosts([single, oneKey]: readonly [Label, Label], count: number, lacking = LACKING): void {
  single.color = oneKey.color = count > 0 ? AFFORDABLE : lacking;
  oneKey.string = PlayerHelper.getNumFormat(Math.max(1, count));
}

/** The stock of what a page spends. A tap explains the item; it is the buttons that lead to its sources. */
export function showStock<V extends BaseView>(page: UIController<V>, cell: Node, itemId: number): void {
  page.nested(cell, CurrencyItemController).setItemID(itemId, true, true);
}

/** Whether there is an item to spend; if not, the player is led to its sources or told so. */
export const hasOne = (itemId: number): boolean => PlayerHelper.checkEnough(itemId, 1, true, true);
