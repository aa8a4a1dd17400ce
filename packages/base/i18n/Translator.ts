export interface TextPack {
  [key: string]: string | TextPack;
}

export type TextParams = Record<string, string | number | null | undefined>;

/** Looks texts up by key in the pack of the active language. */
export class Translator<Locale extends string = string> {
  /** The packs loaded so far. */
  translations: Partial<Record<Locale, TextPack>> = {};

  constructor(public locale: Locale) {}

  /** The text with its parameters put in; a key without a text gives the key itself. */
  t = (key: string, params?: TextParams): string => {
    const pack = this.translations[this.locale];
    const text = pack?.[key] ?? key.split('.').reduce<TextPack[string] | undefined>(inGroup, pack);
    if (typeof text !== 'string') return key;
    return params ? text.replace(/%\{(\w+)\}/g, (_, name: string) => String(params[name] ?? '')) : text;
  };
}

function inGroup(group: TextPack[string] | undefined, name: string): TextPack[string] | undefined {
  return typeof group === 'object' ? group[name] : undefined;
}
