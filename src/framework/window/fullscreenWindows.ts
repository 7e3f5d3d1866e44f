import { slot, slotTable } from "../slots/slots.ts";

/** Windows that cover the whole screen, by id; what lies below them needn't be drawn. A proxy plugs its own in. */
export const fullscreenWindows = slotTable("fullscreenWindows", slot<true>(), [
  "CopyView",
  "ShopView",
  "HomeView",
  "MiningView",
  "InstituteView",
  "FamilyView",
  "ArenaView",
  "ArenaBattleView",
  "CopyBattleView",
  "PowerSavingView",
  "PassCardFundView",
  "PassCardDetailView",
  "PrivilegeCardDetailView",
  "LimitSprintDetail",
  "LimitSprintShop",
  "RankView",
  "AppearanceView",
  "SoulCopy",
  "FactionTransferAnim",
  "LuckyGachaponView",
  "HomeAltarView",
  "HomeFarmView",
  "FactionPreviewView",
  "CopyReadyEnterView",
]);
