// What the senior page and the preview both tell of a piece: its name, its passive, and what owning it brings.
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { DataCache, Label, Node, ResHelper, Sprite, texts, type UIController } from "../../../game/kit.ts";
import type { Piece, StarRules } from "./StarRules.ts";
import { percent, propertyName } from "./wording.ts";

export const detailsFields = {
  nameLabel: Label,
  skillFrameSprite: Sprite,
  skillIconSprite: Sprite,
  skillNameLabel: Label,
  skillDesLabel: Label,
  attrNameLabel: Label,
  currAttrLabel: Label,
  nextAttrLabel: Label,
  arrow: Node,
} as const;

export type DetailsView = BaseView & BoundFields<typeof detailsFields>;

export interface PieceKind<Row extends Piece> {
  stars(): StarRules<Row>;
  rowOf(id: number): Row | undefined;
  passiveOf(row: Row): number | undefined;
  /** Of the possession's percentages. */
  readonly decimals: number;
  /** Below this star an owned piece shows no possession yet. */
  readonly firstStar: number;
}

/** Which values show the star that the player has. The others show the piece as one who doesn't own it sees it. */
export interface ShownStar {
  readonly skill: boolean;
  readonly possession: boolean;
}

export function showDetails<Row extends Piece>(
  page: Pick<UIController, "setPicture"> & { readonly view: DetailsView },
  kind: PieceKind<Row>,
  row: Row,
  ownStar: ShownStar = { skill: true, possession: true },
): void {
  const { view } = page;
  const stars = kind.stars();
  const star = stars.starOf(row.id);
  view.nameLabel.string = texts.get(row.nameId);

  const skill = DataCache.tables.TbPassiveSkill.get(kind.passiveOf(row) ?? 0);
  view.skillNameLabel.string = skill ? texts.get(skill.nameId) : "";
  view.skillDesLabel.string = skill ? texts.getPassiveSkillDesc(skill.id, ownStar.skill ? star : 0) : "";
  page.setPicture(view.skillFrameSprite, skill && ResHelper.getSkillBorderPath(skill.quality));
  page.setPicture(view.skillIconSprite, skill && ResHelper.getItemPath(skill.icon));

  const [held] = row.holdProperties;
  const valueAt = (STAR: number): number => (held ? EvalMathHelper.expressionCalc(held.formula, { STAR }) : 0);
  const yields = ownStar.possession && stars.isOwned(row.id) && star >= kind.firstStar;
  view.attrNameLabel.string = held ? `${propertyName(held.type)}:` : "";
  view.currAttrLabel.string = percent(yields ? valueAt(star) : 0, kind.decimals);
  view.nextAttrLabel.string = percent(valueAt(yields ? star + 1 : 1), kind.decimals);
  view.arrow.active = view.nextAttrLabel.node.active = !yields || !stars.isAtTop(row.id);
}
