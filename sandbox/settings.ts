import type { ConfigDocument, HotConfig } from "../src/framework/settings/GameConfig.ts";

/** The tables come with the bundle, one binary file each. */
const tables: HotConfig = { enable: false, server: "", usezip: false, usebin: true };

/** The asset "config" of this deployment. The services lie beside the page, so their address is empty. */
export const settings: ConfigDocument = {
  config: {
    version: "1.3.0",
    package: "little-expedition",
    frameRate: 60,
    localDataKey: "sandbox",
    localDataIv: "00000000000000000000000000000000",
    httpServer: "",
    httpTimeout: 20_000,
    defaultLanguage: "cn",
  },
  bundle: { enable: false, server: "", name: "resources", version: "" },
  hotconfig: tables,
  plvHotConfig: tables,
  rkHotConfig: tables,
};

/** The manifest with which the phone app was shipped: no newer code is to be had. */
export const project = {
  version: "1.3.0",
  packageUrl: "",
  remoteManifestUrl: "",
  remoteVersionUrl: "",
  searchPaths: [],
};

/** Where the page finds the sandbox's content by a full address. */
export const SERVED = "assets/resources/";

/** What a build for the sandbox gives the hosts' SDKs, unless it is told otherwise. */
export const servedSdkSettings = {
  playerClubQRCode: `${SERVED}club/players`,
  weChatClubQRCode: `${SERVED}club/platform`,
};
