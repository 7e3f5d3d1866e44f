/** Who may open a kind of packet. */
export enum Audience {
  WORLD = 1,
  FAMILY,
}
