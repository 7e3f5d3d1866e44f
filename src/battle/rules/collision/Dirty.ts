/** What has changed of a collision object: rotation, translation, scale. */
export enum Dirty {
  NON = 0,
  R = 1,
  T = 2,
  S = 4,
  RS = 5,
  RTS = 7,
}
