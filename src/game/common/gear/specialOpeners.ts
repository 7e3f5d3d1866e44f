import { FunctionOpenEnum as Feature } from "../../../config/enums.ts";
import { slot, slotTable } from "../../../framework/slots/slots.ts";

const SPECIAL_GEAR = [
  Feature.MOUNT_UPGRADE,
  Feature.ARTIFACT_SYS,
  Feature.HALIDOM_SYS,
  Feature.MAGIC_NET,
  Feature.SOUL_SYS,
  Feature.BACK,
] as const;
export type SpecialGear = (typeof SPECIAL_GEAR)[number];

/** What a tap on a special slot opens once its gate is passed. Who needs fresh information asks for it first. */
export const specialOpeners = slotTable("specialOpeners", slot<() => void>(), SPECIAL_GEAR, { names: Feature });
