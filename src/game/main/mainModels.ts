import type { ChatChannel } from "../../config/openEnums.ts";
import { modelsAs } from "../../framework/models/modelsAs.ts";
import type { ChatNotify } from "../../net/messages/chat.ts";
import type { EquipElementResult } from "../../net/messages/equipment.ts";
import type { HalidomInfoResult } from "../../net/messages/relics.ts";
import type { FunctionPreviewInfo } from "../previews/FunctionPreviewModel.ts";

interface Notices {
  readonly count: number;
  Get(index: number): ChatNotify | undefined;
}

/** What the main screen and the navigation bar read of the features' models. */
export interface MainModels {
  EquipmentModel: {
    readonly equipPardMap: { get(part: number): EquipElementResult | undefined };
    /** Out of the box, and neither worn nor sold yet. */
    readonly tempEquipList: readonly EquipElementResult[];
    /** By how much the piece that was just put on changes each property. */
    getTempPropertyMap(): ReadonlyMap<number, number>;
    clearTempPropertyMap(): void;
    getMainBoxIsShow(): boolean;
    setMainBoxIsShow(shown: boolean): void;
  };
  HalidomModel: { readonly halidomInfoResult: HalidomInfoResult | undefined };
  ChatModel: {
    readonly ChatData: { GetNotifyList_ChannelId(channel: ChatChannel): Notices | undefined };
    getSystemTextContent(text: string): string;
  };
  MissionModel: {
    readonly mainMissionInfo: { readonly curMissionId?: number; readonly canReceive?: boolean } | undefined;
    getMainMissionDesc(): string;
    receiveMainMissionRewardsReq(): void;
  };
  GuideModel: { getGuideId(): number; setGuideId(guideId: number): void };
  FunctionPreviewModel: {
    onInfoReq(onOk: () => void): void;
    hasNewOpen(found: (show: boolean, preview?: FunctionPreviewInfo) => void): void;
    getFirstFunctionInfo(): FunctionPreviewInfo | undefined;
    checkRed(): void;
  };
  PowerSavingModel: { getuserActiveTimeLimit(): number };
}

export const mainModels = modelsAs<MainModels>();
