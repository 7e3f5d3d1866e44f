/*
 * Declares the card's requests to the server as a table. A row pairs a command with a log label
 * and, where needed, a function that wraps the caller's argument as `{ value }` and an `apply`
 * that hands the answer to the card's model. The rename, gender and settings rows have no `apply`,
 * so no answer of theirs reaches the model from here.
 */
import type { GenderType } from "../../../config/openEnums.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import {
  BaseInfoPanel_ChangeGender_SubCMD,
  BaseInfoPanel_ChangeGenderCount_SubCMD,
  BaseInfoPanel_ChangeName_SubCMD,
  BaseInfoPanel_ChangeNameCount_SubCMD,
  BaseInfoPanel_GiftCode_SubCMD,
  BaseInfoPanel_SettingInfo_SubCMD,
} from "../../../net/commands/player.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

/**
 * Looked up at each call, so loading this module doesn't need the model yet.
 */
const model = () => models.BaseInfoPanelModel;

export const BaseInfoPanelService = serviceOf("BaseInfoPanelService", {
  changeName: row(BaseInfoPanel_ChangeName_SubCMD, { log: "修改名字结果：" }, (value: string) => ({ value })),
  changeGender: row(BaseInfoPanel_ChangeGender_SubCMD, { log: "修改性别结果：" }, (value: GenderType) => ({ value })),
  settingsInfo: row(BaseInfoPanel_SettingInfo_SubCMD, { log: "设置结果：" }),
  applyGiftCode: row(
    BaseInfoPanel_GiftCode_SubCMD,
    { log: "兑换礼包：", apply: (result) => model().onApplyGiftCodeRet(result) },
    (value: string) => ({ value }),
  ),
  changeNameCount: row(BaseInfoPanel_ChangeNameCount_SubCMD, {
    log: "改名次数：",
    // An answer that leaves the value out is passed on as 0.
    apply: ({ value = 0 }) => model().onChangeNameCountRet(value),
  }),
  changeGenderCount: row(BaseInfoPanel_ChangeGenderCount_SubCMD, {
    log: "改性别次数：",
    apply: ({ value = 0 }) => model().onChangeGenderCountRet(value),
  }),
});
