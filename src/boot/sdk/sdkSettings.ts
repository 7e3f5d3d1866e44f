/** What a build decides about the SDKs. */
export const sdkSettings = {
  /** The game and the build, as the publisher's union service knows them. */
  gameChannelId: "2000026",
  gameChannel: "wx_1011",
  appVersion: "0.0.1",
  /** The rewarded video of the mini-game platform. */
  adUnitId: "",
  /** The game, as a channel's page knows it. */
  productCode: "",
  productKey: "",
};
