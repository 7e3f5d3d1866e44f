/*
 * Holds, for each kind of pass or fund, what its banner shows and what a tap on it does.
 * listedKinds goes through a fixed order and keeps the kinds that are available at the moment of
 * the call. Most of the opening depends on the state in the models, while the two arena funds are
 * reached through slots that are filled from elsewhere.
 */
import { slot, slots } from "../../../framework/slots/slots.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { FunctionOpenEnum as Feature, FunctionManager, models, RedDef } from "../../../game/kit.ts";
import type { FundKind } from "../../passcard/funds/funds.ts";
import { ProxyPassCardFund } from "../../passcard/funds/PassCardFundWindow.ts";
import { ProxyPassCardTollgateFund } from "../../passcard/funds/PassCardTollgateFundWindow.ts";
import { PassCardEnum as Kind } from "../../passcard/PassCardEnum.ts";
import { ProxyPassCardDetail } from "../../passcard/passes/PassCardDetailWindow.ts";

/** The arenas enter their own funds. */
export const arenaFunds = slots("arenaFunds", {
  ARENA_FUND: slot<{ open(): void }>(),
  ARENA_FUND_CROSS: slot<{ open(): void; isOpen(): boolean }>(),
});

interface Entry {
  /** The function that gives it its name. */
  readonly feature: Feature;
  readonly picture: string;
  readonly redKey: string;
  /** Where the function's being open doesn't say it. */
  isListed?(): boolean;
  open(): void;
}

const isOpen = (feature: Feature): boolean => FunctionManager.instance.IsOpen(feature);
/**
 * An activity has to be in its "OPERATE" stage; the function's gate isn't asked.
 */
const runs = (feature: Feature): boolean => ActivityManager.instance.IsActivityOpen(feature, "OPERATE");

function openFund(kind: FundKind): void {
  // Both funds share one window, so it has to be told which of them to show.
  if (models.PassCardModel.stateOf(kind)) ProxyPassCardFund.Open((window) => window.updateView(kind));
  else models.PassCardModel.infoReq(kind);
}

/** An entry whose state hasn't arrived asks for it, and opens nothing yet. */
export const passCardEntries: Record<Kind, Entry> = {
  [Kind.GRADE_FUND]: {
    feature: Feature.FUND_PLAYER_GRADE,
    picture: "grade",
    redKey: RedDef.Red_PassCard_GradeFund_Item,
    open: () => openFund(Kind.GRADE_FUND),
  },
  [Kind.BOX_FUND]: {
    feature: Feature.FUND_TREASURE_BOX,
    picture: "box",
    redKey: RedDef.Red_PassCard_BoxFund_Item,
    open: () => openFund(Kind.BOX_FUND),
  },
  [Kind.ARENA_FUND]: {
    feature: Feature.FUND_ARENA,
    picture: "arena",
    redKey: RedDef.Red_PassCard_ArenaFund_Item,
    // An open gate isn't enough: with the slot unfilled the banner would be there, but its tap
    // would do nothing.
    isListed: () => arenaFunds.ARENA_FUND !== undefined && isOpen(Feature.FUND_ARENA),
    open: () => arenaFunds.ARENA_FUND?.open(),
  },
  [Kind.ARENA_FUND_CROSS]: {
    feature: Feature.FUND_ARENA_CROSS,
    picture: "arenaCross",
    redKey: RedDef.Red_PassCard_CrossArenaFund_GetAll,
    // The false matters. An undefined from an unfilled slot would make listedKinds fall back on
    // the function's gate.
    isListed: () => arenaFunds.ARENA_FUND_CROSS?.isOpen() ?? false,
    open: () => arenaFunds.ARENA_FUND_CROSS?.open(),
  },
  [Kind.PASS_CARD_ACTIVE]: {
    feature: Feature.ACTIVE_PASS_CARD,
    picture: "active",
    redKey: RedDef.Red_PassCard_Active_Item,
    isListed: () => runs(Feature.ACTIVE_PASS_CARD),
    open() {
      const model = models.PassCardDetailModel;
      if (model.passCardActiveInfo) ProxyPassCardDetail.Open((window) => window.updateView(Kind.PASS_CARD_ACTIVE));
      else model.passCardActiveInfoReq();
    },
  },
  [Kind.PASS_CARD_FARM]: {
    feature: Feature.FARM_PASS_CARD,
    picture: "farm1",
    redKey: RedDef.Red_PassCard_Farm_Item,
    isListed: () => runs(Feature.FARM_PASS_CARD),
    open() {
      const model = models.PassCardDetailModel;
      if (model.passCardFarmInfo) ProxyPassCardDetail.Open((window) => window.updateView(Kind.PASS_CARD_FARM));
      else model.passCardFarmInfoReq();
    },
  },
  [Kind.TOLLGATE_FUND]: {
    feature: Feature.FUND_TOLLGATE,
    picture: "tollgate",
    redKey: RedDef.Red_PassCard_TollgateFund_Item,
    open: () => ProxyPassCardTollgateFund.Open(),
  },
};

/**
 * The banners appear in this order. The compiler demands an entry for each kind, but not a place
 * here, and a kind that is left out is never listed.
 */
const ORDER = [
  Kind.GRADE_FUND,
  Kind.BOX_FUND,
  Kind.ARENA_FUND,
  Kind.ARENA_FUND_CROSS,
  Kind.PASS_CARD_ACTIVE,
  Kind.PASS_CARD_FARM,
  Kind.TOLLGATE_FUND,
];

/**
 * The gate of the feature decides just where an entry has no isListed, as for GRADE_FUND. A false
 * from isListed stands, since ?? replaces only null and undefined.
 */
export const listedKinds = (): Kind[] =>
  ORDER.filter((kind) => passCardEntries[kind].isListed?.() ?? isOpen(passCardEntries[kind].feature));
