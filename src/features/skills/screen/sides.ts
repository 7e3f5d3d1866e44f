// What the screens and cells of the twins differ in, beyond what collection/twins.ts says of their models.
import { type Button, FunctionOpenEnum, models, type VButton } from "../../../game/kit.ts";
import type { Collectable } from "../collection/Collectable.ts";
import type { Collection } from "../collection/CollectionModel.ts";
import { ProxyPartnerDetails } from "../details/PartnerDetailsWindow.ts";
import { ProxySkillDetails } from "../details/SkillDetailsWindow.ts";
import { StrengthenKind } from "./StrengthenRewardsWindow.ts";

export interface Side {
  readonly model: Collection;
  /** What the screen lists, in its order. */
  listed(): Collectable[];
  openDetails(cfgId: number): void;
  readonly rulesTextId: number;
  readonly nothingToStrengthen: string;
  readonly alreadyPutOn: string;
  readonly strengthenKind: StrengthenKind;
  readonly summonGate: FunctionOpenEnum;
}

const ownedFirst = (a: Collectable, b: Collectable): number => Number(b.isUnlock) - Number(a.isUnlock);

export const skillSide: Side = {
  get model() {
    return models.SkillModel;
  },
  listed: () => models.SkillModel.items.sort(ownedFirst),
  openDetails: ProxySkillDetails.OpenFor,
  rulesTextId: 900002814,
  nothingToStrengthen: "没有可以升级的技能",
  alreadyPutOn: "当前技能已经装配了",
  strengthenKind: StrengthenKind.Skill,
  summonGate: FunctionOpenEnum.SUMMON_SKILL,
};

export const partnerSide: Side = {
  get model() {
    return models.PartnerModel;
  },
  // The lowest quality does come first.
  listed: () =>
    models.PartnerModel.items
      .filter(({ cfg }) => !cfg.disable)
      .sort((a, b) => ownedFirst(a, b) || a.quality - b.quality),
  openDetails: ProxyPartnerDetails.OpenFor,
  rulesTextId: 900002916,
  nothingToStrengthen: "没有可以升级的同伴",
  alreadyPutOn: "当前同伴已经装配了",
  strengthenKind: StrengthenKind.Partner,
  summonGate: FunctionOpenEnum.SUMMON_PARTNER,
};

/** The skill side has the framework's buttons, with their sound and their pause; the partner side has the engine's. */
export type ButtonKind = typeof Button | typeof VButton;
