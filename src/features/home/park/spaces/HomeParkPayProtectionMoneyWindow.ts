/*
 * Puts two yes-or-no choices to the player and hands both to a callback in one go when the sure
 * button is tapped. The details of the car park's owner come from `HomeParkModel.otherBriefInfo`,
 * which is read once, during registration, so it has to be filled before the window opens. The
 * opener supplies the callback through `setCallBack`.
 */
import { StringUtil } from "../../../../framework/text/StringUtil.ts";
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import { Button, Label, models, Node, proxyOf, UIController, VToggle, viewOf } from "../../../../game/kit.ts";

export class HomeParkPayProtectionMoneyView extends viewOf("HomeParkPayProtectionMoneyView", {
  blockBg: Button,
  avatarFrame: Node,
  nameLabel: Label,
  powerLabel: Label,
  levelLabel: Label,
  rateLabel: Label,
  payNoToggle: VToggle,
  payYesToggle: VToggle,
  needProtectNode: Node,
  protectNoToggle: VToggle,
  protectYesToggle: VToggle,
  sureButton: Button,
}) {}

type Report = (pay: boolean, protect: boolean) => void;

/** Asks whether the owner's fee is paid, and whether he is to defend the mount in return. */
export class HomeParkPayProtectionMoneyController extends UIController<HomeParkPayProtectionMoneyView> {
  private report: Report | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.tap("blockBg", "Close");
    // Both answers go out before the window closes. A tap on `blockBg` closes it without a report,
    // so the opener can't count on getting one.
    this.tap("sureButton", () => {
      // A protection that was chosen stays chosen when the fee is declined; the server counts it only with the fee.
      this.report?.(view.payYesToggle.isChecked, view.protectYesToggle.isChecked);
      this.Close();
    });
    // Whichever toggle changes, the handler reads `payYesToggle` anew, so the question about
    // protection stands open only while the fee is to be paid.
    for (const toggle of [view.payNoToggle, view.payYesToggle, view.protectNoToggle, view.protectYesToggle]) {
      this.whenToggled(toggle, () => (view.needProtectNode.active = view.payYesToggle.isChecked));
    }

    const { player, managementPercent = 0 } = models.HomeParkModel.otherBriefInfo ?? {};
    // This comes after the taps are wired, so without an owner the buttons still work and only the
    // labels and the avatar stay unfilled.
    if (!player) return;
    view.rateLabel.string = `${managementPercent}%`;
    view.nameLabel.string = player.userName ?? "";
    view.powerLabel.string = StringUtil.numberToThousand(Number(player.fightPower ?? 0n));
    view.levelLabel.string = `${player.playerLevel ?? 0}`;
    this.nested("avatarFrame", AvatarFrameController).onAvatarFrame(player.avatarFrameId);
  }

  /**
   * A later call replaces the earlier callback. Without one the sure button just closes the
   * window.
   */
  setCallBack(report: Report): void {
    this.report = report;
  }
}

export class ProxyHomeParkPayProtectionMoney extends proxyOf({
  view: HomeParkPayProtectionMoneyView,
  controller: HomeParkPayProtectionMoneyController,
  prefab: "uiprefab/HomeParkPayProtectionMoneyView",
  close: "destroyRelease",
}) {}
