/** The texts of the language pack: pictures, skeletons and texts by language, beside the texts of the config tables. */
export const LanguageData = {
  /** Code of the pack's language; empty until one is loaded. */
  current: "",
  /** Texts of the current language by id. */
  json: {} as Readonly<Record<string, string>>,
  /** The table that all languages share: a row by id, with a column for each language. */
  excel: undefined as Readonly<Record<string, Readonly<Record<string, string>>>> | undefined,

  /** An id without a text stands for itself. */
  getLangByID(id: string): string {
    return LanguageData.json[id] || (LanguageData.excel?.[id]?.[LanguageData.current] ?? id);
  },
};
