// The banner on which the hero meets his opponent before a fight, for every window that has one.
import { DataCache } from "../../../config/DataCache.ts";
import { AnimEnum, type GenderType } from "../../../config/openEnums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";
import type { BoundFields } from "../../../framework/mvc/viewOf.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import type { FigureLooks } from "../figure/looks.ts";
import { putHero } from "../figure/putHero.ts";
import { putModel } from "../putModel.ts";

export const bannerFields = { VSBackground: Node, VsFlag: Node, VS_A_Solider: Sprite, VS_B_Solider: Sprite } as const;

/** One banner for ordinary maps, and one for those that fill the screen. */
export const versusFields = {
  ...bannerFields,
  VSBackgroun_Full: Node,
  VsFlag_Full: Node,
  VS_A_Solider_Full: Sprite,
  VS_B_Solider_Full: Sprite,
} as const;

type Owner = Pick<UIController, "belongings" | "putEffect" | "putSkeleton"> & {
  readonly view: BoundFields<typeof bannerFields> | BoundFields<typeof versusFields>;
};

/** A boss, or the other player. */
export type Opponent =
  { readonly modelId: number } | { readonly other: FigureLooks | undefined; readonly gender?: GenderType };

const bannerOf = ({ view }: Owner, isFull: boolean) =>
  isFull && "VSBackgroun_Full" in view
    ? {
        banner: view.VSBackgroun_Full,
        flag: view.VsFlag_Full,
        own: view.VS_A_Solider_Full,
        other: view.VS_B_Solider_Full,
      }
    : { banner: view.VSBackground, flag: view.VsFlag, own: view.VS_A_Solider, other: view.VS_B_Solider };

/** Calls back when the player's own figure stands. */
export function showVersus(owner: Owner, opponent: Opponent, onReady = (): void => {}): void {
  const isFull = BMapMgr.instance.IsFullMap();
  const { banner, flag, own, other } = bannerOf(owner, isFull);
  bannerOf(owner, !isFull).banner.active = false;
  banner.active = true;
  vemo.audio.playOneShoot("audio/sound/sound_admission");
  owner.putEffect(flag, "effect/fight_start", { loop: false });
  putHero(owner, own.node, AppearanceHelper.getPlayerFigureInfo(), { onReady });
  // All figures are drawn looking right.
  other.node.setScale(-1, 1);
  if ("other" in opponent) putHero(owner, other.node, opponent.other, { gender: opponent.gender });
  else showBoss(owner, other, opponent.modelId);
}

/** How long both figures are shown, and when the banner goes even if they are late. */
const INTRO_SECONDS = 1.2;
/** Then the fight begins without them. */
const LONGEST_INTRO = 10;
const BANNER = { name: "MainConVSUIDelayCloseCd", seconds: 2 };

/** The banner before a fight. A newer intro or the window's closing ends it, and `onOver` is then never called. */
export function playVersusIntro(
  owner: Owner & Pick<UIController, "scheduleOnce" | "unschedule">,
  opponent: Opponent,
  hideBanner: () => void,
  onOver: () => void,
): void {
  const end = (): void => {
    owner.belongings.replace("intro");
    onOver();
  };
  owner.belongings.replace("intro", () => {
    VTimer.instance.SetCd(BANNER.name, BANNER.seconds, undefined, hideBanner);
    owner.scheduleOnce(end, LONGEST_INTRO);
    showVersus(owner, opponent, () => owner.scheduleOnce(end, INTRO_SECONDS));
    return () => {
      VTimer.instance.CancelCd(BANNER.name);
      owner.unschedule(end);
      hideVersus(owner);
    };
  });
}

/** For a window that stays: the figures go back to their pools. */
function hideVersus(owner: Owner): void {
  owner.belongings.replace("boss frames");
  for (const isFull of [false, true]) {
    const { banner, flag, own, other } = bannerOf(owner, isFull);
    if (!banner.active) continue;
    banner.active = false;
    owner.putEffect(flag, null);
    owner.putSkeleton(other.node, null);
    for (const { node } of [own, other]) putHero(owner, node, null);
  }
}

function showBoss(owner: Owner, place: Sprite, modelId: number): void {
  const model = DataCache.tables.TbModel.get(modelId);
  if (!model) return Logger.logBattleError2(modelId, "model表没有对应的id");
  const { animType, assetPath, uiAssetScale: scale } = model;
  if (animType === AnimEnum.SPINE) owner.putSkeleton(place.node, assetPath, { clip: SoliderAnimType.Idle, scale });
  else putModel(owner, place, modelId);
}
