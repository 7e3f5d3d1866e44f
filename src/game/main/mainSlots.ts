/*
 * What features bring to the main screen and the navigation bar. Each enters its own when it is loaded. In a test that
 * hasn't loaded a feature, its button doesn't show and its tab stays locked.
 */
import type { FunctionOpenEnum } from "../../config/enums.ts";
import type { ChatChannel, CopyTypeEnum } from "../../config/openEnums.ts";
import type { Component } from "../../engine/core/Component.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { LayerType } from "../../framework/layers/ViewParams.ts";
import type { BaseController } from "../../framework/mvc/BaseController.ts";
import type { CellClass } from "../../framework/mvc/UIController.ts";
import { slot, slots, slotTable } from "../../framework/slots/slots.ts";
import type { WireInteger } from "../../framework/text/NumberHelper.ts";
import type { EquipElementResult } from "../../net/messages/equipment.ts";
import type { FunctionPreviewInfo } from "../previews/FunctionPreviewModel.ts";
import { entryNames } from "./columns/entries.ts";

// The two columns

/** What stands behind an entry of either column. Its functions, gate and badge are in `columns/entries.ts`. */
export interface EntryOwner {
  open(): void;
  /** Whether one of the entry's functions is on offer now, where the gate or the activity alone doesn't say that. */
  isActive?(id: FunctionOpenEnum): boolean;
  /** For an entry with a countdown: the offer that it counts for. */
  offer?(): Offer | undefined;
  /** For the discount, whose window closes with its icon. */
  close?(): void;
}

export interface Offer {
  /** In the server's milliseconds. */
  readonly end: WireInteger;
  /** The novice gift's icon shows these goods. */
  readonly shopGoodsId?: number;
}

export const functionEntries = slotTable("functionEntries", slot<EntryOwner>(), entryNames);

// Single buttons

export const mainOpeners = slots("mainOpeners", {
  userCombatAttributeBtn: slot<() => void>(),
  /** With the channel that the line shows, once it shows any. */
  chatBtn: slot<(channel: ChatChannel | undefined) => void>(),
  redPacketBtn: slot<() => void>(),
  gmBtn: slot<() => void>(),
  debugBtn: slot<() => void>(),
  battleToolBtn: slot<() => void>(),
  // These two open by themselves.
  functionUnlock: slot<(preview: FunctionPreviewInfo, onClosed: () => void) => void>(),
  powerSaving: slot<(layer: LayerType) => void>(),
});

/** Called once a login, in this order, when the screen stands. Each decides by itself whether its dialog opens. */
export const ENTRY_DIALOGS = ["CreateRoleGift", "DiscountBenefits", "AncientGift"] as const;
export const entryDialogs = slotTable("entryDialogs", slot<() => void>(), ENTRY_DIALOGS);

// The navigation bar

export interface NavigationPage<Part = never> {
  /** A tap names no part, a jump may. */
  open(part?: Part): void;
  /** Closes its windows, also one that still loads: the player has gone on. */
  close(): void;
  /** The part that shows, for who opens it again. */
  part?(): Part | undefined;
}

export const navigationPages = slots("navigationPages", {
  Role: slot<NavigationPage<FunctionOpenEnum> & { isOpen(): boolean }>(),
  Partner: slot<NavigationPage>(),
  Uncharted: slot<NavigationPage<CopyTypeEnum>>(),
  Home: slot<NavigationPage>(),
  /** `leave` closes all that was opened from the hall too. */
  Family: slot<NavigationPage & { leave(): void }>(),
});

/** Windows without a tab that make way for every change of tabs. */
export const closedByTabs = slotTable("closedByTabs", slot<() => void>(), ["Shop", "Chat"]);

// The box panel

export interface EquipmentSlot extends BaseController {
  onEquipmentInfo(piece: EquipElementResult | undefined, touchable?: boolean, showDress?: boolean): void;
  onDressFlag(part: number): void;
  addEff(): void;
}

/** One class for all special cells: the first call tells a cell what it is. */
export interface SpecialCell extends BaseController {
  onMountRideChange(): void;
  onArtifactChange(): void;
  /** 0 for none. */
  onHalidom(halidomId: number): void;
  onSoul(): void;
  onWing(): void;
  onFuture(): void;
  onRedDotNumUpdate(event: string, key: string): void;
}

export interface BoxWidget extends BaseController {
  readonly view: { readonly openBoxBtn: Component; readonly boxSprite: Node | Component };
}

/** Pooled children, each centred on its place: slots of 82, special cells of 108 × 174 and of 76, the box of 520 × 150. */
export const panelWidgets = slots("panelWidgets", {
  slot: slot<CellClass<EquipmentSlot>>(),
  /** For the mount and the artifact. */
  tallCell: slot<CellClass<SpecialCell>>(),
  smallCell: slot<CellClass<SpecialCell>>(),
  box: slot<CellClass<BoxWidget>>(),
});
