export interface TextPack {
  [key: string]: string | TextPack;
}

export type TextParams = Record<string, string | number | null | undefined>;

export class Translator<Locale extends string = string> {
  translations: Partial<Record<Locale, TextPack>> = {};

  constructor(public locale: Locale) {}

  /** Returns the text with its parameters substituted, or the key if there is no text. */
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
