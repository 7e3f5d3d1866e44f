// The cells of the research tree: a node, and the line from one of its prerequisites.
import type { HomeInstitute } from "../../config/records/home.ts";
import {
  Button,
  GameEvent,
  isDotLit,
  Label,
  models,
  Node,
  RedDef,
  ResHelper,
  Sprite,
  UIController,
  viewOf,
} from "../../game/kit.ts";

/**
 * `rise` lifts a line above its node's position, `upright` is the fixed length within a column,
 * and `shorter` is taken off the distance between two columns.
 */
const LINE = { rise: 20, upright: 134, shorter: 20 };

/** Column 3 is the middle. */
const placeOf = ({ count }: HomeInstitute) => ({ x: 100 * (count.x - 3), y: -200 * (count.y - 1) - 100 });

/**
 * The dot also tells whether the function is open, which `canStart` does not check. While a
 * research runs, no node is red.
 */
export const isRed = (node: HomeInstitute): boolean =>
  isDotLit(RedDef.Home_Institute_Item) && models.InstituteModel.canStart(node);

/**
 * Spread into the cell's view and the window's view alike, so that `showMedal` can fill either.
 */
export const medalFields = { progressSprite: Sprite, iconSprite: Sprite, levelLabel: Label };
type Medal = Pick<InstituteItem, keyof typeof medalFields>;

/** A node's picture within the ring of its progress, in the tree and on the panel. */
export function showMedal(owner: Pick<UIController, "setPicture">, medal: Medal, node: HomeInstitute): void {
  const level = models.InstituteModel.levelOf(node.id);
  owner.setPicture(medal.iconSprite, ResHelper.getHomeatlasInstituteIconPath(node.icon));
  medal.levelLabel.string = `${level}/${node.levelLimit}`;
  // Level 3 of 10 reads "3/10" and fills 0.3 of the ring.
  medal.progressSprite.fillRange = level / node.levelLimit;
}

export class InstituteItem extends viewOf("InstituteItem", {
  content: Node,
  ...medalFields,
  clickBtn: Button,
  max: Node,
  select: Node,
  RedNode: Node,
}) {}

export class InstituteItemController extends UIController<InstituteItem> {
  static override readonly View = InstituteItem;

  initData(node: HomeInstitute): void {
    const { view } = this;
    const model = models.InstituteModel;
    // A new selection changes only the frame and the dot; an update of the model can change
    // everything, so `draw` ends with `mark`.
    const mark = (): void => {
      view.select.active = model.selectItemId === node.id;
      view.RedNode.active = isRed(node);
    };
    const draw = (): void => {
      showMedal(this, view, node);
      this.setGray("content", !model.checkUnlock(node));
      view.max.active = model.levelOf(node.id) >= node.levelLimit;
      mark();
    };
    const { x, y } = placeOf(node);
    this.node.setPosition(x, y);
    this.tap("clickBtn", () => {
      // The setter sends the change event, by which this cell gains its frame and the one selected
      // before loses its own.
      model.selectItemId = node.id;
    });
    this.hear(GameEvent.HomeInstituteChangeSelect, mark);
    this.hear(GameEvent.HomeInstituteUpdate, draw);
    // The events tell only of later changes, so the first picture is drawn here.
    draw();
  }
}

export class InstituteLineItem extends viewOf("InstituteLineItem", {
  dark: Node,
  darkH: Node,
  darkV: Node,
  light: Node,
  lightH: Node,
  lightV: Node,
}) {}

export class InstituteLineItemController extends UIController<InstituteLineItem> {
  static override readonly View = InstituteLineItem;

  initData(node: HomeInstitute, prerequisite: HomeInstitute): void {
    const { darkH, darkV, lightH, lightV, light } = this.view;
    const [start, end] = [placeOf(node), placeOf(prerequisite)];
    const isUpright = start.x === end.x;
    // From column 1 to column 3 the distance is 200, so the line is 180 long. The upright parts
    // take their length from `width` too.
    const width = isUpright ? LINE.upright : Math.abs(start.x - end.x) - LINE.shorter;
    darkV.active = lightV.active = isUpright;
    darkH.active = lightH.active = !isUpright;
    for (const part of isUpright ? [darkV, lightV] : [darkH, lightH]) part.transform!.width = width;
    this.node.setPosition(start.x, start.y + LINE.rise);
    // Unmirrored, a line runs to the right; a prerequisite in a column further left turns it
    // round.
    this.node.setScale(start.x > end.x ? -1 : 1, 1);
    // It takes all of the node's prerequisites to light any of its lines.
    const draw = (): void => {
      light.active = models.InstituteModel.checkUnlock(node);
    };
    this.hear(GameEvent.HomeInstituteUpdate, draw);
    draw();
  }
}
