import { stop } from "../../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";
import { Color } from "../../../engine/base/Color.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { PlayerHelper } from "../PlayerHelper.ts";
import { ProxyUseProp2, type UseProp2Data } from "./UseProp2Window.ts";
import { ProxyUseProp } from "./UsePropWindow.ts";

const suerCallBack = (count: number): void => TipsManager.toast(`× ${count}`);

function speedUp(): void {
  const data = { itemId: Id.SPEED_UP_TICKET, nMax: 14, nUseCount: 14, nTime: 300, suerCallBack };
  ProxyUseProp.Open((picker) => picker.onData({ ...data, descContent: texts.get(900000300) }));
}

function refit(): void {
  const data = { itemId: Id.MOUNT_REFIT_GUIDE, itemCount: 25, nMax: 25, times: 50, suerCallBack };
  ProxyUseProp.Open((picker) => {
    picker.onData({ ...data, descContent: texts.get(900020104) });
    picker.showItemCount();
  });
}

const buy = (data: UseProp2Data, each: number) => () =>
  ProxyUseProp2.Open((picker) =>
    picker.onData({
      ...data,
      money: Id.DIAMOND,
      suerCallBack,
      changeCountCallBack(count, label) {
        label.string = String(count * each);
        label.color = Color.hex(PlayerHelper.checkEnough(Id.DIAMOND, count * each) ? "#3F2A1D" : "#C84625");
      },
    }),
  );

function convert(): void {
  const data = { itemId: Id.FOSSIL, transformId: Id.POTENTIAL, transformCount: 3, nMin: 1, nMax: 7, nUseCount: 1 };
  ProxyUseProp.OpenPropTransform((picker) =>
    picker.onInitView({ ...data, descContent: texts.get(900000961), suerCallBack }),
  );
}

stop("UsePropView with a time", { way: [speedUp] });
stop("UsePropView with an amount", { way: [refit, "addBtn10"] });
stop("UseProp2View", { way: [buy({ itemId: Id.RADISH, count: 10, nMax: 10_000, showBtn10: true }, 50), "addBtn10"] });
stop("UseProp2View without steps of ten", { way: [buy({ itemId: Id.CHALLENGE, nMax: 5 }, 30)] });
stop("PropTransform", { way: [convert, "addBtn10"] });
