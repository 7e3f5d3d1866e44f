/** Items of the souls that the settings and the tower's floors name too. */
export enum SoulGoods {
  DUST = 160_901,
  CASKET,
}
