/*
 * Runs the navigation bar: which tab is selected, which page it opens, and which locks and badges
 * show. Taps arrive through the toggles and jumps through game events; both end in `onTab`, which
 * closes what is open and then opens the chosen page from `navigationPages`. Box is the exception,
 * since it raises a flag in EquipmentModel and sends an event to which the main screen makes room.
 * Locks are worked out from the `tabs` table when the window registers its events and again
 * whenever a function opens or closes, and badges are redrawn after them.
 */
import { FunctionOpenEnum, GeneralItemId } from "../../../config/enums.ts";
import type { CopyTypeEnum } from "../../../config/openEnums.ts";
import { Toggle } from "../../../engine/widgets/Toggle.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { UINodeHelper } from "../../../framework/nodes/UINodeHelper.ts";
import { NumberHelper } from "../../../framework/text/NumberHelper.ts";
import { say } from "../../../framework/text/say.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { VToggle } from "../../../framework/widgets/VToggle.ts";
import { Afterimage } from "../../../framework/window/Afterimage.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { isDotLit } from "../../redDots/dots.ts";
import { mainModels } from "../mainModels.ts";
import { closedByTabs, type NavigationPage, navigationPages } from "../mainSlots.ts";
import { Bubbles } from "./Bubbles.ts";
import { NavigationView } from "./NavigationView.ts";
import { isUnlocked, TAB_NAMES, type TabName, tabs } from "./tabs.ts";
import "../../../framework/motion/quickTweens.ts";

/** The Box tab's page is a panel of the main screen. */
const hasPage = (name: TabName): boolean => name === "Box" || navigationPages[name] !== undefined;

/**
 * The six tabs along the lower edge, of which at most one is selected. Every change closes all pages first, so the old tab
 * has to be deselected before the new one is selected: the toggles' group and `jump` both keep that order.
 */
