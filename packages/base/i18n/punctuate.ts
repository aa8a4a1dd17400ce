import { i18n } from './i18n';

const HALF_WIDTH: Partial<Record<string, string>> = {
  '：': ': ',
  '，': ', ',
  '、': ', ',
  '？': '?',
  '（': ' (',
  '）': ')',
  '【': '[',
  '】': ']',
};

/**
 * Tags a template that joins texts and values with full-width punctuation, as Chinese and Japanese use it. Other
 * languages get their own marks. What is inserted stays as it is.
 */
export function punctuate(marks: TemplateStringsArray, ...values: unknown[]): string {
  if (/^(zh|jp)/.test(i18n.locale)) return String.raw({ raw: marks }, ...values);
  const own = marks.map((text) => text.replace(/[：，、？（）【】]/g, (mark) => HALF_WIDTH[mark] ?? mark));
  // A text that ends in a space, because others follow it, may also be the end of a question.
  return String.raw({ raw: own }, ...values).replace(/ +\?/g, '?');
}
