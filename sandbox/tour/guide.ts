import { atLogout } from "../../src/framework/models/atLogout.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { GuideManager } from "../../src/game/guide/GuideManager.ts";

/**
 * A new hero is taken by the hand, which would stand in the way of all that isn't about that. Once his first forced guide has
 * begun, this ends it, and until he logs out no guide, hint or announcement follows. Jumps still point.
 */
export function dismissGuide(): void {
  if (!models.LoginModel.loadingFinish || models.GuideModel.getGuideId() === 0) return;
  const guides = GuideManager.instance;
  guides.onCloseDialogue();
  guides.onCloseGuide();
  guides.onShowGuide = (_guideId, _onShown, onDone) => onDone?.();
  models.FunctionPreviewModel.hasNewOpen = (callback) => callback(false);
}

// The model is renewed by itself.
atLogout(() => void Reflect.deleteProperty(GuideManager.instance, "onShowGuide"));
