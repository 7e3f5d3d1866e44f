/*
 * Lists the stops of the tour for the windows around login, loading and server choice. Each names
 * a view, often with one of its states, and gives the way there as steps, which are names of
 * controls or functions. Longer ways are built from shorter ones, so a change to the first steps
 * reaches all that spread them. Views that no press leads to are opened by calls, events or a
 * message pushed from the server.
 */
import { LATER_SERVER, maintenance } from "../../sandbox/server/game/servers.ts";
import { push } from "../../sandbox/server/index.ts";
import { type Step, type StopOptions, stop } from "../../sandbox/tour/stop.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { LocalizationManager } from "../framework/text/LocalizationManager.ts";
import { vemo } from "../framework/vemo.ts";
import { loginBroadcastCommands } from "../net/commands/funds.ts";
import { openLoading } from "./loading/ProxyInitLoad.ts";
import { ProxyHotUpdate } from "./updates/HotUpdateWindow.ts";
import { ProxyMainPacketProtocol } from "./windows/AgreeWindow.ts";
import { ProxyLogin } from "./windows/LoginWindow.ts";

const from = "launch";
/**
 * Ends where the account is logged in and the server can be entered or changed.
 */
const toServer: Step[] = [({ type }) => type("AccountInput", "veteran"), "LoginBtn"];
const toServers = [...toServer, "changeServerBtn"];
/** No window or procedure opens the question. */
const toAgree: Step[] = [...toServer, ({ until }) => until("enterBtn"), () => ProxyMainPacketProtocol.Open()];

stop("LoginView account", { from });
stop("LoginView server", { from, way: [...toServer, "privacyToggle"] });
stop("SelectServerView", { from, way: toServers });
stop("SelectServerView old servers", { from, way: [...toServers, "serverGroupItem[1]"] });
stop("SelectServerView new servers", { from, way: [...toServers, "serverGroupItem[2]"] });
stop("SelectServerUnavailPrompt", { from, way: [...toServers, "serverGroupItem[1]", "serverItem"] });
stop("MainPacketAgeProtocolView age", { from, way: [...toServer, "AgeTipBtn"] });
stop("MainPacketAgeProtocolView agreement", { from, way: [...toServer, "agreementLabel"] });
stop("MainPacketProtocolView", { from, way: toAgree });
stop("MainPacketProtocolView agreement", { from, way: [...toAgree, "BtnProtocol"] });
stop("MainPacketProtocolView privacy", { from, way: [...toAgree, "BtnPrivacy"] });
stop("NoticeView", { popUps: true });

// The loading screens are gone before anybody could look at them.
stop("HotUpdateView", {
  from,
  way: [
    () => {
      // The way starts at the login window, which would otherwise stay open beside this one.
      ProxyLogin.Close();
      // The progress is sent from the callback, when the window is open to receive it, and leaves
      // the bar at 0.4.
      ProxyHotUpdate.Open(() => vemo.message.dispatchEvent(GameEvent.HotUpdatePercentUpdate, 0.4));
    },
  ],
});
stop("InitLoadView", {
  from,
  way: [
    ...toServer,
    () => void openLoading(),
    () => {
      // A step of its own after the opening, since these events only change a window that already
      // listens.
      vemo.message.dispatchEvent(GameEvent.LoadingShowAgeTips);
      vemo.message.dispatchEvent(GameEvent.LoadingPercUpdate, 0.7);
      vemo.message.dispatchEvent(GameEvent.LoadingTextUpdate, LocalizationManager.instance.get(900020044));
    },
  ],
});

/** Enters where the account has played last. */
const enterLast = (serverId: number): StopOptions => ({
  from,
  player: ({ role }, { players, clock }) => {
    // One more than the present time makes this the account's latest login, so its server is the
    // one offered.
    players.create(role.accountId, serverId).role.loginTime = clock.date() + 1;
  },
  way: [...toServer, "privacyToggle", "enterBtn"],
});
// The list refuses a server under maintenance, but the one that was played last is offered as it is.
stop("NoticeUnavailView", enterLast(maintenance.at(-1)!.serverId));
// The same window as the stop above that goes through the list, but reached by the enter button.
stop("SelectServerUnavailPrompt new version", enterLast(LATER_SERVER));

const briefPlayerResult = { userName: "橡果骑士", serverId: 1, vipLevel: 8, avatarFrameId: 1 };
const message = { briefPlayerResult, arenaRankTop1: true, maxBuyPrivilege: 1 };
// Without a starting point of its own, since the player must be connected for the push to arrive.
stop("LoginBroadcastView", { way: [({ player }) => push(player, loginBroadcastCommands[50], message)] });
