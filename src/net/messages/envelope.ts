import { bool, bytes, int32, int64, list, string } from "../schema/field.ts";
import { provisional, type TypeOf } from "../schema/message.ts";

/**
 * What travels over the socket, one a message. A peer may leave out zeros: an absent status is a success and an absent
 * command code a heartbeat, so both must be there when the envelope is read.
 */
export const MyExternalMessage = provisional(
  "MyExternalMessage",
  {
    cmdCode: int32(1),
    protocolSwitch: int32(2),
    cmdMerge: int32(3),
    responseStatus: int32(4),
    validMsg: string(5),
    dataContent: bytes(6),
    msgId: int32(7),
  },
  { cmdCode: 0, protocolSwitch: 0, cmdMerge: 0, responseStatus: 0, validMsg: "", msgId: 0 },
);
export type MyExternalMessage = TypeOf<typeof MyExternalMessage>;

/** Single values as the whole body of a request, an answer or a push. */
export const IntValue = provisional("IntValue", { value: int32(1) });
export type IntValue = TypeOf<typeof IntValue>;

export const LongValue = provisional("LongValue", { value: int64(1) });
export type LongValue = TypeOf<typeof LongValue>;

export const BoolValue = provisional("BoolValue", { value: bool(1) });
export type BoolValue = TypeOf<typeof BoolValue>;

export const StringValue = provisional("StringValue", { value: string(1) });
export type StringValue = TypeOf<typeof StringValue>;

export const IntValueList = provisional("IntValueList", { values: list(1, int32) });
export type IntValueList = TypeOf<typeof IntValueList>;

export const LongValueList = provisional("LongValueList", { values: list(1, int64) });
export type LongValueList = TypeOf<typeof LongValueList>;

export const StringValueList = provisional("StringValueList", { values: list(1, string) });
export type StringValueList = TypeOf<typeof StringValueList>;
