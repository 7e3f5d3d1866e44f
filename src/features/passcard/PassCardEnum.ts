/** The passes and funds. The first two are also the `type` of their steps' rows. */
export enum PassCardEnum {
  GRADE_FUND = 1,
  BOX_FUND,
  PASS_CARD_ACTIVE,
  PASS_CARD_FARM,
  ARENA_FUND,
  ARENA_FUND_CROSS,
  TOLLGATE_FUND,
}
