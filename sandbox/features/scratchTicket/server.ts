// One stake a round. Its rate is drawn at once and paid on the round's last day, when the page uncovers it.
import { FunctionOpenEnum as Feature } from "../../../src/config/enums.ts";
import { scratchTicketCommands } from "../../../src/net/commands/activities.ts";
import {
  activity,
  ErrorCode,
  grant,
  item,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowOf,
  serve,
  take,
} from "../../server/index.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly ticket: Ticket;
  }
}

class Ticket extends PlayerPart {
  /** In percent; 0 while nothing is staked in this round. */
  rate = 0;
}
playerPart("ticket", Ticket);

const settings = () => rowOf("ScratchTicket", 1);
const stake = () => settings().item ?? refuse(ErrorCode.notOpen);

const scratching = activity({
  type: "OPERATE",
  id: Feature.SCRATCH_TICKET,
  days: 6,
  pause: 1,
  endMinutes: 24 * 60,
  onRound({ ticket }) {
    ticket.rate = 0;
  },
  onPhase(player, _round, before) {
    const { rate } = player.ticket;
    if (before.status !== "OPEN" || rate === 0) return;
    const { itemId, itemCount } = stake();
    grant(player, [item(itemId, Math.floor((rate * Number(itemCount)) / 100))], Reason.SCRATCH_TICKET_PUT);
  },
});

serve(scratchTicketCommands[1], (player) => {
  scratching.join(player);
  return { value: player.ticket.rate };
});

serve(scratchTicketCommands[2], (player) => {
  scratching.during(player);
  const { ticket, dice } = player;
  if (ticket.rate > 0) refuse(ErrorCode.usedUp);
  take(player, [stake()], Reason.SCRATCH_TICKET_PUT);
  [ticket.rate] = dice.weighted([...settings().rate], ([, weight]) => weight);
  return { value: ticket.rate };
});
