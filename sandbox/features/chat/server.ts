/*
 * Answers the chat commands of the clients and lets the townsfolk talk. What a player writes is
 * checked by `isSayable`, a private partner by `partnerOf`, and then `unlessBanned` counts the
 * message and delivers it. Townsfolk post directly and so never run into the flood limit. The
 * histories and bans are kept in the parts that channels.ts declares, and everything here is
 * registered when the module loads.
 */
import { ChatChannel, ChatType } from "../../../src/config/openEnums.ts";
import { chatCommands } from "../../../src/net/commands/chat.ts";
import type { ChatSendResult } from "../../../src/net/messages/chat.ts";
import {
  briefStateOf,
  Deed,
  did,
  ErrorCode,
  findRow,
  globalParam,
  HOME_SERVER,
  MINUTE,
  other,
  type Player,
  refuse,
  routine,
  SECOND,
  serve,
  type Town,
  townShare,
  veteranShare,
} from "../../server/index.ts";
import { announce, broadcast, hears, messageOf, post, roomOf, systemText, whisper } from "./channels.ts";
import { postLink } from "./links.ts";
import { BE_KIND, FIND_NEWS, HARVEST_NEWS, RACE_NEWS } from "./rows.ts";

const { CROSS, WORLD, FRIEND, FAMILY, NEWS, ACTIVITY } = ChatChannel;
const MOST_LETTERS = 200;
/** One message more than so many within that time earns a ban. */
export const FLOOD = { messages: 6, within: 10 * SECOND, ban: 2 * MINUTE };

/**
 * Also decides how many townsfolk speak at the start, as each of them says one line.
 */
const smallTalk = [
  "早啊，今天的露水有点甜。",
  "谁的蜗牛又在我家门口睡着了？快来领走，它打呼噜。",
  "宝箱说它没吃过早饭，我不信。",
  "Has anybody seen my acorn cap?",
  "第三章的首领怎么打？它一直看着我。",
  "My snail overtook a stone today.",
  "有没有家族收人？我很安静。",
  "Ten summons, ten turnips.",
];
const replies = ["在呢在呢！", "稍等，我在喂宝箱。", "哈哈，说得对。", "On my way. By snail."];

// Histories

for (const [sub, channel] of [
  [1, CROSS],
  [2, WORLD],
  [4, FAMILY],
  [5, NEWS],
  [6, ACTIVITY],
] as const) {
  // Blocks are applied when the history is read, so blocking someone hides his older messages too,
  // and unblocking brings them back. A player without a family gets an empty list, not a refusal.
  serve(chatCommands[sub], (player) => {
    const history = player.town.chat.histories.get(roomOf(player, channel) ?? "") ?? [];
    return { list: history.filter((said) => hears(player, said)).map((said) => messageOf(player.town, said)) };
  });
}

// A partner who is no longer among the town's players drops out of `playerResults`, while the
// messages with him stay in `list`.
serve(chatCommands[3], ({ talks: { byPartner }, town }) => ({
  list: [...byPartner].flatMap(([id, history]) =>
    history.map((said) => ({ playerId: BigInt(id), chatResult: messageOf(town, said) })),
  ),
  playerResults: [...byPartner.keys()].flatMap((id) => town.players.get(id) ?? []).map(briefStateOf),
}));

// The id arrives as a bigint, but the map is keyed by numbers, and without the conversion nothing
// would be found. Only this player's copies change, since `whisper` makes one for each side.
serve(chatCommands[15], ({ talks }, { value: partnerId }) => {
  for (const said of talks.byPartner.get(Number(partnerId)) ?? []) said.read = true;
  return { value: true };
});

// Speaking

function isSayable({ type, content }: { type: number; content: string }): boolean {
  // "#23" needs a row 23 in the Emoji table; "#1234" already fails the pattern.
  if (type === ChatType.EMOJI) return /^#\d{1,3}$/.test(content) && Boolean(findRow("Emoji", Number(content.slice(1))));
  // The dot matches no line break, so the text must be a single line and not empty. Spreading
  // counts code points, so a simple emoji is one letter and not two.
  return type === ChatType.TEXT && /^.+$/u.test(content) && [...content].length <= MOST_LETTERS;
}

/** A ban is no refusal: the answer succeeds, and tells when it ends. */
function unlessBanned(player: Player, deliver: () => void): ChatSendResult {
  const { talks } = player;
  const now = player.clock.date();
  talks.sentAt = talks.sentAt.filter((time) => time > now - FLOOD.within);
  // With six messages sent at seconds 0 to 5, a seventh at second 6 is not delivered and bans
  // until 126. Another try at second 7 still finds six and moves the end to 127. Tries during a
  // ban aren't recorded, so from second 10 on they no longer prolong it.
  if (talks.sentAt.length >= FLOOD.messages) talks.bannedUntil = Math.max(talks.bannedUntil, now + FLOOD.ban);
  if (talks.bannedUntil > now) return { chatBanEndTime: BigInt(talks.bannedUntil) };
  // Recorded before delivery, so a message that `deliver` refuses, such as one to a family the
  // player doesn't have, still counts towards the flood but not as a deed.
  talks.sentAt.push(now);
  deliver();
  did(player, Deed.CHAT);
  return {};
}

/**
 * Refuses the player himself, and a block in either direction.
 */
