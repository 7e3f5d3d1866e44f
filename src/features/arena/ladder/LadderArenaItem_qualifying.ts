/*
 * Shows the ranked season: the player's own standing, his tickets, and the opponents of his group
 * split into zones by tabs. `updateData` settles which tabs exist and which one is chosen, and
 * `showBand` fills the list from the zone that the model has prepared. Fights and purchases are
 * sent as requests, and the ticket count follows the backpack.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { ProxyUseProp2 } from "../../../game/common/pickers/UseProp2Window.ts";
import { showRank } from "../../../game/common/ranks/RankItem.ts";
import { placeText } from "../../../game/common/ranks/rankRows.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  PlayerHelper,
  RedDef,
  ResHelper,
  Sprite,
  TipsManager,
  texts,
  UIController,
  VButton,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { ENDED } from "../arenaTexts.ts";
import { LadderQualifyToggleType as Band, LadderSeasonType, type RankedEntry } from "./LadderArenaData.ts";
import { danPicture } from "./ladderLooks.ts";
import { FightPanel, fightFields, playerFields, showPlayer } from "./SeasonPanel.ts";

const TIME_LEFT = 900006315;
const TICKETS = 900006316;
const NO_PURCHASE_LEFT = 900006322;

/**
 * The order counts: when the chosen tab is gone, the first zone with entries is taken, so the
 * rising one comes before the others. An empty sign means no arrow in the row.
 */
const ZONES = [
  { toggle: "upToggle", band: Band.TOGGLETYPE_UP, sign: "icon_levelUp" },
  { toggle: "abideToggle", band: Band.TOGGLETYPE_ABIDE, sign: "" },
  { toggle: "downToggle", band: Band.TOGGLETYPE_DOWN, sign: "icon_levelDown" },
] as const;
const TOP = { toggle: "topToggle", band: Band.TOGGLETYPE_TOP, sign: "" } as const;
const TABS = [...ZONES, TOP];
type Tab = (typeof TABS)[number];

export class LadderRankedItem extends viewOf("LadderRankedItem", {
  ...playerFields,
  AvatarFrame: Node,
  countLabel: Label,
  typeSprite: Sprite,
  challengedBtn: Node,
  sureBtn: VButton,
  IconRank: Sprite,
  Rank: Label,
}) {}

class LadderRankedItemController extends UIController<LadderRankedItem> {
  static override readonly View = LadderRankedItem;
  private playerId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sureBtn", () => models.LadderArenaModel.C2SLadderArenaChallenge(this.playerId));
  }

  setData({ player, score = 0, rank }: RankedEntry, sign: string): void {
    const { view } = this;
    this.playerId = player?.id ?? 0n;
    this.nested(view.AvatarFrame, AvatarFrameController).showPlayer(player);
    showPlayer(view, player);
    showRank(this, view, rank);
    view.countLabel.string = String(score);
    view.typeSprite.node.active = sign !== "";
    // An empty sign is passed on as it is, so no atlas path is built from it.
    this.setPicture("typeSprite", sign && ResHelper.getLadderArenaAtlasPath(sign));
    const isChallenged = models.LadderArenaModel.ladderArenaData.checkChallenges(this.playerId);
    view.challengedBtn.active = isChallenged;
    // Neither an opponent already challenged nor the player himself, who may be in the list, can
    // be challenged.
    view.sureBtn.node.active = !isChallenged && this.playerId !== models.LoginModel.id;
  }
}

export class LadderArenaItem_qualifying extends viewOf("LadderArenaItem_qualifying", {
  ...fightFields,
  ...playerFields,
  timeLabel: Label,
  levelSprite: Sprite,
  addCountBtn: Button,
  upToggle: VToggle,
  abideToggle: VToggle,
  downToggle: VToggle,
  topToggle: VToggle,
  rankLabel: Label,
  selfCountLabel: Label,
}) {}

