import { Logger } from "../../framework/log/Logger.ts";

/** Hears an answer or a push: its body, or the status of a failure. */
export type ResponseHandler = (msgId: number, data: Uint8Array | number) => void;

/** Who hears which answer, by the merged id of the command as text. Closes and reconnects leave the table alone. */
export class AnswerListeners {
  protected readonly _listener = new Map<string, ResponseHandler[] | null>();

  /** The one listener of a command: it replaces all earlier ones. */
  setResponeHandler(key: string, handler: ResponseHandler | null): boolean {
    if (!handler) {
      Logger.logNetError(`命令为【${key}】设置响应处理程序错误`);
      return false;
    }
    this._listener.set(key, [handler]);
    return true;
  }

  addResponeHandler(key: string, handler: ResponseHandler | null): boolean {
    if (!handler) {
      Logger.logNetError(`命令为【${key}】添加响应处理程序错误`);
      return false;
    }
    Logger.logNet(`添加多个同类返回消息的监听${key}`);
    const handlers = this._listener.get(key) ?? [];
    if (!handlers.includes(handler)) this._listener.set(key, [...handlers, handler]);
    return true;
  }

  removeResponeHandler(key: string, handler: ResponseHandler): void {
    const handlers = this._listener.get(key);
    if (handlers)
      this._listener.set(
        key,
        handlers.filter((other) => other !== handler),
      );
  }

  /** The command stays known, but nobody hears its answers. */
  removeResponeHandlerByKey(key: string): void {
    this._listener.set(key, null);
  }

  /** Without a key, all of them. */
  cleanListeners(key = ""): void {
    if (key === "") this._listener.clear();
    else this._listener.delete(key);
  }

  getNetListenersIndex(key: string, handler: ResponseHandler): number {
    return this._listener.get(key)?.indexOf(handler) ?? -1;
  }
}
