/*
 * Holds what the server tells about one kind of ridden gear and sends the requests for it. A
 * subclass supplies the requests through `service`. Answers with data enter by infoRet, smithRet
 * and seniorRet, which store them and then check the red dots again. Riding differs: its answer is
 * a mere truth value, so the id is taken from the request and given to rideChanged. Until the
 * information has come, `info` is undefined and the ridden id reads as 0.
 */
import { GameEvent, type OnError, type OnOk, ServerService, vemo, whenTrue } from "../../../game/kit.ts";
import type { RequestRecord } from "../../../net/connection/ServerService.ts";
import type { BoolValue, IntValue } from "../../../net/messages/envelope.ts";
import { SkillLendingModel } from "./SkillLendingModel.ts";

export interface SeniorInfo {
  id?: number;
  quality?: number;
  star?: number;
}

interface RiddenInfo<Upgrade> {
  curId?: number;
  upgradeInfo?: Upgrade;
  curIdUseSkill?: number;
}

interface RiddenService<Info, Upgrade> {
  info(): RequestRecord<Info>;
  ride(id: IntValue): RequestRecord<BoolValue>;
  cancelRide(id: IntValue): RequestRecord<BoolValue>;
  smith(): RequestRecord<Upgrade>;
  smithOneKey(): RequestRecord<Upgrade>;
  seniorUnlock(id: IntValue): RequestRecord<SeniorInfo>;
  seniorUpgrade(id: IntValue): RequestRecord<SeniorInfo>;
}

/** What mounts and the magic net have in common: one piece is ridden, one level is smithed, and senior pieces have stars. */
export abstract class RiddenGearModel<Info extends RiddenInfo<Upgrade>, Upgrade> extends SkillLendingModel {
  /** Missing until the server has sent it. */
  info: Info | undefined;

  protected abstract get service(): RiddenService<Info, Upgrade>;
  /** The owned senior pieces by their ids. */
  abstract get seniors(): Map<number, SeniorInfo> | undefined;
  protected abstract readonly redKeys: readonly string[];
  /**
   * Called with one of the redKeys at a time, whenever something that may change a dot has
   * happened.
   */
  abstract checkRed(key: string): void;
  /**
   * Receives the new ridden id, or 0 when the piece has been left.
   */
  protected abstract rideChanged(id: number): void;
  /**
   * Called by reload, and only if the ridden id has turned out different.
   */
  protected abstract announceRide(): void;

  get currId(): number {
    return this.info?.curId ?? 0;
  }

  /**
   * The skill in use is a field of the information itself, so that object serves as the choice.
   */
  protected get skillChoice(): Info | undefined {
    return this.info;
  }

  override AddMessageListener(): void {
    super.AddMessageListener();
    // A dot can depend on what is held and on which features are open, so either event has every
    // key checked.
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkAllRed);
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, this.checkAllRed);
  }

  infoReq(onOk?: OnOk<Info>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.info(), onOk, onErr);
  }

  rideReq(id: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    // The answer doesn't repeat the id, so it is kept here for the moment when the server agrees.
    const onAnswer = whenTrue(() => this.rideChanged(id), onOk);
    ServerService.reqUnique(this.service.ride({ value: id }), onAnswer, onErr);
  }

  cancelRideReq(id: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    // The id tells the server what to leave. Locally the result is 0, the same value that currId
    // gives for no ride.
    const onAnswer = whenTrue(() => this.rideChanged(0), onOk);
    ServerService.reqUnique(this.service.cancelRide({ value: id }), onAnswer, onErr);
  }

  smithReq(onOk?: OnOk<Upgrade>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.smith(), onOk, onErr);
  }

  smithOneKeyReq(onOk?: OnOk<Upgrade>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.smithOneKey(), onOk, onErr);
  }

  seniorUnlockReq(id: number, onOk?: OnOk<SeniorInfo>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.seniorUnlock({ value: id }), onOk, onErr);
  }

  seniorUpgradeReq(id: number, onOk?: OnOk<SeniorInfo>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.seniorUpgrade({ value: id }), onOk, onErr);
  }

  protected reload(): void {
    // Taken before the request, because infoRet replaces the whole information and the old id
    // would be lost.
    const before = this.currId;
    const onOk = (): void => {
      // Relies on infoRet having stored the new information before this runs. The skill event
      // below goes out in any case, as the skill in use isn't compared.
      if (this.currId !== before) this.announceRide();
      vemo.message.dispatchEvent(this.skillCommands.event);
    };
    this.infoReq(onOk);
  }

  infoRet(info: Info | undefined): void {
    this.info = info;
    this.checkAllRed();
  }

  /** Of the single and the one-key request alike. */
  smithRet(upgrade: Upgrade): void {
    // The upgrade is replaced whole. Before the information has come there is nothing to hold it,
    // and it is dropped.
    if (this.info) this.info.upgradeInfo = upgrade;
    this.checkAllRed();
  }

  /** Of an unlocking and of a star alike. */
  seniorRet(entry: SeniorInfo): void {
    // An entry without an id, or with id 0, isn't stored. For a piece already owned, the new entry
    // takes the place of the old one.
    if (entry.id) this.seniors?.set(entry.id, entry);
    this.checkAllRed();
  }

  protected checkAllRed(): void {
    for (const key of this.redKeys) this.checkRed(key);
  }
}
