import { slot, slotTable } from "../../framework/slots/slots.ts";
import type { ResponseHandler } from "../connection/AnswerListeners.ts";
import { GameNetManager } from "../connection/GameNetManager.ts";
import type { GameNetNode } from "../connection/GameNetNode.ts";

/** The services in the order in which they register: the last handler of a command is the one that counts. */
const SERVICES = [
  "LoginService",
  "GmService",
  "EquipService",
  "MissionService",
  "FactionService",
  "HookService",
  "SkillService",
  "PartnerService",
  "MailService",
  "HalidomService",
  "MountService",
  "MagicNetService",
  "HandbookService",
  "ArenaService",
  "ArtifactService",
  "RankService",
  "AppearanceService",
  "BaseInfoPanelService",
  "FriendService",
  "SoulService",
  "CopyService",
  "AdService",
  "HomeInstituteService",
  "HomeMiningService",
  "FamilySingleBossService",
  "SevenDayLoginService",
  "PrivilegeCardService",
  "PassCardService",
  "PassCardDetailService",
  "LuckyGachaponService",
  "HomeAltarService",
  "HomeFarmService",
  "InviteFriendService",
  "GameClubService",
  "PassTollgateService",
  "GrownRoadService",
  "LimitChargeService",
] as const;

export type ServiceName = (typeof SERVICES)[number];

interface Heard {
  readonly id: number;
  readonly hear: ResponseHandler;
}

/** A service enters what it hears as soon as its feature is loaded; it hears it after the registration. */
export const services = slotTable("services", slot<readonly Heard[]>([]), SERVICES);

/** Connects the services with the server's answers and pushes. */
export class NetRegisterManager {
  private static singleton?: NetRegisterManager;
  private node?: GameNetNode;

  static get instance(): NetRegisterManager {
    NetRegisterManager.singleton ??= new NetRegisterManager();
    return NetRegisterManager.singleton;
  }

  /** Once for a connection's whole life: a model may have taken over some of the commands since. */
  registerCmd(): void {
    const node = GameNetManager.instance.tryCreate();
    if (node === this.node) return;
    this.node = node;
    for (const service of SERVICES) {
      for (const { id, hear } of services[service]) node.setResponeHandler(String(id), hear);
    }
  }
}
