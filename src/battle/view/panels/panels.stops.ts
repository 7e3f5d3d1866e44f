import { Monster } from "../../../../sandbox/tables/world/battle/ids.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { BBattleMgr } from "../../world/BBattleMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { ProxyBattleFailed } from "./BattleFailedWindow.ts";
import { ProxyBattleVs } from "./BattleVsWindow.ts";

/** Long enough to be looked at. */
const SHOWN_SECONDS = 60;

const meetBoss = (id: Monster) => (): void => {
  const modelId = DataCache.tables.TbMonster.get(id)?.characterId_ref?.modelId ?? 0;
  ProxyBattleVs.Open((panel) => panel.SetData(MapEnum.HANGUP, { modelId }, SHOWN_SECONDS));
};

function meetPlayer(): void {
  BBattleMgr.instance.ChangeMapEnum(MapEnum.PVP);
  const other = { factionId: DataCache.tables.TbFaction.getDataList()[2]?.id };
  ProxyBattleVs.Open((panel) => panel.SetData(MapEnum.PVP, { other }, SHOWN_SECONDS));
}

const changePower = (change: bigint) => (): void => ProxyTips.OpenFightTip((tip) => tip.onInitView(128_600n, change));

stop("BattleCanvesView", { battle: true, way: [({ wait }) => wait(4)] });
stop("BattleCanvesView raised", { battle: true, way: ["menuBtnItemBox", ({ wait }) => wait(4)] });
stop("BattleVsView boss", { way: [meetBoss(Monster.PARASOL_KING)] });
stop("BattleVsView boss of sequence frames", { way: [meetBoss(Monster.GENERAL_TEAPOT)] });
stop("BattleVsView two heroes", { way: [meetPlayer] });
stop("BattleFailedView", { way: [() => ProxyBattleFailed.Open()] });
stop("FightTips up", { way: [changePower(12_345n)] });
stop("FightTips down", { way: [changePower(-1500n)] });
stop("ItemDataDetailsView passive skill", { page: "battle", way: ["PassiveSkillItem[2]"] });
