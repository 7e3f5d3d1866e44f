/*
 * Registers the chat screens that a tour visits. Each stop gives a name and a way there, made of
 * node names to tap, pauses and functions; some also prepare the sandbox player's world or talks
 * first. Helpers shared by the stops build the way to a tab and post the same content from two
 * senders.
 */
import { announce, post, systemText } from "../../../sandbox/features/chat/channels.ts";
import { postLink } from "../../../sandbox/features/chat/links.ts";
import { RACE_NEWS } from "../../../sandbox/features/chat/rows.ts";
import { beginTheft } from "../../../sandbox/features/home/server/thefts.ts";
import { HOUR, MINUTE, type Player } from "../../../sandbox/server/index.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { AssistSysEnum, ChatChannel, ChatSupportKey, ChatSupportType, ChatType } from "../../config/openEnums.ts";

/**
 * Tabs are addressed by position, so the ways below depend on the order of the open channels.
 */
const tab = (index: number): Step[] => ["chatBtn", `menuItem[${index}]`];
/**
 * Relies on the town having someone on the player's own server; the result isn't checked.
 */
const neighbourOf = ({ town, role }: Player): Player => town.folk.find((one) => one.role.serverId === role.serverId)!;

/** The same from a neighbour and from the player. */
const onBothSides = (say: (sender: Player) => void) => (player: Player) => {
  // The neighbour posts first, so the player's own line stands below his.
  for (const sender of [neighbourOf(player), player]) say(sender);
};

stop("ChatView world", { way: tab(1) });
stop("ChatView bubbles", {
  player: onBothSides((sender) => {
    // An s followed by 36 o's has no space to break at, so the line has to part inside the word;
    // `allow` below accepts exactly that.
    post(sender, ChatChannel.WORLD, ChatType.TEXT, `My snail is s${"o".repeat(36)} slow`);
    post(sender, ChatChannel.WORLD, ChatType.EMOJI, "#4");
    announce(sender, ChatChannel.WORLD, systemText(RACE_NEWS, { PLAYER_NAME: [sender.role.name], RANK: [2] }));
  }),
  way: tab(1),
  allow: [/sooo.* parts a word/],
});
stop("ChatView cards", {
  player: onBothSides((sender) => {
    const assist = JSON.stringify({ assistId: 1, assistSysEnum: AssistSysEnum.BOX_LEVEL });
    post(sender, ChatChannel.WORLD, ChatType.FAMILY_ASSIST, assist);
    post(sender, ChatChannel.WORLD, ChatType.SUPPORT, JSON.stringify({ id: "old", type: ChatSupportType.HOME_PARK }));
  }),
  way: tab(1),
});
// Selects tab 5 and then tab 0 before the emoji panel opens, so it appears after a change of
// channel.
stop("ChatView emojis", { way: [...tab(5), "menuItem[0]", "EmojiBtn"] });
stop("ChatView family", { way: tab(3) });
stop("ChatView news", { way: tab(4) });
stop("ChatView friends", { way: tab(2) });
stop("ChatView without friends", { player: ({ friends }) => friends.bonds.clear(), way: tab(2) });
stop("ChatView recent", { way: [...tab(2), "friendSwitchBtn"] });
stop("ChatView conversation", { way: [...tab(2), "ToChatBtn"] });

/**
 * The common start of both help stops, up to the node from which either kind of help is called.
 */
const toThief = ["menuBtnItemHome", "Funtion4", "vegetealNode"];
stop("ChatView help link in a channel", { way: [...toThief, "familyHelpBtn", "sendBtn"] });
stop("ChatView help link to a friend", {
  way: [
    ...toThief,
    "friendHelpBtn",
    "HomeFarmSimpleFriendView/sureButton",
    "HomeFarmView/exitBtn",
    "menuBtnItemBox",
    ...tab(2),
    "ToChatBtn",
  ],
});

function callAgainstThief({ town, role }: Player): void {
  // Takes the first two townsfolk on the player's server whose farms have no thefts yet, so there
  // must be at least two.
  const [thief, caller] = town.folk.filter(
    (one) => one.farm.thefts.length === 0 && one.role.serverId === role.serverId,
  );
  // The 2 recurs in the sowing, the theft and the link, which ties all three to the same land.
  // Sowing comes first, since the theft needs something to take.
  caller!.farm.sow(2, 5, 2 * HOUR);
  beginTheft(thief!, caller!, 2);
  postLink(caller!, ChatChannel.WORLD, ChatSupportType.HOME_FARM, new Map([[ChatSupportKey.FARM_LAND, "2"]]));
}

stop("PvpView from a farmer's link in the chat", {
  battle: true,
  player: callAgainstThief,
  way: [...tab(1), pause(1), "ChatContentItem_support", pause(3)],
});

stop("ChatSilenceView", {
  // The ban ends 61 minutes ahead by the player's clock, so the countdown starts just above an
  // hour. Sending "Hello" is what brings the window up.
  player: ({ talks, clock }) => void Object.assign(talks, { bannedUntil: clock.date() + 61 * MINUTE }),
  way: [...tab(1), ({ type }) => type("inputNode", "Hello"), "sendBtn"],
});
