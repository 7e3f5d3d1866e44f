/*
 * The window of the battle trial: it hosts the battle's picture, offers buttons that change the
 * map, shake the camera or switch the speed, and prints the state of the current `TrialMap`.
 * Opening it fills the passive icons and the skill bar, and the bar's callback starts the battle.
 * From then on units report themselves through an event, and `welcome` dresses them and passes the
 * hero's skills on.
 */
import { BattleConst } from "../../battle/manager/BattleConst.ts";
import { battleType } from "../../battle/manager/battleKinds.ts";
import { IsHeroSolider, IsPartnerSolider } from "../../battle/rules/unitKinds.ts";
import type { BaseSolider } from "../../battle/units/BaseSolider.ts";
import { showBattleOn } from "../../battle/view/panels/battleCanvas.ts";
import { PassiveSkillItemController } from "../../battle/view/panels/PassiveSkillItem.ts";
import { BattleSkillBoxController } from "../../battle/view/skillBar/BattleSkillBox.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { BCameraMgr } from "../../battle/world/BCameraMgr.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { MapEnum, MapEvent } from "../../battle/world/mapKinds.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattleEvent, QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { EventMessage } from "../../framework/events/GameEvent.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { BattleTrialView } from "./BattleTrialView.ts";
import { TrialMap } from "./TrialMap.ts";

/** The still kind whose place the page's arena takes. The rules treat it like any other. */
export const ARENA = MapEnum.SoulTower;
/**
 * How many icons the row of passives shows.
 */
const PASSIVES = 6;

/** Shows the trial map through both cameras, with buttons for what a game would do to it. */
class BattleTrialController extends UIController<BattleTrialView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("meadowBtn", () => this.changeMap(MapEnum.HANGUP));
    this.tap("arenaBtn", () => this.changeMap(ARENA));
    this.tap("shakeBtn", () => BCameraMgr.instance.Shake());
    this.tap("speedBtn", () => {
      // The speed lives in `BattleConst`, shared with whatever else reads it, and not in this
      // window.
      BattleConst.BATTLE_SPEED = BattleConst.BATTLE_SPEED === 1 ? 2 : 1;
    });
    this.hear(EventMessage.GAME_RESIZE, () => this.hostPicture());
    this.hear(MapEvent.OnLoaded, () => this.hostPicture());
    this.hear(QZBattleEvent.OnSoliderCreate, (_event, unit: BaseSolider) => this.welcome(unit));
    // Simply the first rows of the table as samples; they aren't read from the hero.
    const passives = DataCache.tables.TbPassiveSkill.getDataList().slice(0, PASSIVES);
    this.fillChildren("passives", passives, PassiveSkillItemController, (icon, row) => icon.onSetData(row, null, true));
    this.putChild("skillHost", BattleSkillBoxController, (bar) => {
      bar.SetData(battleType.HANG_UP, BattleConst.LONGBATTLE_AUTOSKILL);
      // Started only here, after the bar has its data: the heroes that the battle creates send
      // their skill ids for the bar from `welcome`.
      BBattleMgr.instance.Init();
    });
  }

  override update(): void {
    const map = BMapMgr.instance.currentMap;
    // On a map of another class the label keeps its last text.
    if (!(map instanceof TrialMap)) return;
    const monsters = BSoliderMgr.instance.GetMonsterNum();
    const { BATTLE_SPEED } = BattleConst;
    // The x is how far the party has walked: 0 at the start, 360 after the first walk between
    // waves, and 0 again after a new start.
    this.view.stateLabel.string = `${map.state}, monsters ${monsters}, x ${Math.round(map.GetTargetPos())}, speed ${BATTLE_SPEED}`;
  }

  private changeMap(kind: MapEnum): void {
    BBattleMgr.instance.ChangeMapEnum(kind);
    // Hosted right after the change, and once more when `MapEvent.OnLoaded` tells that the
    // background is there.
    this.hostPicture();
  }

  private hostPicture(): void {
    showBattleOn({ mapSp: this.view.mapSp, soliderSp: this.view.soliderSp });
  }

  /** What a real map does for the party, and what the skill plan would tell the bar. */
  private welcome(unit: BaseSolider): void {
    // Partners get a shadow only. Units that are neither partner nor hero, such as monsters, are
    // left as they came.
    if (IsPartnerSolider(unit)) unit.setShadow(true);
    if (!IsHeroSolider(unit)) return;
    unit.setShadow(true);
    unit.setHpbar(true);
    const skillIds = unit.baseProp.activeSkills.map(({ id }) => id);
    vemo.message.dispatchEvent(BattleEvent.RefreshSKillToSkillBoxEvent, skillIds);
  }
}

export class ProxyBattleTrial extends proxyOf({
  view: BattleTrialView,
  controller: BattleTrialController,
  prefab: "uiprefab/BattleTrialView",
}) {}
