/** What a build decides about the hosts' SDKs: `SDK_SETTINGS` holds its values as JSON. */
export const sdkSettings = {
  /** The game and the build, as the publisher's union service knows them. */
  gameChannelId: "2000026",
  gameChannel: "wx_1011",
  appVersion: "0.0.1",
  /** The union service's address, with a slash at its end. */
  unionServer: "",
  /** Part of every signature; the union service knows it too. */
  unionSalt: "",
  /** The picture of the card that a player pays through in the customer service. */
  payCardPicture: "",
  /** The rewarded video of the mini-game platform. */
  adUnitId: "",
  /** What the game club's window shows: addresses of two pictures. */
  playerClubQRCode: "",
  weChatClubQRCode: "",
  /** Where the platform keeps what friends see of a player. */
  userCloudKey: "rk_wx_user_rank_key",
  /** The game, as a channel's page knows it. */
  productCode: "",
  productKey: "",
};
