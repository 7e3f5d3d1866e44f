import { Animation } from "../../engine/animation/Animation.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { Widget } from "../../engine/widgets/Widget.ts";
import { all, at, viewOf } from "../../framework/mvc/viewOf.ts";

/** The same kind for each of the names. */
const overBattle = {
  // Only marks the fight's area. Taps go through to the battle's own windows beneath.
  LongBattleCanvas: at("Sprite@UITransform@VButton@LongBattleCanvas", Sprite),
  BattleBlackScreen: UIOpacity,
  AllNotes: Animation,
  TollgateTitleBox: Widget,
  TimeLimitProgress: ProgressBar,
  ...all(Node, "LongBattleTopNode", "GuochangMask", "GuochangRolePos", "MonGroupBg", "MonGroupTipsEffectNode"),
  ...all(Label, "GuochangText", "MonGroupText", "TimeLimitText"),
};

const playerBlock = {
  userExpBar: ProgressBar,
  featureBtn: Button,
  ...all(Node, "avatarFrame", "redDot", "goldItem", "diamondItem", "starDiamondItem"),
  ...all(Label, "userExpLabel", "userNameLabel", "userLvLabel", "fightingLabel"),
};

const leftColumn = {
  ...all(Button, "dailyMissionBtn", "arenaBtn", "gameClubBtn", "nobleBtn", "summonBtn", "shopBtn", "speedBtn"),
  ...all(Node, "missionRedNode", "RedNode_arena", "RedNode_gameClub", "RedNode_summon", "RedNode_shop"),
  ...all(Node, "RedNode_speed", "speedDefault"),
  ...all(Label, "arenaNumLabel", "speedMultipleLabel", "speedTimeLabel"),
};

const rightColumn = {
  ...all(Button, "FunctionRightExpandBtn", "FunctionRightReduceBtn"),
  ...all(
    Button,
    "BtnFunctionPreview",
    "BtnFunctionNoviceGift",
    "BtnFunctionSevenDayLogin",
    "BtnFunctionChargeGift",
    "BtnFunctionPassTollgate",
    "BtnFunctionGrownRoad",
    "BtnFunctionLimitCharge",
    "BtnFunctionWarCarGift",
    "BtnFunctionLimitGift",
    "BtnFunctionLuckyGachapon",
    "BtnFunctionCrazyPrimitive",
    "BtnFunctionChickPrivilege",
    "BtnFunctionAncientGift",
    "BtnFunctionOneRmbCharge",
    "BtnFunctionSoaringGift",
    "BtnFunctionDiscountBenefits",
    "BtnFunctionAncientTreasure",
    "BtnFunctionLimitSprint",
    "BtnFunctionLimitTimeActivity",
    "BtnFunctionWelfare",
    "BtnFunctionQiXi",
  ),
  ...all(
    Node,
    "FunctionRightReduceBtn_redDot",
    "FuncPreviewIcon_RedDot",
    "sevenDayLoginBtn_redDot",
    "BtnFunctionChargeGift_RedDot",
    "passTollgate_redDot",
    "grownRoad_redDot",
    "limitCharge_redDot",
    "warCarGift_redDot",
    "luckyGachapon_redDot",
    "crazyPrimitive_redDot",
    "chickPrivilege_redDot",
    "ancientGift_redDot",
    "oneRmbCharge_redDot",
    "soaringGift_redDot",
    "discountBenefits_redDot",
    "ancientTreasure_redDot",
    "limitSprint_redDot",
    "limitTimeActivity_redDot",
    "welfare_redDot",
    "QiXi_redDot",
  ),
  ...all(Sprite, "FuncPreviewIcon", "BtnFunctionPreviewTipBg", "noviceIcon"),
  ...all(Label, "FuncPreviewDes", "noviceLabel", "limitGiftTimeLabel", "AncientGiftTimeLabel"),
};

const skillRow = {
  hookIcon: Sprite,
  hookTimeLabel: Label,
  chatLabel1: RichText,
  ...all(Node, "bottomSkillNode", "BattleSkillBackground", "hook_redDot", "chatBtnBg", "chat_redDot"),
  ...all(Button, "onlineRewardsBtn", "optionalBtn", "chatBtn", "redPacketBtn"),
};

const bottomPanel = {
  bottomView: UIOpacity,
  missionInfoRichText: RichText,
  ...all(Node, "bottomNode", "bottomView_Node", "equipmentLayout", "equipmentLayout2", "BoxNode", "effNode"),
  ...all(Node, "mountNode", "artifact", "halidom", "soul", "magicNet", "future", "future2"),
  ...all(Node, "missionPropItem", "missionGo", "missionClaim"),
  ...all(Label, "hpNameLabel", "atkNameLabel", "defNameLabel", "speedNameLabel"),
  ...all(Label, "hpNumLabel", "atkNumLabel", "defNumLabel", "speedNumLabel"),
  ...all(Button, "switchPlanBtn", "userCombatAttributeBtn", "missionBtn"),
};

const forTesters = {
  ...all(Button, "gmBtn", "debugBtn", "battleToolBtn"),
  ...all(RichText, "fpsText", "fpsText2"),
};

export const mainFields = {
  ...overBattle,
  ...playerBlock,
  ...leftColumn,
  ...rightColumn,
  ...skillRow,
  ...bottomPanel,
  ...forTesters,
};

/** Guides point at its nodes by their paths, so the prefab's tree is part of the tables' contract. */
export class MainView extends viewOf("MainView", mainFields) {}

/** The names of the view's fields that hold such a thing. */
export type MainField<Kind> = {
  [K in keyof typeof mainFields]: MainView[K] extends Kind ? K : never;
}[keyof typeof mainFields];
