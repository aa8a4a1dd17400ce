import { i18n } from './i18n';

/** Joins the pieces of a text with single spaces, or without any in a language that uses none. */
export function joinWords(...words: string[]): string {
  const usesSpaces = i18n.t('add').endsWith(' ');
  return words.map((word) => word.trim()).join(usesSpaces ? ' ' : '');
}
