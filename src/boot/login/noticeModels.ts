import { BaseModel } from "../../framework/models/BaseModel.ts";
import type {
  Login_GameNoticeInfo,
  Login_GamePacketProtocolInfo,
  Login_UnvailNoticeInfo,
} from "../../net/login/loginRecords.ts";

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    NoticeModel: NoticeModel;
    NoticeUnavailModel: NoticeUnavailModel;
    MainPacketProtocolModel: MainPacketProtocolModel;
  }
}

/** What the login service has to say. It is known before anybody is logged in, and a logout leaves it. */
class ServiceNews extends BaseModel {
  static override readonly outlastsRoles = true;
}

export class NoticeModel extends ServiceNews {
  gameNoticeList: readonly Login_GameNoticeInfo[] | undefined;

  setGameNoticeList(list: readonly Login_GameNoticeInfo[]): void {
    this.gameNoticeList = list;
  }
}

export class NoticeUnavailModel extends ServiceNews {
  /** Of the chosen server, when that is under maintenance. */
  notice: Login_UnvailNoticeInfo | undefined;
}

export class MainPacketProtocolModel extends ServiceNews {
  PacketProtocolList: readonly Login_GamePacketProtocolInfo[] | undefined;

  /** The agreements that hold for this build. */
  get protocol(): Login_GamePacketProtocolInfo | undefined {
    return this.PacketProtocolList?.[0];
  }
}

/** The service writes line breaks as a backslash and an n. What its operator has left empty may be no text at all. */
export const withLineBreaks = (text: string | null | undefined): string => (text ?? "").replaceAll("\\n", "\n");
