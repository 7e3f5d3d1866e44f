/*
 * Importing this module is enough to make it work: it registers its model classes and then fills
 * the player and notice slots of the network code. Each slot function looks its model up at the
 * moment of the call and passes on what it was given.
 */
import { ModelManager, registerModel } from "../../framework/models/ModelManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { netSlots } from "../../net/slots.ts";
import "../windows/RichTextEventHandler.ts";
import "../windows/SelectServerExit.ts";
import { LoginModel } from "../../game/player/LoginModel.ts";
import { LoginBroadcastModel } from "./LoginBroadcastModel.ts";
import { MainPacketProtocolModel, NoticeModel, NoticeUnavailModel } from "./noticeModels.ts";

// Plugs the player and what the login service says into the rooms that ask for them.

for (const model of [LoginModel, NoticeModel, NoticeUnavailModel, MainPacketProtocolModel, LoginBroadcastModel]) {
  registerModel(model);
}
const models = ModelManager.instance;

netSlots.player = {
  onUserInfo: (user) => models.LoginModel.onUserInfo(user),
  onBackpackDataPush: (push) => models.LoginModel.onBackpackDataPush(push),
  onPlayerLevel: (level) => models.LoginModel.onPlayerLevel(level),
  onUserPropertyPush: (push) => models.LoginModel.onUserPropertyPush(push),
};

netSlots.notices = {
  setGameNoticeList: (list) => models.NoticeModel.setGameNoticeList(list),
  setPacketProtocolList: (list) => {
    // Assigned as a property, since this model has no setter method; its `protocol` getter then
    // reads the first entry.
    models.MainPacketProtocolModel.PacketProtocolList = list;
  },
  setMaintenanceNotice: (notice) => {
    models.NoticeUnavailModel.notice = notice;
  },
};

// A function and not a value, so the time is read from the model at each call instead of once at
// import.
DateHelper.serverOpenTime = () => models.LoginModel.serverOpenTime;
