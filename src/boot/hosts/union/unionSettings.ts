/** What a build decides about the publisher's union service. */
export const unionSettings = {
  /** The service's address, with a slash at its end. */
  server: "",
  /** Part of every signature; the service knows it too. */
  salt: "",
  /** The picture of the card that a player pays through in the customer service. */
  cardPicture: "",
};
