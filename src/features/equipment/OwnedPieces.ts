import { EquipPartEnum as Part } from "../../config/openEnums.ts";
import { output } from "../../engine/base/console.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { getEquipProperty } from "../../game/common/properties/propertyTexts.ts";
import {
  BaseModel,
  DataCache,
  GameEvent,
  globalParam,
  type OnError,
  type OnOk,
  ServerService,
  vemo,
} from "../../game/kit.ts";
import { Equip_Sell_SubCMD } from "../../net/commands/equipment.ts";
import { hasLeft } from "../../net/connection/RequestCallbacks.ts";
import { RequestLine } from "../../net/connection/RequestLine.ts";
import type { LongValue } from "../../net/messages/envelope.ts";
import type {
  EquipHandbookInfo,
  EquipHandbookResult,
  EquipListWrap,
  EquipPlanResult,
  EquipSellResult,
  EquipStaticPush,
} from "../../net/messages/equipment.ts";
import { EquipService } from "./EquipService.ts";
import { type EquipPiece, getEquipPower, valueOn } from "./pieces.ts";

const lookEvents: Readonly<Record<number, string>> = {
  [Part.WEAPON]: GameEvent.EquipPutOnWeaponSuccess,
  [Part.HEAD]: GameEvent.EquipPutOnHeadSuccess,
  [Part.FACE]: GameEvent.EquipPutOnFaceSuccess,
};

function without(pieces: readonly EquipPiece[], ids: readonly bigint[]): EquipPiece[] {
  const gone = new Set(ids);
  return pieces.filter(({ id = 0n }) => !gone.has(id));
}

/**
 * The part of `EquipmentModel` that knows the pieces. Each is either worn or temporary: out of the box, and waiting to be
 * put on or sold.
 */
export abstract class OwnedPieces extends BaseModel {
  curEquipPlan = 1;
  /** These two are as last received; `equipPardMap` is what is worn now. */
  equipMap: ReadonlyMap<number, EquipPlanResult> = new Map();
  equipList: readonly EquipPiece[] = [];
  equipPardMap = new Map<number, EquipPiece>();
  /** The temporary piece that is being decided on. */
  currSelectEquip: EquipPiece | null = null;
  /** The ids of all sales that are under way. */
  sellList: readonly bigint[] = [];
  /** Unlocked weapon looks, with their counterparts of the other classes. */
  weaponHandbook = new Set<number>();
  /** Gains that wait to float up as tips. */
  readonly propertyMap = new Map<number, number>();
  /** What the last swaps have changed, until the ball of light has reached its slot. */
  readonly tempPropertyMap = new Map<number, number>();

  readonly getEquipPower = getEquipPower;
  readonly getEquipProperty = getEquipProperty;

  private waiting: EquipPiece[] = [];
  private looks: ReadonlyMap<number, EquipHandbookInfo> = new Map();
  private readonly sales = new RequestLine(Equip_Sell_SubCMD.id);

  /** A temporary piece has gone, perhaps the last. */
  abstract onCheckNextOpenBox(): void;

  /** Asks for what answers would have told that don't come. */
  protected abstract catchUp(): void;

  /**
   * The best quality first; but a displaced piece takes the place of its successor. What is being sold waits for nothing any
   * more, unless the sale is refused.
   */
  get tempEquipList(): readonly EquipPiece[] {
    return without(this.waiting, this.sellList);
  }
  set tempEquipList(pieces: readonly EquipPiece[]) {
    this.waiting = [...pieces].sort((a, b) => (b.quality ?? 0) - (a.quality ?? 0));
  }

  get handbookMap(): ReadonlyMap<number, EquipHandbookInfo> {
    return this.looks;
  }
  set handbookMap(looks: ReadonlyMap<number, EquipHandbookInfo>) {
    this.looks = looks;
    const counterparts = (id: number) => DataCache.tables.TbEquipHandbook.get(id)?.unLockId ?? [];
    const ids = looks.get(Part.WEAPON)?.ids ?? [];
    this.weaponHandbook = new Set(ids.flatMap((id) => [id, ...counterparts(id).map(({ handbookId }) => handbookId)]));
  }

