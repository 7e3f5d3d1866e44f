/*
 * Measures how the client's processor time grows when a player has 1, 4 and 16 times as many of
 * something, and sets a failing exit code if it grows too fast. `bench` goes through `subjects`
 * and calls `measure` for each factor, which returns the medians for a frame, an answer and a
 * window. All times meet in the shared `work`, which `count` adds to: `bench` wraps
 * `director.step` for the frames, `measure` wraps the socket's messages and its own calls.
 * Subjects therefore have to run one after another.
 */
import "../../src/engine/index.ts";
import { post } from "../../sandbox/features/chat/channels.ts";
import { befriend } from "../../sandbox/features/friends/server.ts";
import "../../sandbox/features/index.ts";
import { type Player, push, rowsOf, VETERAN } from "../../sandbox/server/index.ts";
import { inNode } from "../../sandbox/tour/inNode.ts";
import { Outing } from "../../sandbox/tour/Outing.ts";
import { openWindows } from "../../sandbox/tour/screen.ts";
import { FRAME } from "../../sandbox/tour/Visitor.ts";
import { BSoliderMgr } from "../../src/battle/world/BSoliderMgr.ts";
import { ChatChannel, ChatType } from "../../src/config/openEnums.ts";
import { output } from "../../src/engine/base/console.ts";
import { director } from "../../src/engine/core/Director.ts";
import { ProxyChat } from "../../src/features/chat/ChatWindow.ts";
import { ProxyFriend } from "../../src/features/friends/FriendWindow.ts";
import "../../src/features/index.ts";
import { ProxyMail } from "../../src/features/mail/MailWindow.ts";
import { ProxySoul } from "../../src/features/soul/SoulWindow.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { itemAmounts } from "../../src/game/common/itemAmounts.ts";
import { ProxyRewards } from "../../src/game/common/Rewards.ts";
import { Player_BackpackDataPush_SubCMD } from "../../src/net/commands/player.ts";
import { addCrowd } from "./fight/crowd.ts";
import { percentile, processorTime } from "./measure.ts";

interface Subject {
  /** Sixteen times as many are more than a player meets. */
  readonly few: number;
  /**
   * Fills the player's data on the server with `count` things. Where it clears a collection first,
   * the number doesn't depend on what the veteran had before.
   */
  readonly stock?: (player: Player, count: number) => void;
  /** Once the battle runs, which otherwise stands still. */
  readonly join?: (count: number) => void;
  readonly open: () => void;
  /** Has the server send what the window shows. */
  readonly ask: (player: Player) => void;
}

const openMails = (): void => ProxyMail.Open();
const askForMails = (): void => models.MailModel.mailListReq();
const neighboursOf = ({ town, role }: Player): Player[] =>
  town.folk.filter((other) => other.role.serverId === role.serverId);

const subjects: Readonly<Record<string, Subject>> = {
  monsters: { few: 12, join: addCrowd, open: openMails, ask: askForMails },
  "chat messages": {
    few: 6,
    stock(player, count) {
      const speakers = neighboursOf(player);
      player.town.chat.histories.clear();
      // The speakers take turns, so there may be more messages than neighbours: with 10 of them,
      // message 13 comes from the one at index 3.
      for (let i = 0; i < count; i++) post(speakers[i % speakers.length]!, ChatChannel.WORLD, ChatType.TEXT, `${i}`);
    },
    open: () => void ProxyChat.OpenAsync_ChannelId(ChatChannel.WORLD),
    ask: () => models.ChatModel.InfoReqType(ChatChannel.WORLD),
  },
  "rows of a list (mails)": {
    few: 500,
    stock({ mails }, count) {
      mails.expired.clear();
      for (let i = 0; i < count; i++) mails.add({ title: `${i}`, content: "" }, i);
    },
    open: openMails,
    ask: askForMails,
  },
  "items (kinds)": {
    few: 11,
    stock({ backpack }, count) {
      backpack.items.clear();
      // The map is keyed by id, so the number of entries grows, up to 176 kinds, while each amount
      // stays 5.
      for (const { id } of rowsOf("GeneralItem").slice(0, count)) backpack.items.set(id, 5n);
    },
    open: () => ProxyRewards.Show(itemAmounts(models.LoginModel.backpackItemMap)),
    // Here the client asks for nothing: the server pushes the whole backpack by itself.
    ask: (player) =>
      player.town.change(() => push(player, Player_BackpackDataPush_SubCMD, { newData: player.backpack.items })),
  },
  "items (souls)": {
    few: 250,
    stock({ souls }, count) {
      const kinds = rowsOf("Soul");
      // Kinds repeat in turn, so the number of souls isn't bound by the length of the table.
      for (let i = 0; i < count; i++) souls.add(kinds[i % kinds.length]!.id);
    },
    open: () => ProxySoul.Open(),
    ask: () => models.SoulModel.onSoulInfoReq(),
  },
  friends: {
    few: 5,
    stock(player, count) {
      player.friends.bonds.clear();
      // Each friend is another of the town's folk, so the largest run needs 80 of them.
      for (const friend of player.town.folk.slice(0, count)) befriend(player, friend);
    },
    open: () => ProxyFriend.Open(),
    ask: () => models.FriendModel.reload(),
  },
};

