import { versusFields } from "../../../battle/view/panels/versus.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { Button, Label, Node, ProgressBar, Sprite, viewOf } from "../../../game/kit.ts";

/** Of two twins, the second is for maps that fill the screen. */
export class CopyMainView extends viewOf("CopyMainView", {
  mapCanvas: Sprite,
  soliderCanvas: Sprite,
  mapCanvas2: Sprite,
  soliderCanvas2: Sprite,
  // For the handlers' own figures and widgets.
  playerParent: Node,
  top: Node,
  left: Node,

  ButtomUI: Node,
  buttomBg: Node,
  skillContent: Node,
  skillContent2: Node,
  giveUpBtn: Button,
  contentNormal: Node,
  NornalDes: Node,
  desLabel: Label,
  TollgateCircleFlag: Node,
  Copy5Des: Node,
  itemContent: Node,
  tipsLabel: Label,

  biaotiNode: Node,
  titleLabel: Label,
  TimeLimitProgress: ProgressBar,
  TimeLimitText: Label,
  bossHpParent: Node,
  damageParent: Node,
  heartList: Node,
  waveGroup: Node,
  waveLabel: Label,
  waveBoxParent: Node,
  guardGroup: Node,
  monsterInfo: Label,
  guardWave: Label,

  LongBattleTopNode: Node,
  ...versusFields,
  BattleBlackScreen: UIOpacity,
}) {}
