/*
 * Lists the GM commands that testers can choose, numbered by an enum that the server's handlers
 * use too.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { rows } from "../../tables/rows.ts";
import { Goods } from "../shop/rows/goods.ts";

/**
 * MAIL and VETERAN count on from DAYS and are 102 and 103, so an entry put between them would
 * shift the numbers after it.
 */
export enum Gm {
  ITEM = 1,
  MISSION = 2,
  TOLLGATE = 7,
  PAY = 14,
  DAYS = 101,
  MAIL,
  VETERAN,
}

// In a description the second line names the parameters; param holds an example in that order,
// with numbers separated by spaces.
rows("GMCommand", [
  { id: Gm.ITEM, desc: "发放道具 Grant an item\nitemId count", param: `${Id.DIAMOND} 1000` },
  { id: Gm.MISSION, desc: "完成主线任务 Finish the main mission\n无参数 no parameter", param: "" },
  { id: Gm.TOLLGATE, desc: "下次登录时跳关 Move at the next login\ntollgateId", param: "111" },
  { id: Gm.PAY, desc: "测试支付 Pay for goods\ngoodsId count", param: `${Goods.STAR_PINCH} 1` },
  { id: Gm.DAYS, desc: "推进日期 Move everybody's clock\ndays", param: "1" },
  {
    id: Gm.MAIL,
    desc: "寄一封带礼物的信 Send a mail with gifts\nitemId count itemId count …",
    param: `${Id.DIAMOND} 100 ${Id.COIN} 5000`,
  },
  { id: Gm.VETERAN, desc: "下次登录时成为老玩家 Veteran at the next login\n无参数 no parameter", param: "" },
]);
