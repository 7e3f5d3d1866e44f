/** A request ready to leave: the merged id of its command and the encoded body, of no bytes when there is none. */
export interface RequestRecord {
  readonly mCmd: number;
  readonly dataBuf: Uint8Array;
}

/** What the protocol needs of the gate through which all requests leave. */
export interface RequestGate {
  reqUnique(
    record: RequestRecord,
    onOk?: ((answer: never) => void) | null,
    onErr?: ((status: number) => void) | null,
  ): boolean;
  /** Gives a waiting caller its answer, or the error status; false when nobody waits. */
  tryInvokeCallback(mCmd: number, messageId: number, answerOrStatus: unknown): boolean;
}

const closed: RequestGate = { reqUnique: () => false, tryInvokeCallback: () => false };

/** The gate needs the connection, and the connection the protocol; so the gate plugs itself in here. */
export let requestGate: RequestGate = closed;

export function useRequestGate(gate: RequestGate): void {
  requestGate = gate;
}