/** The ranked season: the player's group in its zones. */
export class LadderArenaItem_qualifyingController extends FightPanel<LadderArenaItem_qualifying> {
  static override readonly View = LadderArenaItem_qualifying;
  static readonly ViewPath = "ladderArena/LadderArenaItem_qualifying";
  protected readonly redKey = RedDef.Red_Ladder_Arena_Qualifying;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("randomChallengeButton", () => this.model.C2SLadderArenaRandomChallenge());
    this.tap("addCountBtn", offerTickets);
    // Tickets are counted in the backpack, so its event redraws the number after a purchase or a
    // fight.
    this.hear(GameEvent.BackpackDataUpdate, this.showTickets);
    for (const tab of TABS) this.addTab(tab.toggle, { onSelect: () => this.showBand(tab) });
  }

  updateData(): void {
    const { view, model } = this;
    const data = model.ladderArenaData;
    this.showBadge();
    // Both answers are needed: the info for the standing and the opponents for the tabs and the
    // own rank.
    if (!data.infoResult || !data.matchInfoReslut) return;
    // Comes before the check of the dan: without one all zones are empty, so the top tab appears
    // with an empty list.
    this.showTabs();
    if (!data.danRow) return;
    this.showTickets();
    this.showBattleReward();

    const { userName, playerLevel, fightPower } = models.LoginModel;
    showPlayer(view, { userName, playerLevel, fightPower });
    this.setPicture("levelSprite", danPicture(data.infoResult.dan));
    view.selfCountLabel.string = String(data.infoResult.score ?? 0);
    view.rankLabel.string = placeText(data.matchInfoReslut.selfRank);
    // For the ranked phase the stamp is the next end of a season.
    this.showCountdown("timeLabel", data.getEndStamp(LadderSeasonType.SEASON_QUALIFYING), {
      format: (seconds) => texts.fill(TIME_LEFT, DateHelper.secondsFormatBriefTime(seconds)),
      endText: texts.get(ENDED),
      // Opponents are not requested here; should the answer bring a new phase that has some, the
      // model asks for them itself.
      onEnd: () => model.C2SLadderArenaInfo(),
    });
  }

  private showTabs(): void {
    const { view } = this;
    // In the top dan every entry belongs to the top group, so the three zones are empty and only
    // the top tab remains. The same happens when there are no opponents at all.
    const zones = ZONES.filter(({ band }) => this.model.ladderArenaData.matchInfoDic.get(band)?.length);
    const shown: Tab[] = zones.length > 0 ? zones : [TOP];
    // Keeps the player's tab across a redraw as long as its zone still has entries.
    const chosen = shown.find(({ toggle }) => view[toggle].isChecked) ?? shown[0]!;
    for (const tab of TABS) view[tab.toggle].node.active = shown.includes(tab);
    // The list is not filled in this method: `showBand` is reached only as the `onSelect` of a
    // tab.
    this.selectTab(chosen.toggle);
  }

  private showBand({ band, sign }: Tab): void {
    const entries = this.model.ladderArenaData.matchInfoDic.get(band) ?? [];
    this.fillList("list_view", entries, LadderRankedItemController, (cell, entry) => cell.setData(entry, sign));
    this.view.noNode.active = entries.length === 0;
  }

  private showTickets(): void {
    this.showCount(TICKETS, this.model.ladderArenaData.ticketCount, globalParam().ladderArenaChallengeLimit);
  }
}

function offerTickets(): void {
  const model = models.LadderArenaModel;
  const data = model.ladderArenaData;
  // The rows are numbered by purchase, starting at 1: after 2 purchases the next one is row 3. A
  // missing row ends the offer just as a used-up limit does.
  const next = DataCache.tables.TbLadderArenaShop.get(data.buyCount + 1);
  if (data.residueBuyCount <= 0 || !next) return TipsManager.toastText(NO_PURCHASE_LEFT);
  ProxyUseProp2.Open((picker) =>
    picker.onData({
      nMax: data.residueBuyCount,
      itemId: next.obtain.itemId,
      count: next.obtain.itemCount,
      money: next.consume.itemId,
      // Prices may differ from row to row, so the total is a sum and not the count times one
      // price: rows of 10, 20 and 20 make 50 for three.
      changeCountCallBack: (count, price) => (price.string = String(data.getConsume(count)[1])),
      suerCallBack: (count) => {
        const [itemId, total] = data.getConsume(count);
        // `itemId` is undefined when the count covers no row, and then nothing is sent. The total
        // is computed again here for the count that was confirmed.
        if (itemId && PlayerHelper.checkEnough(itemId, total, true)) model.C2SLadderArenaBuy(count);
      },
    }),
  );
}
