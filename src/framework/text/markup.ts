/** Rich text with the usual black edge. */
export const outlined = (markup: string): string => `<outline color=#000000 width=2>${markup}</outline>`;
