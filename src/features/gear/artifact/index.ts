/*
 * Registers how artifacts are opened. The feature's opener asks for fresh info first and opens the
 * window from the callback; an artifact item opens the preview at once and hands it the id.
 */
import { UseLogicType } from "../../../config/enums.ts";
import { specialOpeners } from "../../../game/common/gear/specialOpeners.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { FunctionOpenEnum, models } from "../../../game/kit.ts";
import { ProxyArtifactPre } from "./ArtifactPreWindow.ts";
import { ProxyArtifact } from "./ArtifactWindow.ts";
import "./ArtifactModel.ts";

specialOpeners[FunctionOpenEnum.ARTIFACT_SYS] = () => models.ArtifactModel.onInfoReq(() => ProxyArtifact.Open());
itemOpeners[UseLogicType.ARTIFACT] = (artifactId) => ProxyArtifactPre.Open((preview) => preview.onSetData(artifactId));
