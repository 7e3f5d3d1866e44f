import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { HangUpState } from "../../manager/battleKinds.ts";
import { ProxyBattleVs } from "../../view/panels/BattleVsWindow.ts";
import { BaseMap } from "../../world/BaseMap.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import type { IdleMap } from "../../world/mapClasses.ts";
import { MapEnum, MapEvent } from "../../world/mapKinds.ts";
import { HangUpMapFSM } from "./HangUpMapFSM.ts";
import { HUData } from "./HUData.ts";
import { followHeroChanges } from "./heroChanges.ts";
import { PartyWalks } from "./PartyWalks.ts";
import { idleField } from "./party.ts";
import { ProxyTollgateInfo } from "./TollgateInfoWindow.ts";

/** The idle battle, which runs behind the main screen whenever no other fight is shown. */
export class HangUpMap extends BaseMap implements IdleMap {
  readonly HUFSM: HangUpMapFSM = new HangUpMapFSM(this);
  readonly walks = new PartyWalks();
  /** Each stay has its own. Between two stays it is a blank one that hears nothing. */
  HUData = this.blankProgress();

  private onParty = (): void => {};
  readonly firstParty = new Promise<void>((resolve) => {
    this.onParty = resolve;
  });

  constructor() {
    super(MapEnum.HANGUP);
  }

  /** Without idle progress there is no tollgate to fight in, and the field stays empty. */
  override Init(): void {
    super.Init();
    followHeroChanges(this.events, idleField(this.HUData));
    // The world answers with `StartBattle`: at the entry, and again at every reset of the positions.
    this.events.on(MapEvent.MoveMapSprLoadFinish, () => vemo.message.dispatchEvent(MapEvent.OnLoaded, this.type));
    this.HUData.Init();
    if (!this.HUData.tollgate) return;
    this.InitTollgateUI();
    this.UpdateCameraInfo(this.HUData.GetMapId());
  }

  override Update(dt: number): void {
    this.HUFSM.Update(dt);
  }

  override Dispose(): void {
    this.events.clear();
    this.EndBattle();
    this.HUData.Dispose();
    this.HUData = this.blankProgress();
    const background = BMapMgr.instance.MoveMapHelper;
    background.dropWaitingPicture();
    background.SetActive(false);
    ProxyBattleVs.Close();
    ProxyTollgateInfo.Close();
    super.Dispose();
  }

  override GetTargetPos(): number {
    return this.HUData.targetPos;
  }

  InitTollgateUI(): void {
    ProxyTollgateInfo.Open((overlay) => {
      overlay.follow(this);
      this.ResetTollgateLimitTime();
    });
  }

  StartBattle(): void {
    if (!this.HUData.tollgate) return;
    this.HUFSM.ExcuteTransition(HangUpState.CreateRole);
    vemo.message.dispatchEvent(BattleEvent.HU_BattleStarted);
    // The skill bar has just drawn all skills as ready.
    BSoliderMgr.instance.HeroSolider?.RefreshSkillMap(true);
  }

  /** Hero and partners have taken the field; their bodies may still be on their way. */
  partyStands(): void {
    const { ATeamSoliderHeroDic, ATeamSoliderPartnerDic } = BSoliderMgr.instance;
    const party = [...ATeamSoliderHeroDic.elements, ...ATeamSoliderPartnerDic.elements];
    let unseen = party.length;
    for (const unit of party) unit.whenSeen(() => --unseen === 0 && this.onParty());
  }

  /** The next stay begins at the first wave, and not in the loop. */
  EndBattle(): void {
    this.HUFSM.Dispose();
    this.walks.Dispose();
    this.HUData.End();
    BSoliderMgr.instance.RemoveAll();
  }

  ToBoss(): void {
    this.HUFSM.ExcuteTransition(HangUpState.ForceToBoss);
  }

  /** Only the boss has a time limit. */
  ResetTollgateLimitTime(): void {
    const { IsBoss, tollgate } = this.HUData;
    if (IsBoss) this.TryStartTimeLimitCooldown(true, tollgate?.bosstime);
    else vemo.message.dispatchEvent(BattleEvent.BattleTimeLimitCancel);
  }

  IsSuccess(): boolean {
    return BSoliderMgr.instance.isWaveOver;
  }

  IsFail(): boolean {
    const hero = BSoliderMgr.instance.HeroSolider;
    return this._TimeLimitTimeOver || !hero?.isAlive || hero.hp <= 0;
  }

  protected override OnTimeUpdate(remaining: number, total: number): void {
    vemo.message.dispatchEvent(BattleEvent.Long_BattleTimeLimitUpdate, [remaining, total]);
  }

  protected override OnTimeout(): void {
    vemo.log.logBattle("战斗超时");
  }

  private blankProgress(): HUData {
    return new HUData((granted) => this.HUFSM.ExcuteTransition(granted ? HangUpState.Success : HangUpState.Fail));
  }
}
