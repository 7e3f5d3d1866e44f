import { putHero } from "../../../battle/view/figure/putHero.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { Node, proxyOf, UIController, vemo, viewOf } from "../../../game/kit.ts";

const EFFECT = "effect/ui_eff_transfer";
/** The effect hides the hero at this moment. */
const CHANGE_SECONDS = 3.4;
/** The window has no button, so it mustn't depend on its effect to end. */
const LONGEST_SECONDS = 8;

export class FactionTransferAnim extends viewOf("FactionTransferAnim", {
  blockBg: Node,
  anim1: Node,
  role: Node,
  anim2: Node,
}) {}

/** The hero changes class between a light behind him and one in front. */
export class FactionTransferAnimController extends UIController<FactionTransferAnim> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.scheduleOnce(() => this.Close(), LONGEST_SECONDS);
  }

  onInitView(oldFactionId: number, newFactionId: number): void {
    const dress = (factionId: number, onReady?: () => void): void =>
      putHero(this, this.view.role, { ...AppearanceHelper.getPlayerFigureInfo(), factionId }, { onReady });
    this.putEffect("anim1", EFFECT, { clip: "ui_eff_transfer_1", loop: false, onEnd: () => this.Close() });
    dress(oldFactionId, () => this.scheduleOnce(() => dress(newFactionId), CHANGE_SECONDS));
    vemo.audio.playOneShoot("audio/sound/sound_evolution");
    this.putEffect("anim2", EFFECT, { clip: "ui_eff_transfer_2", loop: false });
  }
}

export class ProxyFactionTransferAnim extends proxyOf({
  view: FactionTransferAnim,
  controller: FactionTransferAnimController,
  prefab: "uiprefab/FactionTransferAnim",
  close: "release",
  closeDefaults: { release: true },
  isOutcome: true,
}) {}
