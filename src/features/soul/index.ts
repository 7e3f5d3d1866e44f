/*
 * Hooks the soul windows into the registries by which other features open them: the main window,
 * the explanation of a soul in a gift, and the tower.
 */
import { specialOpeners } from "../../game/common/gear/specialOpeners.ts";
import { giftOpeners } from "../../game/common/gifts/giftContents.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import { copyParts } from "../copy/copyParts.ts";
import { explainSoul } from "./SoulInfoTipsWindow.ts";
import { ProxySoul } from "./SoulWindow.ts";
import { sampleSoul } from "./souls.ts";
import { ProxySoulCopy } from "./tower/SoulCopyWindow.ts";
import "./compose/SoulObtainResultWindow.ts";
import "./SoulModel.ts";

// Souls that came as items are known only from the next record.
specialOpeners[FunctionOpenEnum.SOUL_SYS] = () => models.SoulModel.onSoulInfoReq(() => ProxySoul.Open());
// A gift's content names a table row, not an owned soul, hence the sample.
giftOpeners.soul = (cfgId) => explainSoul(sampleSoul(cfgId));
copyParts.OpenSoulCopy = () => ProxySoulCopy.Open();
