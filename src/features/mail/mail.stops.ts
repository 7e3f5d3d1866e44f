import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../config/enums.ts";

const toMailbox = ["featureBtn", "MailBtn"];
/** What expired letters held is handed over first. */
const toLetters = [...toMailbox, "RewardsView"];

/** What other features send by post opens windows of their own when it is claimed. */
function withMoneyAlone({ mails }: Player): void {
  const isMoney = (itemId: number): boolean => itemId === Id.COIN || itemId === Id.DIAMOND;
  mails.list = mails.list.filter(({ propParams }) => [...(propParams?.keys() ?? [])].every(isMoney));
}
const claimAll = [...toLetters, "receiveAllBtn", "RewardsView"];

stop("RewardsView of expired mail", { way: toMailbox });
stop("MailView", { way: toLetters });
stop("MailView all read", { player: withMoneyAlone, way: claimAll });
stop("MailView empty", { player: withMoneyAlone, way: [...claimAll, "delectAllBtn"] });
stop("MailDetailsView with gifts", { way: [...toLetters, "clickBtn"] });
stop("MailDetailsView without gifts", { way: [...toLetters, "clickBtn[3]"] });
