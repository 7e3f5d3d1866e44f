import { ServerService } from "../../net/connection/ServerService.ts";

/** A service builds a feature's requests and hears their answers. */
export class BaseService {
  /** Gives the caller who waits for this answer the decoded message, or the status of a failure. */
  tryInvokeCallback(mergedCmd: number, msgId: number, result: unknown): boolean {
    return ServerService.tryInvokeCallback(mergedCmd, msgId, result);
  }
}
