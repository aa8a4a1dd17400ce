import { makeObservable, observable } from 'mobx';
import type { TextKey } from './packs/TextKey';
import { pluralForm } from './pluralForm';

export interface TextPack {
  [key: string]: string | TextPack;
}

export type TextParams = Record<string, string | number | null | undefined>;

export class Translator<Locale extends string = string> {
  translations: Partial<Record<Locale, TextPack>> = {};
  /** Observable, so that texts in computed values follow a change of the language. */
  @observable locale: Locale;

  constructor(locale: Locale) {
    this.locale = locale;
    makeObservable(this);
  }

  /** Returns the text with its parameters substituted, or the key if there is no text. */
  t = (key: TextKey, params?: TextParams): string => {
    const pack = this.translations[this.locale];
    const text = pack?.[key] ?? key.split('.').reduce<TextPack[string] | undefined>(inGroup, pack);
    if (typeof text !== 'string') return key;
    if (!params) return text;
    return text.replace(/%\{(\w+)(?::([^}]+))?\}/g, (_, name: string, format?: string) => {
      const value = String(params[name] ?? '');
      if (!format) return value;
      return format === 'lower' ? inMidSentence(value) : pluralForm(this.locale, value, format.split('|'));
    });
  };
}

const PROPER_NAMES = ['Alipay'];

/** Lowers the capital of a label. A name keeps it, and a word with more capitals, such as "SKU", keeps them. */
function inMidSentence(label: string): string {
  if (PROPER_NAMES.includes(label)) return label;
  const [word = ''] = label.split(' ');
  const rest = word.slice(1);
  return rest && rest === rest.toLowerCase() ? label.charAt(0).toLowerCase() + label.slice(1) : label;
}

function inGroup(group: TextPack[string] | undefined, name: string): TextPack[string] | undefined {
  return typeof group === 'object' ? group[name] : undefined;
}