  get propertyTipsList(): readonly number[] {
    return globalParam().propertyTipsList;
  }

  getOwnEquipByPart(part = 0): EquipPiece | undefined {
    return this.equipPardMap.get(part);
  }
  setOwnEquipByPart(part: number, piece: EquipPiece): void {
    this.equipPardMap.set(part, piece);
    const event = lookEvents[part];
    if (event) vemo.message.dispatchEvent(event, piece.equipHandbookId);
  }

  getWeaponHandbookId(factionId?: number): number {
    return EquipHelper.getEquipConfig(this.lookOn(Part.WEAPON), factionId)?.id ?? 0;
  }
  getHeadHandbookId(): number {
    return this.lookOn(Part.HEAD);
  }
  getFaceHandbookId(): number {
    return this.lookOn(Part.FACE);
  }
  checkUnlock(part: Part, handbookId: number): boolean {
    if (part === Part.WEAPON) return this.checkWeaponUnlock(handbookId);
    return this.looks.get(part)?.ids?.includes(handbookId) ?? false;
  }
  checkWeaponUnlock(handbookId: number): boolean {
    return this.weaponHandbook.has(handbookId);
  }

  onEquipPowerCompare(a: EquipPiece | null | undefined, b?: EquipPiece | null): number {
    return getEquipPower(a) - getEquipPower(b);
  }
  /** Against nothing, everything is a gain. */
  onEquipCompare(a: EquipPiece, b: EquipPiece | null | undefined, type: number): number {
    return b ? valueOn(a, type) - valueOn(b, type) : 1;
  }
  beatsWorn(piece: EquipPiece): boolean {
    return this.onEquipPowerCompare(piece, this.getOwnEquipByPart(piece.equipPart)) > 0;
  }

  getPropertyMap(): ReadonlyMap<number, number> {
    return this.propertyMap;
  }
  getTempPropertyMap(): ReadonlyMap<number, number> {
    return this.tempPropertyMap;
  }
  changePropertyMapItem(type: number, delta: number): void {
    this.tempPropertyMap.set(type, (this.tempPropertyMap.get(type) ?? 0) + delta);
  }
  clearPropertyMap(): void {
    this.propertyMap.clear();
    this.clearTempPropertyMap();
  }
  clearTempPropertyMap(): void {
    this.tempPropertyMap.clear();
  }

  /**
   * A box that opens itself brings no busy sign, which keeps touches away; nor does a sale, for which no window waits. When no
   * answer comes, the box may have opened all the same. A refusal that comes after all is that of a second opening.
   */
  onOpenBoxReq(auto = false, count?: number, onOk?: OnOk<EquipListWrap>, onErr?: OnError): void {
    let isGivenUp = false;
    const refuse = (status: number): void => {
      if (!isGivenUp) onErr?.(status);
    };
    ServerService.watch(
      () => ServerService.reqUnique(EquipService.openBox(auto, count), onOk, refuse, !auto),
      (loss) => {
        if (loss === "error") return;
        isGivenUp = true;
        if (hasLeft(loss) || auto) this.askSoon("CatchUp", () => this.catchUp());
      },
    );
  }
  onPutOnReq(wearingId: bigint, replacedId: bigint, onOk?: () => void, onErr?: OnError): void {
    const piece = this.waiting.find(({ id }) => id === replacedId);
    const onWorn = ({ value = 0n }: LongValue): void => {
      this.onPutOnRet(value, piece);
      onOk?.();
    };
    ServerService.reqUnique(EquipService.putOn(wearingId, replacedId), onWorn, onErr);
  }
  /** Who sells again before the answer has come sells that, too, right after. */
  onSellReq(ids: readonly bigint[] = [], onOk?: () => void): void {
    const pieces = ids.filter((id) => !this.sellList.includes(id));
    if (pieces.length === 0) return;
    this.sellList = [...this.sellList, ...pieces];
    this.sales.order<EquipSellResult>(
      (onSold, onErr) => {
        const take = (result: EquipSellResult): void => {
          this.onSellRet(result, pieces);
          onSold(result);
        };
        ServerService.reqUnique(EquipService.sell(pieces), take, onErr, false);
      },
      (result) => {
        if (result) return onOk?.();
        this.endSale(pieces);
        this.catchUp();
      },
      () => this.endSale(pieces),
    );
  }
  onHandbookReq(onOk?: OnOk<EquipHandbookResult>): void {
    ServerService.reqUnique(EquipService.handbook(), onOk);
  }

