/*
 * Names the nodes and components that the older copy screen takes from its prefab. The controller
 * and its handlers share them, so a change of name or type here reaches both. Entries bound as
 * components, such as BattleBlackScreen, are shown or hidden through their node.
 */
import { bannerFields } from "../../../battle/view/panels/versus.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { Button, Label, Node, ProgressBar, RichText, Sprite, viewOf } from "../../../game/kit.ts";

export class CopyBattleView extends viewOf("CopyBattleView", {
  bgSprite: Sprite,
  LongBattleCanvas: Sprite,
  BattleBlackScreen: UIOpacity,
  // They decide by hand, where the prefab shows them.
  winButton: Button,
  failButton: Button,
  waveEndButton: Button,

  top: Node,
  biaotiNode: Node,
  titleLabel: Label,
  heartItem: Node,
  TimeLimitProgress: ProgressBar,
  TimeLimitText: RichText,
  Layout: Node,
  waveLabel: Label,
  heartList: Node,
  WaveNode: Node,
  bossHpParent: Node,
  damageParent: Node,
  left: Node,

  bottom: Node,
  desLabel: Label,
  skipButton: Button,
  bottomTimeLabel: Label,
  skillContent: Node,
  showSkillBtn: Button,

  ...bannerFields,
  preBattle321: Node,
}) {}
