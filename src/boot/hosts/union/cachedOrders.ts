import { output } from "../../../engine/base/console.ts";
import { host } from "../../../platform/Host.ts";

/** Orders that the platform was asked to take money for, until the service has confirmed them: fen by order. */
type Orders = Record<string, number>;

const KEY = "orders";

export function cachedOrders(): Orders {
  try {
    return (JSON.parse(host.storage.getItem(KEY) ?? "{}") ?? {}) as Orders;
  } catch (error) {
    output.error("The cached orders can't be read:", error);
    return {};
  }
}

export function cacheOrder(id: string, money: number): void {
  if (id && money) save({ ...cachedOrders(), [id]: money });
}

export function forgetOrder(id: string): void {
  const { [id]: _confirmed, ...open } = cachedOrders();
  save(open);
}

function save(orders: Orders): void {
  try {
    host.storage.setItem(KEY, JSON.stringify(orders));
  } catch (error) {
    output.error("The cached orders can't be kept:", error);
  }
}