  /** The box only opens while nothing waits, so what has come out is all there is. */
  onOpenBoxRet({ list = [] }: EquipListWrap): void {
    this.tempEquipList = list;
    vemo.message.dispatchEvent(GameEvent.EquipOpenSuccess);
  }

  onEquipStaticPush({ equipList = [] }: EquipStaticPush): void {
    if (equipList.length === 0) return;
    this.tempEquipList = [...this.waiting, ...equipList];
    vemo.message.dispatchEvent(GameEvent.EquipOpenSuccess);
  }

  /** `displacedId` is 0 when no piece has gone back to the temporary ones. */
  onPutOnRet(displacedId: bigint, piece: EquipPiece | undefined): void {
    if (!piece) return output.error("穿戴错误");
    const part = piece.equipPart ?? 0;
    const displaced = displacedId === 0n ? undefined : this.getOwnEquipByPart(part);
    this.setOwnEquipByPart(part, piece);
    this.waiting = this.waiting.flatMap((other) => (other.id === piece.id ? (displaced ?? []) : other));
    // The player may be looking at another piece by now.
    if ((this.currSelectEquip ?? piece).id === piece.id) this.currSelectEquip = displaced ?? null;
    this.noteGains(piece, displaced);
    if (!displaced) this.onCheckNextOpenBox();
    vemo.message.dispatchEvent(GameEvent.EquipPutOnSuccess, part);
  }

  onSellRet(result: EquipSellResult, sold: readonly bigint[]): void {
    this.waiting = without(this.waiting, sold);
    if (this.waiting.length === 0 || sold.length === 1) vemo.message.dispatchEvent(GameEvent.EquipSellSuccess, result);
    this.sellList = this.sellList.filter((id) => !sold.includes(id));
    this.onCheckNextOpenBox();
  }

  /** Nothing was sold, as far as is known. */
  private endSale(pieces: readonly bigint[]): void {
    this.sellList = this.sellList.filter((id) => !pieces.includes(id));
    vemo.message.dispatchEvent(GameEvent.EquipSellSuccess, {});
  }

  onHandbookRet({ handbookMap = new Map() }: EquipHandbookResult): void {
    this.handbookMap = handbookMap;
  }

  /** Raises what the lost answers would have raised since these pieces were worn, and those were waiting. */
  protected tellChanges(worn: ReadonlyMap<number, EquipPiece>, waiting: readonly EquipPiece[]): void {
    for (const [part, piece] of [...this.equipPardMap]) {
      if (worn.get(part)?.id === piece.id) continue;
      this.currSelectEquip = null;
      this.setOwnEquipByPart(part, piece);
      vemo.message.dispatchEvent(GameEvent.EquipPutOnSuccess, part);
    }
    const known = new Set(waiting.map(({ id }) => id));
    if (known.size === this.waiting.length && this.waiting.every(({ id }) => known.has(id))) return;
    if (this.waiting.length > 0) vemo.message.dispatchEvent(GameEvent.EquipOpenSuccess);
    else vemo.message.dispatchEvent(GameEvent.EquipSellSuccess, {});
  }

  private lookOn(part: Part): number {
    return this.getOwnEquipByPart(part)?.equipHandbookId ?? 0;
  }

  private noteGains(piece: EquipPiece, displaced: EquipPiece | undefined): void {
    const types = displaced
      ? this.propertyTipsList
      : [...(piece.propertyMap?.keys() ?? [])].filter((type) => DataCache.tables.TbBattlePower.get(type));
    for (const type of types) this.changePropertyMapItem(type, valueOn(piece, type) - valueOn(displaced, type));
  }
}

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The part. */
    [GameEvent.EquipPutOnSuccess]: number;
    [GameEvent.EquipSellSuccess]: EquipSellResult;
  }
}
