/*
 * Registers the stops of a tour through the class screens, each with a name, the taps that lead to
 * it and, where needed, a prepared account or player. The ways build on one another, so a change
 * to toClass also moves toStep and toTree. The player decides where toStep ends: at the title
 * window, at a choice of classes or before the awakening.
 */
import { atTitle, wakeAllRunes } from "../../../sandbox/features/classes/fixtures.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

const toClass = ["menuBtnItemRole", "factionToggle"];
const toStep = [...toClass, "evolutionBtn"];
const toRunes = ["menuBtnItemRole", "awakenToggle"];
const toTree = [...toClass, "previewBtn"];

stop("FactionView", { way: toClass });
stop("FactionView at the first title", { player: atTitle(1), way: toClass });
stop("FactionView before a promotion", { player: atTitle(2, { complete: true }), way: toClass });
stop("FactionView at the last title", { player: atTitle(10), way: toClass });
// void drops the value of the assignment, so the callback returns nothing.
stop("FactionView before titles", { account: "newcomer", player: ({ role }) => void (role.level = 5), way: toClass });
stop("TitleView", {
  player: (player) => {
    // atTitle has to run first, because the mission id below is taken from the row of the title it
    // sets.
    atTitle(8)(player);
    player.title.claimed.add(player.title.row.missionIds[0]!);
  },
  way: toStep,
});
stop("FactionTransferView of three", { player: atTitle(1, { complete: true }), way: [...toStep, "factionToggle2"] });
stop("FactionTransferView of two", { player: atTitle(4, { stage: 1 }), way: [...toStep, "PreviewToggle2"] });
stop("FactionTransferView before the awakening", { way: toStep });
stop("FactionTransferAnim", { player: wakeAllRunes, way: [...toStep, "sureBtn"] });
stop("FactionAwakenView", { way: toRunes });
stop("FactionAwakenView with all runes", { player: wakeAllRunes, way: [...toRunes, "runeToggle6"] });
stop("FactionPreviewView", { way: [...toTree, "changeGenderToggle2"] });
stop("FactionPreviewView from the top", { player: atTitle(4), way: toTree });
stop("FactionInfoView", { way: [...toTree, "FactionPreviewItem19"] });
