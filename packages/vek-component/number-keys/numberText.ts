import { i18n } from '@client/base/i18n/i18n';
import { hasUnclearComma, readTypedNumber } from '@client/base/math/typedNumber';

/**
 * A digit, ".", "-", `DELETE_KEY`, or the translated name of the clear key or the hide key. Only a computer's keyboard
 * has ",".
 */
export type KeyValue = number | string;

export const DELETE_KEY = '<-';
export const clearKey = (): string => i18n.t('clear');
export const hideKey = (): string => i18n.t('hideNumberKeys');

const HARDWARE_KEYS: Partial<Record<string, KeyValue>> = {
  '.': '.',
  ',': ',',
  '-': '-',
  Backspace: DELETE_KEY,
};

/** The number key that does the same as this key of a real keyboard. */
export const hardwareKey = (name: string): KeyValue | undefined =>
  /^\d$/.test(name) ? Number(name) : HARDWARE_KEYS[name];

export interface NumberRules {
  /** False: the minus key does nothing. */
  isNegative?: boolean;
  /** False: the point key does nothing. */
  isPrecision?: boolean;
}

const MAX_WHOLE_DIGITS = 8;
const MAX_DECIMALS = 4;

/** The text after a key press. The minus key turns the sign, wherever in the number it is pressed. */
export function editNumberText(text: string, key: KeyValue, rules: NumberRules = {}): string {
  const sign = text.startsWith('-') ? '-' : '';
  const digits = text.slice(sign.length);
  if (typeof key === 'number') {
    const [whole = '', ...others] = digits.split(/[.,]/);
    const decimals = others.at(-1);
    if (decimals !== undefined) return decimals.length < MAX_DECIMALS ? text + key : text;
    if (whole === '0') return sign + key;
    return whole.length < MAX_WHOLE_DIGITS ? text + key : text;
  }
  if (key === '-' && rules.isNegative !== false) return sign ? digits : `-${digits}`;
  const isMark = key === ',' || (key === '.' && !digits.includes('.'));
  if (isMark && rules.isPrecision !== false) return `${sign}${digits || 0}${key}`;
  if (key === DELETE_KEY) return text.slice(0, -1);
  return key === clearKey() ? '' : text;
}

/**
 * The pending text after a key press; `pending` is undefined until a key has had an effect. The first key replaces
 * `shown`, except that the delete key shortens it.
 */
export function typeKey(
  pending: string | undefined,
  shown: string,
  key: KeyValue,
  rules?: NumberRules,
): string | undefined {
  if (pending !== undefined) return editNumberText(pending, key, rules);
  if (key === DELETE_KEY || key === clearKey()) return editNumberText(shown, key);
  return editNumberText('', key, rules) || undefined;
}

/**
 * Numeric text, or "" when the user emptied the field. Undefined when no number was typed. A text with an unclear comma
 * is returned as it is.
 */
export function confirmedText(pending: string | undefined): string | undefined {
  if (pending === undefined || pending === '-') return undefined;
  const text = readTypedNumber(pending);
  return text && !hasUnclearComma(text) ? String(Number(text)) : text;
}
