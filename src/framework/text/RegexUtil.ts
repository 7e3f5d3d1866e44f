const TAG = /\[[0-9A-Fa-z]+\]/g;
const SPAN = /\[([0-9A-Fa-z]+)\](.+?)\[\1\]/g;

/** The server colours its texts by putting a span between two equal tags: [ff0000]like this[ff0000]. */
export class RegexUtil {
  static isDoubleWord(text: string): boolean {
    for (let i = 0; i < text.length; i++) if (text.charCodeAt(i) > 0xff) return true;
    return false;
  }

  static CleanColor(text: string): string {
    return text.replace(TAG, "");
  }

  /** Turns coloured spans into rich text and leaves the rest alone, single tags included. */
  static ToHtmlColor(text: string): string {
    return text.replace(SPAN, "<color=#$1>$2</color>");
  }
}

const ESCAPES: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;", "'": "&apos;" };

/** For what players typed (names, chat, plan names) where it enters a rich text, so that it shows as it was typed. */
export function escapeRichText(text: string): string {
  return text.replace(/[&<>"']/g, (character) => ESCAPES[character]!);
}
