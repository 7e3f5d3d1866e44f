import { DirectorEvent, director } from "../../engine/core/Director.ts";

/** A singleton that holds nodes or listens: made at its first use, and dropped when the engine starts afresh. */
export function perScene<T>(make: () => T, drop?: (single: T) => void): () => T {
  let single: T | undefined;
  director.events.on(DirectorEvent.reset, () => {
    if (single) drop?.(single);
    single = undefined;
  });
  return () => (single ??= make());
}
