/*
 * Draws the hall from FamilyModel's store and opens the windows behind its buildings. Walker moves
 * the hero and reports his position through the model, while MemberFigures shows the other members
 * at the places the store holds. Both are made when the window is first shown, driven by update on
 * each frame and disposed of with the window. Heading and figures are drawn once on showing and
 * again whenever the model announces a change.
 */
import { output } from "../../engine/base/console.ts";
import { Rocker } from "../../framework/widgets/Rocker.ts";
import {
  Button,
  GameEvent,
  globalParam,
  Label,
  LayerType,
  models,
  Node,
  proxyOf,
  RedDef,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  UIController,
  viewOf,
} from "../../game/kit.ts";
import { ProxyFamilyDetail } from "./FamilyDetailWindow.ts";
import { ProxyFamilyShop } from "./FamilyShopWindow.ts";
import { putOwnFlag } from "./flag/FamilyFlagItem.ts";
import { MemberFigures } from "./walking/MemberFigures.ts";
import { type Ground, groundOn } from "./walking/step.ts";
import { Walker } from "./walking/Walker.ts";

const NOT_YET = 900010005;
/**
 * The server hears of the hero's position at this interval, not with each frame.
 */
const REPORT_SECONDS = 2;
const MARGIN = { top: 100, bottom: 50 };

export class FamilyView extends viewOf("FamilyView", {
  BgNode: Sprite,
  rockerParent: Rocker,
  FuntionNode: Node,
  ...{ Funtion1: Button, Funtion2: Button, Funtion3: Button, Funtion4: Button, Funtion5: Button, Funtion6: Button },
  ...{ Frame1: Sprite, Frame2: Sprite, Frame3: Sprite, Frame4: Sprite, Frame5: Sprite, Frame6: Sprite },
  ...{ Funtion1Node: Node, Funtion3Node: Node, Funtion4Node: Node, Funtion5Node: Node, Funtion6Node: Node },
  ...{ Funtion1_redDot: Node, Funtion5_redDot: Node, Funtion6_redDot: Node },
  otherNode: Node,
  hero: Node,
  jiantouNode: Node,
  FamilyName: Label,
  FamilyLevel: Label,
  flagItemNode: Node,
}) {}

const { getFamilyImagePath: pathOf } = ResHelper;
/** The two bosses' buildings bear each other's picture names. */
const pictures = [
  ["BgNode", pathOf("scene_FamilyScene")],
  ["Frame1", pathOf("family_hall")],
  ["Frame2", "uiimage/home/scene_HomeScene_ins"],
  ["Frame3", pathOf("family_melee")],
  ["Frame4", pathOf("family_store")],
  ["Frame5", pathOf("family_singleboss")],
  ["Frame6", pathOf("family_multipleboss")],
] as const;

/**
 * Nodes that the hero has to walk round, each with the radius of its circle. measureGround adds
 * the position: Funtion4Node at (200, -50) becomes an obstacle with x 200, y -50 and radius 100.
 */
const circles = [
  ["FuntionNode", 70],
  ["Funtion1Node", 160],
  ["Funtion3Node", 130],
  ["Funtion4Node", 100],
  ["Funtion5Node", 150],
  ["Funtion6Node", 150],
] as const;

