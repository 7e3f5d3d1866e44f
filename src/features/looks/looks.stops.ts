/*
 * Lists the places in the looks windows and the chat that a tour can stop at. A stop has a name,
 * the taps that lead there and, where needed, a change to the player. The taps run from the main
 * screen, and a cell is named by its position in the list.
 */
import { post } from "../../../sandbox/features/chat/channels.ts";
import { Appellation, Bubble, Fashion } from "../../../sandbox/tables/world/looks/ids.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { AppearanceEnum, ChatChannel, ChatType } from "../../config/openEnums.ts";

const toLooks = ["featureBtn", "FeatureView/avatarFrame", "BtnChangeFaction"];
const look = (index: number) => `qualityBorderSprite[${index}]`;

stop("AppearanceView", { way: toLooks });
stop("AppearanceView from the class", {
  way: ["menuBtnItemRole", "factionToggle", "changeFigureBtn", look(1), "fasionWearBtn"],
});
// Cell 0 is the empty entry, so this is the second fashion of the list.
stop("AppearanceView fashion to unlock", { way: [...toLooks, look(2)] });
// Sets the fashion's level to 5 beforehand, so the same taps as above reach a different state.
stop("AppearanceView fashion at the top", {
  player: ({ looks }) => void looks.fashions.set(Fashion.CHEF, 5),
  way: [...toLooks, look(2)],
});
stop("AppearanceView classes", { way: [...toLooks, "factionToggle", look(1)] });
stop("AppearanceView mounts", { way: [...toLooks, "mountToggle"] });
stop("AppearanceView cart", { way: [...toLooks, "mountToggle", look(6)] });
stop("AppearanceView weapons", { way: [...toLooks, "weaponToggle", look(1)] });
// Also puts the artifact on, so the picture shows a worn look.
stop("AppearanceView artifacts", { way: [...toLooks, "weaponToggle", "artifactToggle", look(2), "wearButton"] });
stop("AppearanceView heads", { way: [...toLooks, "jewelryToggle", look(3)] });
stop("AppearanceView faces", { way: [...toLooks, "jewelryToggle", "faceToggle"] });
stop("AppearanceView nets", { way: [...toLooks, "baseToggle", "magicNetToggle", look(1)] });
stop("AppearanceView wings", { way: [...toLooks, "baseToggle", "backToggle", look(3)] });
stop("AppearanceView appellations", { way: [...toLooks, "personalityToggle", "wearButton"] });
stop("AppearanceView frames", { way: [...toLooks, "personalityToggle", "avatarToggle", look(2)] });
stop("AppearanceView bubbles", { way: [...toLooks, "personalityToggle", "bubbleToggle", look(1)] });
stop("FashionPropertyView", { way: [...toLooks, "propertiesBtn"] });

/**
 * One remark for each bubble in the last stop, matched by index.
 */
const remarks = ["新头像框，好看吗？", "夜里看更好看", "我的是蜂蜜味的", "别舔气泡"];

stop("ChatView with the looks of others", {
  player({ town, role }) {
    // Only folk of the player's own server are taken as senders.
    const neighbours = town.folk.filter((one) => one.role.serverId === role.serverId);
    // Gives four neighbours a bubble, a frame and an appellation each, then lets them write.
    for (const [index, chatBubbleId] of [Bubble.PARCHMENT, Bubble.NIGHT, Bubble.HONEY, Bubble.BLOSSOM].entries()) {
      // Needs at least four neighbours on the server; with fewer, the next line would fail.
      const sender = neighbours[index]!;
      // The frames run from 2 to 5.
      Object.assign(sender.hero, { avatarFrameId: 2 + index, chatBubbleId });
      // Relies on four appellation ids in a row, from this one on.
      sender.worn.chosen.set(AppearanceEnum.APPELLATION, Appellation.CHAUFFEUR + index);
      post(sender, ChatChannel.WORLD, ChatType.TEXT, remarks[index]!);
    }
  },
  way: ["chatBtn", "menuItem[1]"],
});
