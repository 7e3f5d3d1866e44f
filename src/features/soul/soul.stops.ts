/*
 * Registers the stops of a tour through the soul windows, once, on import. A stop pairs a title
 * with a way, a list of steps that mostly name controls, and two stops also prepare the player.
 * The ways grow out of shared prefixes, so a changed control name in a prefix reaches the stops
 * built on it.
 */
import type { Player } from "../../../sandbox/server/index.ts";
import { toCopyTab } from "../../../sandbox/tour/copies.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { CopyTypeEnum } from "../../config/openEnums.ts";
import { ProxySoulObtainResult } from "./compose/SoulObtainResultWindow.ts";

const toSouls = ["menuBtnItemBox", "soul"];
const toFusion = [...toSouls, "composeToggle"];
/**
 * A soul is chosen before it is put in, so putInButton follows either choice.
 */
const chosenPair = [...toFusion, "soulBtn[2]", "putInButton", "soulBtn[3]", "putInButton"];
const toTower = [...toCopyTab(CopyTypeEnum.SOULTOWER), "CopySoulItem"];
const bare = ({ souls }: Player): void => souls.worn.clear();

stop("SoulView", { way: toSouls });
stop("SoulView with the souls of a set", { way: [...toSouls, "setBtn"] });
stop("SoulView fusing", { way: chosenPair });
stop("SoulView decomposing", { way: [...toSouls, "decomposeToggle", "allToggle"] });
stop("SkillSettingListView of soul qualities", { way: [...toSouls, "decomposeToggle", "qualityButton"] });
stop("SoulInfoTips of a fused soul", { way: [...toSouls, "slotBtn"] });
stop("SoulInfoTips of a spare soul", { way: [...toSouls, "setBtn", "soulBtn[1]"] });
stop("SoulInfoTips only to look at", { way: [...toFusion, "soulBtn"] });
stop("SoulComposeResult", { way: [...chosenPair, "composeButton"] });
// A filled tempProperty is what isPending looks for, so the way can end at the fusion tab without
// fusing anything.
stop("SoulComposeResult with a choice", {
  player: ({ souls }) => void souls.add(1, { extProperty: [13], tempProperty: [25] }),
  way: toFusion,
});
// Nothing opens this window.
stop("SoulObtainResult", { way: [() => ProxySoulObtainResult.Open()] });
stop("SoulDisplay", { way: [...toSouls, "displayBtn"] });
stop("SoulProperty", { way: [...toSouls, "attributeBtn"] });
stop("SoulProperty without souls", { player: bare, way: [...toSouls, "attributeBtn"] });
stop("SoulPreview", { way: [...toSouls, "previewBtn"] });
stop("SoulDrawInfo", { way: ["summonBtn", "TipsBtn[2]"] });
stop("SoulCopy", { way: toTower });
stop("SoulRank", { way: [...toTower, "rankBtn"] });
