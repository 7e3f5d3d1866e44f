import { stop } from "../../../sandbox/tour/stop.ts";

const toMailbox = ["featureBtn", "MailBtn"];
/** What expired letters held is handed over first. */
const toLetters = [...toMailbox, "RewardsView"];

stop("RewardsView of expired mail", { way: toMailbox });
stop("MailView", { way: toLetters });
stop("MailView all read", { way: [...toLetters, "receiveAllBtn", "RewardsView"] });
stop("MailView empty", { way: [...toLetters, "receiveAllBtn", "RewardsView", "delectAllBtn"] });
stop("MailDetailsView with gifts", { way: [...toLetters, "clickBtn"] });
stop("MailDetailsView without gifts", { way: [...toLetters, "clickBtn[3]"] });
