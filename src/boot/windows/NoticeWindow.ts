/*
 * Shows the game's notices in a scrolling list whose entries are as high as their texts need. The
 * proxy opens the window only if NoticeModel holds at least one notice. The controller then fills
 * the list, and each item reports its height back so that the list can place the entries after it.
 */
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { Layout } from "../../engine/widgets/Layout.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import type { Login_GameNoticeInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { withLineBreaks } from "../login/noticeModels.ts";

export class NoticeItem extends viewOf("NoticeItem", { Title: Label, LabelContent: RichText }) {}

export class NoticeItemController extends UIController<NoticeItem> {
  static override readonly View = NoticeItem;
  /** Answers how high the notice has become. */
  show({ noticeTitle, noticeContent }: Login_GameNoticeInfo): number {
    this.view.Title.string = noticeTitle;
    this.view.LabelContent.string = withLineBreaks(noticeContent);
    // The layout is brought up to date at once, because the height read on the next line would
    // otherwise still be that from before the new text.
    this.node.getComponent(Layout)?.updateLayout();
    return this.node.transform!.height;
  }
}
registerComponents(NoticeItemController);

export class NoticeView extends viewOf("NoticeView", { BtnMask: Node, BtnClose: Button, TableView: VirtualList }) {}

export class NoticeController extends UIController<NoticeView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "onClose");
    this.tap("BtnClose", "onClose");
    // A missing server id is checked as 0. For an arraigned server the method stops before filling
    // the list; the window still opens, with both ways of closing it already wired.
    const { LoginModel, NoticeModel } = ModelManager.instance;
    // Reviewers see an empty board.
    if (NetConfig.instance.IsArraignedServer(LoginModel.serverId ?? 0)) return;
    this.fillList("TableView", NoticeModel.gameNoticeList ?? [], NoticeItemController, (item, notice, index) => {
      // The height is known only after the item has its text, so the list learns it here, entry by
      // entry.
      this.view.TableView.updateItemCustomSize(index, item.show(notice));
    });
    this.view.TableView.scrollTo(0);
  }

  onClose(): void {
    ProxyNotice.Close();
  }
}

export class ProxyNotice extends proxyOf({
  view: NoticeView,
  controller: NoticeController,
  prefab: "uiprefab/NoticeView",
  layer: LayerType.System,
  close: "destroyRelease",
  closeDefaults: { release: true },
}) {
  /** Nothing opens when there is no news. */
  static override Open(
    onOpened?: ((controller: NoticeController) => void) | null,
    onClosed?: (() => void) | null,
    layer?: LayerType,
  ): void {
    // A missing list and an empty one are treated alike. In both cases neither onOpened nor
    // onClosed is called, so callers mustn't wait for them.
    if (ModelManager.instance.NoticeModel.gameNoticeList?.length) super.Open(onOpened, onClosed, layer);
  }
}
