/*
 * Declares the text tables; a ref to Language yields the whole row with cn, tc and en, so the
 * reader still has to choose among them.
 */
import { record } from "../record.ts";
import { int, keyOf, ref, string } from "../schema.ts";

export class ErrorCode extends record({ id: int, cn: string, tc: string, en: string }) {}

export class Language extends record({ id: int, cn: string, tc: string, en: string }) {}

export class Emoji extends record({ id: int, pathName: string, nameId: ref("Language") }) {}

export class SensitiveWord extends record({ id: int }) {}

/**
 * Lines chain through nextId, which readers look up themselves; only descId and nameId get a _ref.
 */
export class Dialogue extends record({
  id: int,
  nextId: keyOf("Dialogue"),
  descId: ref("Language"),
  guideId: keyOf("Guide"),
  nameId: ref("Language"),
  icon: string,
  direction: int,
}) {}

export class BattleShout extends record({ id: int, nameId: ref("Language") }) {}
