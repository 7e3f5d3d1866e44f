/*
 * Names the road's requests and the server's push, and ties each to its command and log label.
 * Only the push has an `apply`: it hands the changed missions to `GrownRoadModel`, whose open
 * pages then redraw on its events.
 */
import { models } from "../../../game/kit.ts";
import {
  GrownRoad_Info_SubCMD,
  GrownRoad_Mission_Push_SubCMD,
  GrownRoad_Receive_SubCMD,
  GrownRoad_ReceiveGrand_SubCMD,
} from "../../../net/commands/missions.ts";
import { labelled, row, serviceOf } from "../../../net/services/service.ts";

export const GrownRoadService = serviceOf("GrownRoadService", {
  GrownRoadInfo: row(GrownRoad_Info_SubCMD, labelled("成长之路【信息】")),
  GrownRoadReceive: row(GrownRoad_Receive_SubCMD, labelled("成长之路【领取】"), (value: number) => ({ value })),
  GrownRoadReceiveGrand: row(GrownRoad_ReceiveGrand_SubCMD, labelled("成长之路【领取大奖】")),
  GrownRoadMissionPush: row(GrownRoad_Mission_Push_SubCMD, {
    ...labelled("成长之路任务变化推送"),
    apply: (missions) => models.GrownRoadModel.S2SGrownRoadMissionPush(missions),
  }),
});
