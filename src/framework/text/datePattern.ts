/** The values for a pattern such as "yyyy-MM-dd hh:mm:ss"; letters without a value stay as they are. */
export interface DateFields {
  y?: number;
  M?: number;
  d?: number;
  h?: number;
  m?: number;
  s?: number;
  /** The quarter of the year. */
  q?: number;
  /** Milliseconds. */
  S?: number;
}

const RUNS = { M: /M+/, d: /d+/, h: /h+/, m: /m+/, s: /s+/, q: /q+/, S: /S/ } as const;

/** Fills the first run of each letter: a single letter takes the plain value, a longer run at least two digits. */
export function fillPattern(pattern: string, fields: DateFields): string {
  let text = pattern;
  if (fields.y !== undefined) {
    const year = String(fields.y);
    text = text.replace(/y+/, (run) => year.slice(-run.length));
  }
  for (const [letter, run] of Object.entries(RUNS) as [keyof typeof RUNS, RegExp][]) {
    const value = fields[letter];
    if (value !== undefined)
      text = text.replace(run, (letters) => String(value).padStart(letters.length > 1 ? 2 : 1, "0"));
  }
  return text;
}

/** The fields of a date on the device's calendar. */
export function fieldsOf(date: Date): DateFields {
  return {
    y: date.getFullYear(),
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    q: Math.floor(date.getMonth() / 3) + 1,
    S: date.getMilliseconds(),
  };
}
