import { UseLogicType } from "../../../config/enums.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { FunctionOpenEnum, models } from "../../../game/kit.ts";
import { specialOpeners } from "../../character/characterSlots.ts";
import "./ArtifactModel.ts";
import { ProxyArtifactPre } from "./ArtifactPreWindow.ts";
import { ProxyArtifact } from "./ArtifactWindow.ts";

specialOpeners[FunctionOpenEnum.ARTIFACT_SYS] = () => models.ArtifactModel.onInfoReq(() => ProxyArtifact.Open());
itemOpeners[UseLogicType.ARTIFACT] = (artifactId) => ProxyArtifactPre.Open((preview) => preview.onSetData(artifactId));
