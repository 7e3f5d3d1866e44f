/**
 * Gives a class its plain properties: each keeps its value in `_name`, where a prefab puts it without further effect, and
 * calls `changed` when it gets another one. The class declares both the property and its storage.
 */
export function storedFields<T extends object>(
  type: { prototype: T },
  names: readonly (keyof T & string)[],
  changed: (component: T) => void,
): void {
  for (const name of names) {
    const key = `_${name}`;
    Object.defineProperty(type.prototype, name, {
      configurable: true,
      get(this: Record<string, unknown>) {
        return this[key];
      },
      set(this: Record<string, unknown>, value: unknown) {
        if (value === this[key]) return;
        this[key] = value;
        changed(this as T);
      },
    });
  }
}
