import type { OnOk } from "../../net/connection/RequestCallbacks.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";

/**
 * For requests whose answer says whether the server did it: only then does the model change. The asker hears any answer, and
 * finds the model changed: `ServerService.reqUnique(record, whenTrue(() => this.wear(id), onOk))`.
 */
export const whenTrue =
  (change: () => void, onOk?: OnOk<BoolValue>): ((answer: BoolValue) => void) =>
  (answer) => {
    if (answer.value) change();
    onOk?.(answer);
  };
