import type { BaseModel } from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";

const GM_PAY = 14;

/** Under the test login nobody takes money: a GM command has the server deliver the goods as if it were paid. */
export function payAsTester(goodsId: number): void {
  ProtoService.C2S_3_1({ gmCommandId: GM_PAY, param: `${goodsId} 1` });
}

/** The command's answer says nothing that the purchase needs, but an unheard one would keep the screen blocked. */
export const hearTesterPayments = (model: BaseModel): void => model.RegisterNetListener(ProtoCmdData.CMD_3_1);
