import { readGbk } from '@client/platform/gbk';

const HEX = /^#(?:[0-9a-f]{3}|[0-9a-f]{6})$/;
const MASK = '****';

/** A colour of three or six hexadecimal digits with an opacity; any other text comes back in lower case. */
export function hexToRGBA(color: string, alpha: number): string {
  const lower = color.toLowerCase();
  if (!HEX.test(lower)) return lower;
  const digits = lower.length === 4 ? lower.replace(/[0-9a-f]/g, '$&$&') : lower;
  const channels = [1, 3, 5].map((at) => Number.parseInt(digits.slice(at, at + 2), 16));
  return `rgba(${channels.join(',')},${alpha})`;
}

/** A phone number as it is shown: its digits in groups of three, four and the rest. */
export function formatPhone(text: string | number | null | undefined): string {
  const digits = String(text ?? '')
    .slice(0, 50)
    .replace(/\D/g, '');
  return [digits.slice(0, 3), digits.slice(3, 7), digits.slice(7)].filter(Boolean).join(' ');
}

/** Whether the text is a mobile number, blanks between its digits aside. */
export const isPhoneNumber = (text: string | null | undefined): boolean =>
  /^1\d{10}$/.test((text ?? '').replace(/\s/g, ''));

/** The decimals that quantities are rounded to. */
export const getNumRound = (): number => 2;

/** The value for who may see it, a mask for everyone else. */
export const withPermissionValue = <Value>(value: Value, allowed: boolean): Value | string =>
  allowed ? value : MASK;

/** Some scanners give Chinese words as single Latin letters, two for each sign. One pair alone may be a word's own. */
const MISREAD = /^(?:[\x20-\x7e]|[\xa1-\xfe]{2})*[\xa1-\xfe]{4}(?:[\x20-\x7e]|[\xa1-\xfe]{2})*$/;

/** A scanned text, read again as GBK where it was misread. */
export function transferToGBK(text: string): string {
  if (!MISREAD.test(text)) return text;
  return readGbk(Uint8Array.from(text, (letter) => letter.charCodeAt(0))) ?? text;
}

/** A label or the beginning of a hint that stands alone: what the colon announces doesn't follow. */
export const withoutColon = (text = ''): string => text.replace(/\s*[:：]?\s*$/, '');
