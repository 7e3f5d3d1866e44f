// What the tables say about a hero's looks. Nothing here touches a node.
import { DataCache } from "../../../config/DataCache.ts";
import { DressPositionEnum, GenderType } from "../../../config/openEnums.ts";
import type { Model } from "../../../config/records/units.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { GameHelper } from "../../../framework/nodes/GameHelper.ts";
import type { PlayerFigureInfo } from "../../../net/messages/players.ts";

/** Ids of what a hero is and wears. What is missing counts as 0: a preview may name a mount alone. */
export type FigureLooks = Readonly<PlayerFigureInfo>;

/** As `weaponId`: empty hands, where 0 means the weapon of his class. */
export const NO_WEAPON = -1;

export interface SkeletonLook {
  readonly path: string;
  readonly scale: number;
}

export interface PictureLook {
  readonly pos: DressPositionEnum;
  readonly assetPath: string;
  readonly scale: number;
}

const scaleOf = (row: Pick<Model, "assetScale" | "uiAssetScale">, inBattle: boolean): number =>
  inBattle ? row.assetScale : row.uiAssetScale;

function modelLook(model: Model | null | undefined, inBattle: boolean, factor = 1): SkeletonLook | undefined {
  return model ? { path: model.assetPath, scale: scaleOf(model, inBattle) * factor } : undefined;
}

/** That of the fashion, or else of the class. Only the battle makes one gender taller than the other. */
export function bodyOf(figure: FigureLooks, gender: GenderType, inBattle: boolean): SkeletonLook | undefined {
  const { TbFashion, TbFaction, TbModel } = DataCache.tables;
  const row = figure.fashionId ? TbFashion.get(figure.fashionId) : TbFaction.get(figure.factionId ?? 0);
  if (!row) return undefined;
  const model =
    "characterId" in row
      ? GameHelper.GetModelConfigByCharacterIds(row.characterId, gender)
      : TbModel.get(gender === GenderType.WOMAN ? row.modelWomanId : row.modelManId);
  return modelLook(model, inBattle, inBattle ? ResHelper.getRoleScale(row.scale, gender) : 1);
}

/** Its halves by their slots. A mount that is built on a foundation has none. */
export function mountOf(mountId: number, inBattle: boolean): (SkeletonLook & { pos: DressPositionEnum })[] {
  const { TbMount, TbModel } = DataCache.tables;
  const row = TbMount.get(mountId);
  if (!row || row.foundationId) return [];
  return row.dress.flatMap(({ modelId, pos }) => {
    const look = modelLook(TbModel.get(modelId), inBattle);
    return look ? { ...look, pos } : [];
  });
}

export function soulOf(soulId: number, inBattle: boolean): SkeletonLook | undefined {
  const row = DataCache.tables.TbSoul.get(soulId);
  return row?.sceneShow ? { path: row.sceneShow, scale: scaleOf(row, inBattle) } : undefined;
}

export function wingOf(backId: number, inBattle: boolean): SkeletonLook | undefined {
  const { TbBack, TbModel } = DataCache.tables;
  const row = TbBack.get(backId);
  return row && modelLook(TbModel.get(row.modelId), inBattle);
}

export const picturesOf = (handbookId = 0): readonly PictureLook[] =>
  (handbookId > 0 && DataCache.tables.TbEquipHandbook.get(handbookId)?.dress) || [];

export function weaponOf({ weaponId = 0, factionId = 0 }: FigureLooks, gender: GenderType): readonly PictureLook[] {
  if (weaponId === NO_WEAPON) return [];
  if (weaponId > 0) return picturesOf(weaponId);
  const row = DataCache.tables.TbFaction.get(factionId);
  if (!row?.showWeapon.length) return [];
  const assetPath = ResHelper.getRoleWeaponImgPath(row.showWeapon, gender);
  return [
    { pos: DressPositionEnum.DRESS_POSITION_7, assetPath, scale: ResHelper.getRoleScale(row.weaponScale, gender) },
  ];
}

/** Its `assetPath` names an effect. */
export const artifactOf = (artifactId: number): PictureLook | undefined =>
  DataCache.tables.TbArtifact.get(artifactId)?.dress;

/** All that a hero with these looks is drawn from. */
export function filesOf(figure: FigureLooks, gender: GenderType): string[] {
  const { mountId, soulId, backId, artifactId, headId, faceId } = figure;
  const skeletons = [
    bodyOf(figure, gender, true),
    ...(mountId ? mountOf(mountId, true) : []),
    soulId ? soulOf(soulId, true) : undefined,
    backId ? wingOf(backId, true) : undefined,
  ];
  const pictures = [...picturesOf(headId), ...picturesOf(faceId), ...(artifactId ? [] : weaponOf(figure, gender))];
  const artifact = artifactId ? artifactOf(artifactId) : undefined;
  return [
    ...skeletons.flatMap((look) => look?.path ?? []),
    ...pictures.map(({ assetPath }) => `${assetPath}/spriteFrame`),
    ...(artifact ? [`effect/${artifact.assetPath}`] : []),
  ];
}
