/** Every opened element is closed in its turn, attributes are quoted, and each paint that is used is defined. */
export function faultOf(svg: string): string | undefined {
  const open: string[] = [];
  const rest = svg.replace(
    /<(\/?)([a-zA-Z]+)((?:\s+[\w:-]+="[^"<]*")*)\s*(\/?)>/g,
    (_, closes, name, _attributes, alone) => {
      if (closes) return open.pop() === name ? "" : `</${name}>`;
      if (!alone) open.push(name);
      return "";
    },
  );
  if (/<|&(?!#?\w+;)/.test(rest) || open.length) return `not well formed: ${rest.slice(0, 80)} ${open.join()}`;
  const missing = Array.from(svg.matchAll(/url\(#([^)]+)\)/g), (match) => match[1]!).find(
    (id) => !svg.includes(`id="${id}"`),
  );
  return missing && `undefined: ${missing}`;
}
