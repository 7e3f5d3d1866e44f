/*
 * Lets the player wear or sell a new piece, shown beside the one worn in the same part.
 * `onSetEquipmentInfo` sets the pieces and the change of power on which buttons and questions
 * depend, and runs again after a swap with the displaced piece. Wearing waits for the answer
 * before the window goes on, while selling closes it at once. The selected piece is kept both here
 * and in the model's `currSelectEquip`, and the two must agree.
 */
import { output } from "../../engine/base/console.ts";
import {
  Button,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  Node,
  proxyOf,
  ServerService,
  Toggle,
  UIController,
  UITweenType,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import { askFirst } from "./askFirst.ts";
import { EquipmentObtainItemController } from "./EquipmentObtainItem.ts";
import type { EquipPiece } from "./pieces.ts";

const SELL_THE_STRONGER = 900000400;
const WEAR_THE_WEAKER = 900000401;

export class EquipmentObtainView extends viewOf("EquipmentObtainView", {
  blockBg: Node,
  currEquipmentItem: Node,
  newEquipmentItem: Node,
  autoSell: Node,
  autoSellToggle: Toggle,
  sellBtn: Button,
  equipBtn: Button,
}) {}

/** Wear it or sell it: a new piece beside the worn one. After a swap, the displaced piece is the one to decide on. */
export class EquipmentObtainController extends UIController<EquipmentObtainView> {
  static readonly LOCAL_STORE_AUTO_SELL_KEY = "change_auto_sell_key";

  currEquip: EquipPiece | undefined;
  ownEquip: EquipPiece | undefined;
  /** What wearing the new piece adds to the power. */
  fightNum = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const key = EquipmentObtainController.LOCAL_STORE_AUTO_SELL_KEY;
    const sell = this.ifOpen(() => this.sell());
    const putOn = this.ifOpen(() => this.putOn());
    this.tapAtRest("blockBg", () => this.finish());
    // `fightNum` is read at the tap, so after a swap it belongs to the displaced piece. A change
    // of exactly 0 meets neither this condition nor the one for wearing.
    this.tapAtRest("sellBtn", () => askFirst(this.fightNum > 0, SELL_THE_STRONGER, sell));
    this.tapAtRest("equipBtn", () => askFirst(this.fightNum < 0, WEAR_THE_WEAKER, putOn));
    // Set before the listener is added, so restoring the saved choice isn't taken for a change by
    // the player.
    this.view.autoSellToggle.isChecked = vemo.storage.getBool(key);
    this.whenToggled("autoSellToggle", (on) => vemo.storage.setBool(key, on));
    this.hear(GameEvent.EquipPutOnSuccess, () => {
      const candidate = models.EquipmentModel.currSelectEquip;
      if (candidate) this.onSetEquipmentInfo(candidate);
    });
    this.hear(GameEvent.EquipSellSuccess, () => {
      // A sale of other pieces leaves the window open as long as the shown one still waits.
      const isWaiting = models.EquipmentModel.tempEquipList.some(({ id }) => id === this.currEquip?.id);
      if (!isWaiting) this.Close();
    });
  }

  onSetEquipmentInfo(piece: EquipPiece | undefined): void {
    if (!piece) {
      output.error("设置装备信息报错", piece);
      return this.Close();
    }
    const model = models.EquipmentModel;
    const { currEquipmentItem, autoSell, sellBtn } = this.view;
    const worn = model.getOwnEquipByPart(piece.equipPart);
    model.currSelectEquip = this.currEquip = piece;
    this.ownEquip = worn;
    this.fightNum = model.onEquipPowerCompare(piece, worn);
    // With an empty slot there is nothing to compare, so the worn side and the sell button are
    // hidden and the piece can just be put on.
    currEquipmentItem.active = sellBtn.node.active = worn !== undefined;
    autoSell.active = worn !== undefined && FunctionManager.instance.IsOpen(FunctionOpenEnum.AUTO_SALE);
    if (worn) this.nested("currEquipmentItem", EquipmentObtainItemController).onSetEquipmentInfo(worn);
    this.nested("newEquipmentItem", EquipmentObtainItemController).onSetEquipmentInfo(piece, worn, true, this.fightNum);
  }

  /** Doesn't wait for the answer: a piece whose sale fails is still on the box. */
  private sell(): void {
    const model = models.EquipmentModel;
    const id = model.currSelectEquip?.id;
    if (id) model.onSellReq([id], () => vemo.audio.playOneShoot("audio/sound/sound_gold"));
    this.finish();
  }

  private putOn(): void {
    // 0 stands for an empty slot, both in the request and in `onWorn`. It is taken now, because a
    // swap changes `ownEquip` before `onWorn` runs.
    const wearingId = this.ownEquip?.id ?? 0n;
    const { LoginModel, EquipmentModel } = models;
    const { fightPower } = LoginModel;
    // Fractions are cut off: 0.6 and -0.6 both become 0 and announce no change.
    const gain = Math.trunc(this.fightNum);
    // Without a gain no change follows that would show it.
    if (gain !== 0) LoginModel.setTempFight(fightPower, gain);
    const takeBack = (): void => LoginModel.dropTempFight(fightPower);
    const onWorn = (): void => {
      vemo.audio.playOneShoot("audio/sound/sound_reward");
      // An empty slot leaves no piece to decide on, so the window closes. After a swap it stays,
      // unless automatic selling is on. The comparison of ids makes sure that the displaced piece
      // is already the selected one, so that `sell` can't take another.
      if (wearingId === 0n) this.finish();
      else if (this.view.autoSell.active && this.view.autoSellToggle.isChecked && this.currEquip?.id === wearingId)
        this.sell();
    };
    ServerService.watch(
      () => EquipmentModel.onPutOnReq(wearingId, this.currEquip?.id ?? 0n, this.ifOpen(onWorn)),
      takeBack,
    );
  }

  /** Then the main screen shows what a swap has brought to its slot. */
  private finish(): void {
    // Carries the part, so the listener knows which slot is meant.
    vemo.message.dispatchEvent(GameEvent.EquipmentObtainClose, this.currEquip?.equipPart);
    this.Close();
  }
}

export class ProxyEquipmentObtain extends proxyOf({
  view: EquipmentObtainView,
  controller: EquipmentObtainController,
  prefab: "uiprefab/equipmentobtain/EquipmentObtainView",
  tween: UITweenType.animation,
  isOutcome: true,
}) {
  /**
   * Opens the window together with its piece, since nothing is filled in before
   * `onSetEquipmentInfo` runs.
   */
  static Show(piece: EquipPiece): void {
    ProxyEquipmentObtain.Open((window) => window.onSetEquipmentInfo(piece));
  }
}