export class NavigationController extends UIController<NavigationView> {
  private readonly bubbles = new Bubbles(this);

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // No MainBoxShowState goes out here: the box panel starts hidden, so only the model's flag has
    // to be brought into line.
    mainModels.EquipmentModel.setMainBoxIsShow(false);
    for (const name of TAB_NAMES) {
      this.whenToggled(this.toggleOf(name), (selected) => this.onTab(name, selected));
      this.tap(`lockFlag${name}`, () => this.onLock(name));
    }
    this.hear(GameEvent.FunctionOpenChanged, this.checkLock);
    this.hear(GameEvent.OnRedDotNumUpdate, this.OnRedDotNumUpdateHandler);
    this.hear(GameEvent.FactionOpenAwakenView, () => this.jumpToRole());
    // An event without data carries null, which becomes undefined so that the page opens as it
    // does by default.
    this.hear(GameEvent.JumpToSkill, (_event, page: FunctionOpenEnum | null) => this.jumpToRole(page ?? undefined));
    this.hear(GameEvent.JumpToBox, () => this.jump("Box"));
    this.hear(GameEvent.JumpToHome, () => this.jump("Home"));
    this.hear(GameEvent.JumpToUncharted, (_event, copyType: CopyTypeEnum | null) =>
      this.jump("Uncharted", () => navigationPages.Uncharted?.open(copyType ?? undefined)),
    );
    this.hear(GameEvent.NavigationCloseAll, this.onCloseAll);
    // Unchecking the toggle is enough, because its handler then runs `onTab("Box", false)`, which
    // lowers the flag and tells the layout.
    this.hear(GameEvent.MainBoxHide, () => {
      this.view.menuBtnItemBox.isChecked = false;
    });
    this.checkLock();
    this.bubbles.setUp();
  }

  /** The page is made anew below what is open: its texts are in the old language. It hears of the change itself first. */
  override OnLanguageChanged(): void {
    super.OnLanguageChanged();
    this.scheduleOnce(() => {
      const name = TAB_NAMES.find((tab) => this.toggleOf(tab).isChecked);
      if (!name || name === "Box") return;
      // The part on show has to be read before `close`, as it belongs to the open page; a page
      // without `part` is simply opened with undefined.
      const page: NavigationPage<unknown> | undefined = navigationPages[name];
      const part = page?.part?.();
      page?.close();
      page?.open(part);
    });
  }

  // Locks and badges

  checkLock(): void {
    // A tab is locked when its slot holds no page, even if its function is open. The badges come
    // last because, by default, they depend on the same unlocking.
    for (const name of TAB_NAMES) {
      const isLocked = !hasPage(name) || !isUnlocked(tabs[name]);
      this.view[`lockFlag${name}`].node.active = isLocked;
      UINodeHelper.setGray(this.toggleOf(name).node, isLocked);
    }
    this.CheckRedNode();
  }

  private onLock(name: TabName): void {
    // Asking with `true` also tells the player the unmet condition. The && stops at the first
    // closed function, so one tap gives one message. For Home, HOME_INSTITUTE is asked first and
    // HOME_ALL second; the toast comes when both are open and the tab is locked all the same, as
    // it is without a page.
    const { tells, unlockedBy } = tabs[name];
    const isOpen = (id: FunctionOpenEnum): boolean => FunctionManager.instance.checkFunctionOpen(id, true);
    if (isOpen(tells ?? unlockedBy[0]) && isOpen(unlockedBy[0])) TipsManager.toast(say("敬请期待！"));
  }

  CheckRedNode(): void {
    for (const name of TAB_NAMES) this.showBadge(name);
  }

  OnRedDotNumUpdateHandler(_event: string, key: string): void {
    for (const name of TAB_NAMES) if (tabs[name].redKey === key) this.showBadge(name);
  }

  private showBadge(name: TabName): void {
    const tab = tabs[name];
    // An answer from `badgeAllowed` stands even when it is false; the unlock test is used only for
    // tabs that don't define it.
    const isLit = isDotLit(tab.redKey) && (tab.badgeAllowed?.() ?? isUnlocked(tab));
    this.view[tab.badge].active = isLit;
    if (name !== "Box" || !isLit) return;
    // The number on the Box badge is the count of radishes in the backpack, not the count of the
    // red dot.
    this.view.BoxRedNumLabel.string = NumberHelper.getRedNum(models.LoginModel.getBackItemById(GeneralItemId.RADISH));
  }

  // Pages

  /** `open` stands in for the page's plain opening. */
  private onTab(name: TabName, selected: boolean, open?: () => void): void {
    // Runs for deselection as well. Going from Box to Home first gives ("Box", false), which hides
    // the panel, and then ("Home", true), which closes everything again and opens Home. Box and
    // Family have their own handlers, which take no notice of `open`.
    this.closeView();
    if (selected) this.raise(name);
    if (name === "Box") this.onMenuBtnItemBoxHandler(selected);
    else if (name === "Family") this.onMenuBtnItemFamily(selected);
    else if (selected && open) open();
    else if (selected) navigationPages[name]?.open();
  }

  private raise(name: TabName): void {
    const mark = this.toggleOf(name).getComponent(Toggle)?.checkMark;
    if (!mark) return;
    // All tabs share one key, so the rise of a newly chosen tab replaces one still under way, and
    // the returned function stops the tween.
    this.belongings.replace("rising tab", () => {
      mark.setScale(1, 0.9);
      const rising = mark.qtScaleY(1, 0.18, { easing: "backOut" }).start();
      return () => void rising.stop();
    });
  }

  private onMenuBtnItemBoxHandler(selected: boolean): void {
    // The flag is set before the event is sent, so that listeners and the bubbles, which follow,
    // find the new state in the model.
    mainModels.EquipmentModel.setMainBoxIsShow(selected);
    vemo.message.dispatchEvent(GameEvent.MainBoxShowState, selected);
    this.bubbles.onEquipInfo();
  }

  private onMenuBtnItemFamily(selected: boolean): void {
    if (FunctionManager.instance.IsOpen(FunctionOpenEnum.FAMILY_BASE, true)) {
      if (selected) navigationPages.Family?.open();
      else navigationPages.Family?.leave();
    }
    this.bubbles.showFamily();
  }

  private jumpToRole(page?: FunctionOpenEnum): void {
    // An open Role page is left alone, so a second jump doesn't replace the part it shows.
    const { Role } = navigationPages;
    if (!Role?.isOpen()) this.jump("Role", () => Role?.open(page));
  }

  /** Whoever jumps has seen to the conditions: locks don't count. */
  private jump(name: TabName, open?: () => void): void {
    if (!hasPage(name)) return;
    for (const other of TAB_NAMES) if (other !== name) this.toggleOf(other).isChecked = false;
    // Selected without notice because `onTab` is called by hand just below; the toggle's own
    // handler couldn't pass on `open` and would open the page a second time.
    this.toggleOf(name).setIsCheckedWithoutNotify(true);
    this.onTab(name, true, open);
  }

  closeView(): void {
    Afterimage.ofAllThat(() => {
      closePages();
      closedByTabs.Shop?.();
      closedByTabs.Chat?.();
    });
  }

  /**
   * Pages are closed directly, since one may be open with no tab selected. Shop and Chat are
   * reached only through the handler of a tab that was still selected.
   */
  onCloseAll(): void {
    Afterimage.ofAllThat(closePages);
    for (const name of TAB_NAMES) this.toggleOf(name).isChecked = false;
  }

  private toggleOf(name: TabName): VToggle {
    return this.view[`menuBtnItem${name}`];
  }
}

/**
 * Closes every filled slot without asking whether it is open, so a page's `close` has to bear
 * being called when there is nothing to close.
 */
function closePages(): void {
  for (const page of Object.values(navigationPages)) page?.close();
}

export class ProxyNavigation extends proxyOf({
  view: NavigationView,
  controller: NavigationController,
  prefab: "uiprefab/NavigationView",
  layer: LayerType.Navigation,
}) {}
