import { ModelManager, registerModel } from "../../framework/models/ModelManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { netSlots } from "../../net/slots.ts";
import { type GameParts, gameParts } from "../gameParts.ts";
import { MainPacketAgeProtocolController, ProxyMainPacketAgeProtocol } from "../windows/AgreementTextWindow.ts";
import { ProxyLogin } from "../windows/LoginWindow.ts";
import { ProxyNoticeUnavail } from "../windows/NoticeUnavailWindow.ts";
import { ProxySelectServer } from "../windows/SelectServerWindow.ts";
import "../windows/RichTextEventHandler.ts";
import "../windows/SelectServerExit.ts";
import { LoginBroadcastModel } from "./LoginBroadcastModel.ts";
import { LoginModel } from "./LoginModel.ts";
import { MainPacketProtocolModel, NoticeModel, NoticeUnavailModel } from "./noticeModels.ts";

// Plugs the player, what the login service says, and the windows of the login into the rooms that ask for them.

for (const model of [LoginModel, NoticeModel, NoticeUnavailModel, MainPacketProtocolModel, LoginBroadcastModel]) {
  registerModel(model);
}
const models = ModelManager.instance;

Object.assign(gameParts, {
  ProxyLogin,
  ProxySelectServer,
  ProxyMainPacketAgeProtocol,
  MainPacketAgeProtocolController,
  ProxyNoticeUnavail,
} satisfies Partial<GameParts>);

netSlots.player = {
  onUserInfo: (user) => models.LoginModel.onUserInfo(user),
  onBackpackDataPush: (push) => models.LoginModel.onBackpackDataPush(push),
  onPlayerLevel: (level) => models.LoginModel.onPlayerLevel(level),
  onUserPropertyPush: (push) => models.LoginModel.onUserPropertyPush(push),
};

netSlots.notices = {
  setGameNoticeList: (list) => models.NoticeModel.setGameNoticeList(list),
  setPacketProtocolList: (list) => {
    models.MainPacketProtocolModel.PacketProtocolList = list;
  },
  setMaintenanceNotice: (notice) => {
    models.NoticeUnavailModel.notice = notice;
  },
};

DateHelper.serverOpenTime = () => models.LoginModel.serverOpenTime;
