/*
 * Frames the artifact window with its two tabs, upgrade and senior. GearFrame receives the page
 * and the red dot key of each, and the feature gates decide which toggles are visible.
 * Registration ends by choosing a tab, so the window has one even if its opener says nothing.
 */
import { FunctionOpenEnum as Feature, FunctionManager, proxyOf, RedDef, viewOf } from "../../../game/kit.ts";
import { GearFrame, gearFrameFields } from "../shared/GearFrame.ts";
import { ArtifactSeniorController } from "./ArtifactSenior.ts";
import { ArtifactUpgradeController } from "./ArtifactUpgrade.ts";

export class ArtifactView extends viewOf("ArtifactView", gearFrameFields) {}

export class ArtifactController extends GearFrame<ArtifactView> {
  protected readonly upgrade = { page: ArtifactUpgradeController, redKey: RedDef.Red_Artifact_Strengthen };
  protected readonly senior = { page: ArtifactSeniorController, redKey: RedDef.Red_Artifact_Senior };

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const gates = FunctionManager.instance;
    this.view.upgradeToggle.node.active = gates.checkFunctionOpen(Feature.ARTIFACT_SYS);
    this.view.seniorToggle.node.active = gates.checkFunctionOpen(Feature.ARTIFACT_SENIOR_SYS);
    this.onInitView();
  }

  /**
   * A caller can choose again after opening. Any value other than ARTIFACT_SENIOR_SYS leads to the
   * upgrade tab.
   */
  onInitView(tab: Feature = Feature.ARTIFACT_SYS): void {
    this.beginWith(tab === Feature.ARTIFACT_SENIOR_SYS ? this.view.seniorToggle : this.view.upgradeToggle);
  }
}

export class ProxyArtifact extends proxyOf({
  view: ArtifactView,
  controller: ArtifactController,
  prefab: "uiprefab/ArtifactView",
}) {}
