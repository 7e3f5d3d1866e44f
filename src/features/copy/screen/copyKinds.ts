/*
 * Decides which handler and which skill bar a fight gets. copyKindOf turns a fight's tag and type
 * into a kind; the screen then looks the kind's handler name up in copyHandlers, which the
 * handlers' own modules fill when they load. Names stand between the two, so this table needn't
 * import the handler classes.
 */
import { battleType } from "../../../battle/manager/battleKinds.ts";
import { CopyTypeEnum as Copy, CopyTagEnum as Tag } from "../../../config/openEnums.ts";
import { slot, slotTable } from "../../../framework/slots/slots.ts";
import type { BaseCopyHandler } from "./BaseCopyHandler.ts";
import type { CopyUIData } from "./CopyUIData.ts";

/**
 * The slots and the type of CopyKind.handler both come from this list, so a kind can't name a
 * handler that has no slot.
 */
const handlerNames = [
  "Copy1Handler",
  "Copy2Handler",
  "Copy4Handler",
  "Copy5Handler",
  "CopyMultiHandler",
  "CopyFactionTransferHandler",
  "CopySoulTowerHandler",
  "CopyFamilyBossHandler",
  "CopyFamilyMBReadyHandler",
  "CopyFamilyMBBattleHandler",
] as const;

/** Whoever owns a fight enters its handler here. */
export const copyHandlers = slotTable("copyHandlers", slot<typeof BaseCopyHandler>(), handlerNames);

interface CopyKind {
  /**
   * Without one the screen still plays its intro, but no battle event is acted on by a handler.
   */
  readonly handler?: (typeof handlerNames)[number];
  /** Without one the skill bar stays empty. */
  readonly skillBar?: battleType;
}

/**
 * The Record type demands a row for each copy type, so a new type fails to compile until it has
 * one.
 */
const byType: Readonly<Record<Copy, CopyKind>> = {
  [Copy.CHASE_THIEF]: { handler: "Copy1Handler", skillBar: battleType.COPY1 },
  [Copy.MONSTER_INVADE]: { handler: "Copy2Handler", skillBar: battleType.COPY2 },
  [Copy.MAGIC_NET]: { skillBar: battleType.COPY3 },
  [Copy.GUARD_PRINCESS]: { handler: "Copy4Handler", skillBar: battleType.COPY4 },
  [Copy.REFIT_FACTORY]: { handler: "Copy5Handler", skillBar: battleType.COPY5 },
  [Copy.MULTI_BOSS]: { handler: "CopyMultiHandler", skillBar: battleType.MULTI_BOSS },
  [Copy.SOULTOWER]: { skillBar: battleType.SOUL_TOWER },
  [Copy.FACTION_TRANSFER]: { handler: "CopyFactionTransferHandler", skillBar: battleType.FACTION_TRANSFER_BOSS },
};

const byTag: Readonly<Record<Exclude<Tag, Tag.COPY>, CopyKind>> = {
  [Tag.SOUL_TOWER]: { handler: "CopySoulTowerHandler", skillBar: battleType.SOUL_TOWER },
  [Tag.FAMILY_SINGLE_BOSS]: { handler: "CopyFamilyBossHandler", skillBar: battleType.FAMILY_BOSS },
  [Tag.FAMILY_MUlTI_BOSS_READY]: { handler: "CopyFamilyMBReadyHandler" },
  [Tag.FAMILY_MUlTI_BOSS_BATTLE]: { handler: "CopyFamilyMBBattleHandler", skillBar: battleType.FAMILY_MULTI_BOSS },
};

/**
 * The type counts only under Tag.COPY. A SOULTOWER type tagged COPY has no handler, while the
 * SOUL_TOWER tag gives CopySoulTowerHandler whatever the type. A type without a row yields an
 * empty kind.
 */
export const copyKindOf = ({ tag, type }: Pick<CopyUIData, "tag" | "type">): CopyKind =>
  tag === Tag.COPY ? (byType[type] ?? {}) : byTag[tag];