function partnerOf(player: Player, id: bigint): Player {
  const partner = other(player, id);
  if (partner === player) refuse(ErrorCode.failed);
  if (partner.friends.blocks(player.id) || player.friends.blocks(partner.id)) refuse(ErrorCode.blocked);
  return partner;
}

for (const [sub, channel] of [
  [11, CROSS],
  [12, WORLD],
  [14, FAMILY],
] as const) {
  serve(chatCommands[sub], (player, message) => {
    // Stands outside `unlessBanned`, so a refused text doesn't count towards the flood.
    if (!isSayable(message)) refuse(ErrorCode.textRefused);
    return unlessBanned(player, () => post(player, channel, message.type, message.content));
  });
}

serve(chatCommands[13], (player, message) => {
  if (!isSayable(message)) refuse(ErrorCode.textRefused);
  const partner = partnerOf(player, message.playerId);
  return unlessBanned(player, () => {
    whisper(player, partner, message.type, message.content);
    if (!partner.isTownsman || !partner.online) return;
    // The partner is checked again when the answer is due, because either may have blocked the
    // other in these three seconds.
    partner.later(3 * SECOND, () => {
      whisper(partner, partnerOf(partner, BigInt(player.id)), ChatType.TEXT, partner.dice.pick(replies));
    });
  });
});

// Calls for help

serve(chatCommands[16], (player, { playerId, channel, supportType, paramMap }) => {
  // A kind of support without a rule is refused just like a channel that its rule doesn't list.
  const rule = globalParam().chatSupportChannels.find((row) => row.supportType === supportType);
  if (!rule?.channels.includes(channel)) refuse(ErrorCode.notOpen);
  // Here a ban is a real refusal, unlike in `unlessBanned`, and calls for help don't count towards
  // the flood.
  if (player.talks.bannedUntil > player.clock.date()) refuse(ErrorCode.muted);
  postLink(player, channel, supportType, paramMap, channel === FRIEND ? partnerOf(player, playerId) : undefined);
  return { value: true };
});

// Unknown and withdrawn links are left out, so the list can be shorter than the request.
serve(chatCommands[17], ({ town }, { values }) => ({
  list: values.flatMap((id) => town.helpLinks.byId.get(id) ?? []).map(({ id, params }) => ({ id, paramMap: params })),
}));

// The townsfolk

routine("chat", 50 * SECOND, (townsman) => {
  const { dice } = townsman;
  // WORLD stands twice, so that an even pick falls on it two times out of three.
  const channel = dice.pick([WORLD, WORLD, CROSS]);
  if (dice.chance(0.25)) post(townsman, channel, ChatType.EMOJI, `#${dice.int(1, 24)}`);
  else post(townsman, channel, ChatType.TEXT, dice.pick(smallTalk));
});

/**
 * The number is made up from the level: at level 12 it reports 84 carrots.
 */
const harvestOf = ({ role }: Player): string =>
  systemText(HARVEST_NEWS, { PLAYER_NAME: [role.name], NUMBER: [role.level * 7] });

const findOf = ({ role }: Player): string => systemText(FIND_NEWS, { PLAYER_NAME: [role.name], NUMBER: [role.level] });

routine("news", 4 * MINUTE, (townsman) => broadcast(townsman.town, harvestOf(townsman), "[ffd75a]★ [ffd75a]"));

const locals = (town: Town): Player[] => town.folk.filter(({ role }) => role.serverId === HOME_SERVER);

townShare("chat", (town) => {
  // At most as many speakers as lines, which is why `smallTalk[index]!` below always finds one.
  const speakers = locals(town).slice(-smallTalk.length);
  const [first] = speakers;
  if (!first) return;
  announce(first, WORLD, JSON.stringify({ languageId: BE_KIND, params: [HOME_SERVER] }), ChatType.TALK_TEXT_TIP);
  for (const [index, speaker] of speakers.entries()) {
    announce(speaker, NEWS, index % 2 ? harvestOf(speaker) : findOf(speaker), ChatType.TEXT);
    // The first three speak in the world, the others across servers.
    post(speaker, index < 3 ? WORLD : CROSS, ChatType.TEXT, smallTalk[index]!);
    announce(speaker, ACTIVITY, systemText(RACE_NEWS, { PLAYER_NAME: [speaker.role.name], RANK: [index + 1] }));
  }
});

veteranShare(
  "chat",
  (veteran) => {
    // The first friend gets a whole conversation, and each of the next ones a single line from
    // `replies`, as far as there are friends.
    const [friend, ...others] = veteran.friends.ids().map((id) => other(veteran, id));
    if (!friend) return;
    whisper(friend, veteran, ChatType.TEXT, "你的鸭子又来我家池塘了。");
    whisper(veteran, friend, ChatType.TEXT, "它说只是路过。");
    whisper(friend, veteran, ChatType.TEXT, "它带了毛巾。");
    whisper(veteran, friend, ChatType.TEXT, "明天一起去挖矿吗？");
    whisper(friend, veteran, ChatType.EMOJI, "#23");
    whisper(friend, veteran, ChatType.TEXT, "好啊，我现在就出发，明天应该能到。");
    for (const [index, line] of replies.entries()) {
      const another = others[index];
      if (another) whisper(veteran, another, ChatType.TEXT, line);
    }
  },
  { late: true },
);
