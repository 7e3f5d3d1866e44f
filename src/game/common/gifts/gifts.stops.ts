/*
 * Registers the gift windows' stops, each with a name and the way of node paths that leads there.
 * Ways through the letter only look at gifts, while ways through the list pick from them.
 */
import { GiftPack } from "../../../../sandbox/features/gifts/rows.ts";
import { type StopOptions, stop } from "../../../../sandbox/tour/stop.ts";

/** The letter with one gift of each kind is the only one. */
const player: StopOptions["player"] = ({ mails }) => {
  // The letter is known by the basket among its props; letters without props drop out as well.
  mails.list = mails.list.filter(({ propParams }) => propParams?.has(GiftPack.PICNIC_BASKET));
  mails.expired.clear();
};
const inLetter = (index: number): string[] => ["featureBtn", "MailBtn", "clickBtn", `propContent/PropItem#[${index}]`];
/**
 * The index counts cells, and two units of one gift take two cells.
 */
const inList = (index: number) => ["optionalBtn", `giftListView/PropItem2#[${index}]`];
/**
 * Indexes start at 0, so 2 is the third content.
 */
const thirdChoice = "rewardsGridView/GiftItem#[2]";

stop("GiftOptional normal", { player, way: inLetter(0) });
stop("GiftOptional reward", { player, way: inLetter(1) });
stop("GiftOptional optional, to look at", { player, way: inLetter(2) });
stop("ItemDataDetailsView of a gift's content", { player, way: [...inLetter(0), "rewardsGridView/GiftItem#"] });
stop("PartnerDetailsView of a gift's content", { player, way: [...inLetter(2), "rewardsGridView/GiftItem#"] });
stop("SkillDetailsView of a gift's content", { player, way: [...inLetter(2), thirdChoice] });
stop("EquipmentInfoView of a gift's content", { player, way: [...inLetter(2), "rewardsGridView/GiftItem#[4]"] });
stop("OptionalGiftListView", { way: ["optionalBtn"] });
stop("GiftOptional to pick from", { way: [...inList(0), thirdChoice] });
stop("GiftOptional with many choices", { way: inList(3) });
stop("RewardsView of a picked gift", { way: [...inList(0), thirdChoice, "sureButton"] });
