import { giftOpeners } from "../../game/common/gifts/giftContents.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import { specialOpeners } from "../character/characterSlots.ts";
import { copyParts } from "../copy/copyParts.ts";
import "./compose/SoulObtainResultWindow.ts";
import { explainSoul } from "./SoulInfoTipsWindow.ts";
import "./SoulModel.ts";
import { ProxySoul } from "./SoulWindow.ts";
import { sampleSoul } from "./souls.ts";
import { ProxySoulCopy } from "./tower/SoulCopyWindow.ts";

// Souls that came as items are known only from the next record.
specialOpeners[FunctionOpenEnum.SOUL_SYS] = () => models.SoulModel.onSoulInfoReq(() => ProxySoul.Open());
giftOpeners.soul = (cfgId) => explainSoul(sampleSoul(cfgId));
copyParts.OpenSoulCopy = () => ProxySoulCopy.Open();