/**
 * Multiplied with `few`: 12 monsters become 12, 48 and 192. The last factor also sizes the run
 * whose result is thrown away.
 */
const FACTORS = [1, 4, 16];
const ROUNDS = 9;
/** Four times as many may take four times as long, and a little more on a busy machine. */
const MOST_GROWTH = 5;

/** Milliseconds of the processor for the client alone: its frames, and what it does with what arrives. */
let work = 0;
/**
 * Only the synchronous part is timed. What it sets off for later is counted when it comes back as
 * a frame or a message. The result is passed on, so a wrapped function behaves as before to its
 * caller.
 */
function count<Result>(part: () => Result): Result {
  const start = processorTime();
  const result = part();
  work += processorTime() - start;
  return result;
}

/**
 * A copy with its own `breathe`, which leaves `inNode` as it is. Healing at every breath keeps a
 * large crowd from ending the fight during the rounds.
 */
const surroundings = {
  ...inNode,
  breathe(): Promise<void> {
    // However little a hit does, it takes a share of his health.
    BSoliderMgr.instance.HeroSolider?.ResetHp();
    return inNode.breathe();
  },
};

async function measure({ stock, join, open, ask }: Subject, number: number): Promise<number[]> {
  const player = (veteran: Player): void => stock?.(veteran, number);
  const stop = { name: "MainView", window: "MainView", battle: join !== undefined, player };
  const outing = new Outing(stop, "cn", surroundings);
  const { stage, visitor } = outing;
  const { host, server } = stage;
  const openSocket = host.openSocket.bind(host);
  // Has to be in place before `arrive`, so that sockets opened from then on are timed. The other
  // events pass through unchanged.
  host.openSocket = (address, events) =>
    openSocket(address, { ...events, onMessage: (data) => count(() => events.onMessage(data)) });
  await outing.arrive();
  if (join) {
    // The crowd joins only once the hero is ready, and then gets three seconds before the first
    // round.
    await visitor.until(() => BSoliderMgr.instance.HeroSolider?.isReadyGo);
    join(number);
    await visitor.wait(3);
  }
  // Starts from zero, runs the part and lets the game go on for a while. The sum thus holds the
  // part itself and the frames and messages that follow it.
  const during = async (part: () => void, seconds: number): Promise<number> => {
    work = 0;
    count(part);
    await visitor.wait(seconds);
    return work;
  };
  // Taken before the first round, as the number to which `closePopUps` has to bring the windows
  // back. Equal numbers after `open` mean that nothing was shown, and the times would be
  // worthless.
  const shown = openWindows().length;
  const rounds: number[][] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const window = await during(open, 0.6);
    if (openWindows().length === shown) throw new Error("No window has opened");
    const frames = await during(() => {}, 1);
    const answer = await during(() => ask(server.prepare(VETERAN)), 0.2);
    // `frames` is the work of one second, so times the length of a frame it gives one frame's
    // share: 100 ms at 0.04 s are 4 ms. The order has to match the titles in `bench`.
    rounds.push([frames * FRAME, answer, window]);
    await visitor.closePopUps();
  }
  outing.end();
  for (const complaint of outing.complaints.take()) console.error(`  ${complaint}`);
  // Sorts by value, as the default order goes by text and would put 10 before 9. The median keeps
  // a single disturbed round from counting.
  const median = (times: number[]): number =>
    percentile(
      times.sort((a, b) => a - b),
      0.5,
    );
  // Turns the nine rounds of three times into three medians, one for each kind of work.
  return [0, 1, 2].map((what) => median(rounds.map((times) => times[what]!)));
}

/** How the client's work grows with all that a player can have more and more of. */
export default async function bench(): Promise<void> {
  output.log = output.info = () => {};
  const step = director.step.bind(director);
  // Wrapped once for all subjects; doing it again for each would count the same frame several
  // times. The bound original is taken first, or the wrapper would call itself.
  director.step = (...frame) => count(() => step(...frame));
  console.log(`\nThe client's work without pixels, for ${FACTORS.join(", ")} times as many`);
  for (const [name, subject] of Object.entries(subjects)) {
    // The first round is the compiler's.
    await measure(subject, subject.few * FACTORS.at(-1)!);
    const times: number[][] = [];
    for (const factor of FACTORS) times.push(await measure(subject, subject.few * factor));
    console.log(`  ${subject.few} ${name}`);
    for (const [what, title] of ["a frame", "an answer", "a window"].entries()) {
      const row = times.map((each) => each[what]!);
      console.log(`    ${title.padEnd(10)}${row.map((time) => `${time.toFixed(2)} ms`.padStart(12)).join("")}`);
      // Compares 16 times as many with 4 times: if 4 times took 2 ms, up to 10 ms pass. The
      // smallest number is printed but not judged.
      if (row[2]! <= MOST_GROWTH * row[1]!) continue;
      console.error(`  ✗ ${title} takes longer for each of them than it did with fewer`);
      process.exitCode = 1;
    }
  }
}
