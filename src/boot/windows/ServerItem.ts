/*
 * Fills one row from a server record and, for an expected server with time left, counts down to
 * its opening. The owner calls Setup, sets the two callbacks and then calls show, which passes the
 * record on to showRole and, if needed, countDown. When the row is tapped, the owner reads
 * isOwnServer and countsDown to decide what the tap means.
 */
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { WidgetEvent } from "../../engine/widgets/EventHandler.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import type { Login_ServerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";

const OPENS_IN = 900020032;

export class ServerItem extends viewOf("ServerItem", {
  serverNameLabel: Label,
  /** Shown where the account has a role. */
  role: Node,
  lvLabel: Label,
  timeLabel: Label,
  serverTimeLabel: Label,
  SignSelf: Node,
  StateNewOpen: Node,
  StateRecommend: Node,
  StateCrowded: Node,
  StateExpected: Node,
  StateUnavail: Node,
  StateRecomment: Node,
}) {}

/** One server in the list: its state, the player's role there, and how long it takes to open. */
export class ServerItemController extends UIController<ServerItem> {
  static override readonly View = ServerItem;
  onTapped: (() => void) | undefined;
  /** The server's countdown is over: what is known of it is out of date. */
  onServerOpened: (() => void) | undefined;
  /**
   * True from the start of a countdown until a tick finds no time left; meanwhile the window
   * answers a tap with a toast.
   */
  countsDown = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // onTapped is read at the click, so it may be set after this registration.
    this.node.on(WidgetEvent.click, () => this.onTapped?.(), this);
  }

  get isOwnServer(): boolean {
    // Reads back what show has set, so it means nothing before show.
    return this.view.SignSelf.active;
  }

  show(server: Login_ServerInfo): void {
    const { view } = this;
    view.serverNameLabel.string = server.serverName;
    this.showRole(server);
    const isUnavailable = server.status === 2;
    const { recommendWeight: weight } = server;
    // Status 2 switches off the five states below. Otherwise the weight picks exactly one of
    // three: 2 gives StateExpected, 4 StateCrowded, and others such as 0 or 1 StateRecomment.
    // StateNewOpen and StateRecommend may join it.
    view.StateUnavail.active = isUnavailable;
    view.StateExpected.active = !isUnavailable && weight === 2;
    view.StateCrowded.active = !isUnavailable && weight === 4;
    view.StateRecomment.active = !isUnavailable && weight !== 2 && weight !== 4;
    view.StateNewOpen.active = !isUnavailable && Boolean(server.newOpen);
    view.StateRecommend.active = !isUnavailable && Boolean(server.recommendServer);
    view.SignSelf.active = ModelManager.instance.LoginModel.serverId === server.id;
    view.serverTimeLabel.node.active = false;
    if (view.StateExpected.active) this.countDown(server);
  }

  private showRole({ id }: Login_ServerInfo): void {
    const { view } = this;
    const role = NetConfig.instance.getTargetPlayerInfoByServerId(id);
    view.role.active = role !== undefined;
    if (!role) return;
    view.lvLabel.string = String(role.grade);
    view.timeLabel.string = DateHelper.timeAgo(role.loginTime);
  }

  private countDown({ id, openTime }: Login_ServerInfo): void {
    const secondsLeft = (): number => DateHelper.secondsUntil(openTime);
    // onServerOpened isn't called here, or building the list would itself send a request for each
    // such server.
    if (secondsLeft() <= 0) return;
    const label = this.view.serverTimeLabel;
    const name = `SelectServerWaitOpen.server_${id}`;
    this.countsDown = true;
    const tick = (): void => {
      // Once the countdown is over a late call ends here, so onServerOpened runs once per
      // countdown.
      if (!this.countsDown) return;
      const left = secondsLeft();
      this.countsDown = left > 0;
      label.node.active = left > 0;
      if (left > 0) {
        label.string = `${LocalizationManager.instance.get(OPENS_IN)} ${DateHelper.secondsFormatDayHourMinuteText(left)}`;
        return;
      }
      // The timer goes first, since the callback may lead to this row being disposed.
      this.ClearTimer(name);
      this.onServerOpened?.();
    };
    // Fills the label at once instead of waiting for the timer.
    tick();
    // The clock may be set back meanwhile.
    const start = (): void => this.SetCd(name, secondsLeft(), tick, () => (secondsLeft() > 0 ? start() : tick()));
    // If the clock goes back an hour during the wait, the timer ends with 3600 seconds left and
    // start sets a new one for those.
    start();
  }
}
registerComponents(ServerItemController);
