import "./engine/index.ts";
import { features } from "./boot/features.ts";
import { startGame } from "./boot/Main.ts";
import { sdkSettings } from "./boot/sdk/sdkSettings.ts";
import { openBrowser, runFrames } from "./browser.ts";
// The login window's prefab names it.
import "./debug/testers/menu/refEaseMenu.ts";
import { output } from "./engine/base/console.ts";
import { within } from "./engine/base/within.ts";
import { type LoginSettings, loginSettings, loginType } from "./net/login/loginSettings.ts";
import { host } from "./platform/Host.ts";

/** Milliseconds. The features are one large file, and without the ads the game goes on. */
const PATIENCE = { features: 30_000, ads: 8000 };

declare const __TEST_PAGES__: boolean;
declare const __ASSET_ADDRESS__: string;
declare const __LOGIN_SETTINGS__: Partial<LoginSettings>;
declare const __SDK_SETTINGS__: Partial<typeof sdkSettings>;

// On its way while the browser is opened.
const ads = __TEST_PAGES__ && import("./debug/ads/index.ts");
openBrowser(__ASSET_ADDRESS__);
// In a browser it is the channel's page that logs the player in.
if (host.flags.browser) loginSettings.type = loginType.RUD;
features.load = () =>
  within(PATIENCE.features, Promise.all([import("./features/index.ts"), import("./debug/testers/index.ts")]));
Object.assign(loginSettings, __LOGIN_SETTINGS__);
Object.assign(sdkSettings, __SDK_SETTINGS__);
if (ads) await within(PATIENCE.ads, ads).catch(output.warn);
const scene = __TEST_PAGES__ ? /[?&]scene=(\w+)/.exec(location.search)?.[1] : undefined;
if (scene) {
  await features.load();
  (await import("./debug/sample/index.ts")).showScene(scene);
} else startGame();

runFrames();