/** The family's hall: a place in which the hero walks among the buildings and the members who are online. */
export class FamilyController extends UIController<FamilyView> {
  private readonly model = models.FamilyModel;
  private walker: Walker | undefined;
  private members: MemberFigures | undefined;
  private isHeroPlaced = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const [sprite, path] of pictures) this.setPicture(sprite, path);
    this.tap("Funtion1", () => ProxyFamilyDetail.Open());
    this.tap("Funtion2", () => TipsManager.toastText(NOT_YET));
    this.tap("Funtion3", () => TipsManager.toastText(NOT_YET));
    this.tap("Funtion4", () => ProxyFamilyShop.Open());
    this.tap("Funtion5", () => models.FamilyMultiBossModel.ToShowBossView());
    this.tap("Funtion6", () => models.FamilySingleBossModel.ToShowBossView());
    this.setGray("Funtion3", true);
    this.redMark("Funtion1_redDot", RedDef.Red_Family_Hall);
    this.redMark("Funtion5_redDot", RedDef.Red_Family_MultiBoss);
    this.redMark("Funtion6_redDot", RedDef.Red_Family_SingleBoss);
    this.hear(GameEvent.OnReceiveFamilyDetail, this.UpdateTop);
    this.hear(GameEvent.FamilyFlagChanged, this.UpdateTop);
    this.hear(GameEvent.FamilyMemberListUpdate, this.UpdateMemberModel);
    this.hear(GameEvent.OnFamilyMemberPositionUpdate, (_event, userId) => {
      // A position may arrive for somebody who isn't in the stored member list; he has no entry
      // from which placeOf could read, so the push is passed over.
      if (this.model.familyData.myFamilyMemberDic.has(userId)) this.members?.move(userId);
    });
    this.SetTimer("FamilyController.Move", () => this.walker?.report(), REPORT_SECONDS);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    const { view, model } = this;
    this.askUntilAnswered(() => model.C2SFamilyEnterView());
    // Kept when the window is shown again, so the hero stays where he is and the ground is
    // measured just once.
    this.walker ??= new Walker({
      hero: view.hero,
      marker: view.jiantouNode,
      rocker: view.rockerParent,
      ground: this.measureGround(),
      report: (x, y) => model.C2SFamilyMoveInView(x, y),
    });
    this.members ??= new MemberFigures(view.otherNode, {
      limit: globalParam().familyMapPlayerCountLimit,
      // Looked up at each call, so the figures follow the positions that pushes have written into
      // the store meanwhile.
      placeOf: (userId) => model.familyData.myFamilyMemberDic.get(userId),
    });
    this.UpdateTop();
    this.UpdateMemberModel();
  }

  override update(): void {
    this.walker?.update();
    this.members?.update();
  }

  override OnDispose(): void {
    super.OnDispose();
    output.log("关闭家族界面");
    this.walker?.dispose();
    this.members?.dispose();
    // Cleared so that an event or a timer tick that still comes finds nothing to move. The request
    // below is sent only while the player has a family.
    this.walker = this.members = undefined;
    this.model.C2SFamilyLeaveView();
  }

  private measureGround(): Ground {
    return {
      ...groundOn(this.node.transform!, MARGIN),
      obstacles: circles.map(([centre, radius]) => ({ x: this.view[centre].x, y: this.view[centre].y, radius })),
    };
  }

  private UpdateTop(): void {
    const family = this.model.familyData.myFamily;
    // The event also comes for other families' details, so the heading is read from the player's
    // own. Until that is known the old texts stay.
    if (!family) return;
    this.view.FamilyName.string = family.name ?? "";
    this.view.FamilyLevel.string = say("LV.%s", family.familyLevel ?? 1);
    putOwnFlag(this, this.view.flagItemNode);
  }

  private UpdateMemberModel(): void {
    const data = this.model.familyData;
    this.members?.rebuild(data.GetOnlineMemberIdList());
    // After joining at once, the hall is open before the player is known as a member.
    const own = data.myFamilyMemberDic.get(models.LoginModel.id);
    // The hero is placed once, as soon as his own entry is known. Later member lists mustn't do it
    // again: they hold the last reported position, and a hero who has walked on since then would
    // jump back to it.
    if (!own || !this.walker || this.isHeroPlaced) return;
    this.isHeroPlaced = true;
    this.walker.place(own.x, own.y);
  }
}

export class ProxyFamily extends proxyOf({
  view: FamilyView,
  controller: FamilyController,
  prefab: "uiprefab/Family/FamilyView",
  layer: LayerType.UIMiddle,
  close: "destroyRelease",
}) {}
