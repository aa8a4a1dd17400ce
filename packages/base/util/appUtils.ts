import { readGbk } from '@client/platform/gbk';

const HEX = /^#(?:[0-9a-f]{3}|[0-9a-f]{6})$/;
const MASK = '****';

/** Adds an opacity to a 3- or 6-digit hex colour. Any other string is returned in lower case. */
export function hexToRGBA(color: string, alpha: number): string {
  const lower = color.toLowerCase();
  if (!HEX.test(lower)) return lower;
  const digits = lower.length === 4 ? lower.replace(/[0-9a-f]/g, '$&$&') : lower;
  const channels = [1, 3, 5].map((at) => Number.parseInt(digits.slice(at, at + 2), 16));
  return `rgba(${channels.join(',')},${alpha})`;
}

/** A Chinese landline with its area code, such as 0571-87654321. */
const LANDLINE = /^(0\d{3})(\d{4})(\d{4})$/;

/** Formats a phone number in groups of three, four and the remaining digits, and a landline in groups of four. */
export function formatPhone(text: string | number | null | undefined): string {
  const digits = String(text ?? '')
    .slice(0, 50)
    .replace(/\D/g, '');
  if (LANDLINE.test(digits)) return digits.replace(LANDLINE, '$1 $2 $3');
  return [digits.slice(0, 3), digits.slice(3, 7), digits.slice(7)].filter(Boolean).join(' ');
}

/** Whether the text is a mobile number, ignoring spaces. */
export const isPhoneNumber = (text: string | null | undefined): boolean =>
  /^1\d{10}$/.test((text ?? '').replace(/\s/g, ''));

/** The number of decimals for quantities. */
export const getNumRound = (): number => 2;

/** Returns the value if the user may see it, and a mask otherwise. */
export const withPermissionValue = <Value>(value: Value, allowed: boolean): Value | string =>
  allowed ? value : MASK;

/** Some scanners deliver GBK as Latin-1, two characters per Chinese character. A single pair may be real Latin text. */
const MISREAD = /^(?:[\x20-\x7e]|[\xa1-\xfe]{2})*[\xa1-\xfe]{4}(?:[\x20-\x7e]|[\xa1-\xfe]{2})*$/;

/** Decodes a scanned text as GBK if it was misread as Latin-1. */
export function transferToGBK(text: string): string {
  if (!MISREAD.test(text)) return text;
  return readGbk(Uint8Array.from(text, (letter) => letter.charCodeAt(0))) ?? text;
}

/** Removes the trailing colon from a label or hint prefix that is shown on its own. */
export const withoutColon = (text = ''): string => text.replace(/\s*[:：]?\s*$/, '');

/** A typed search text as it is sent: trimmed, and a phone number without the spaces that `formatPhone` shows. */
export function searchTermOf(text: string): string {
  const term = text.trim();
  return /^\d{3,4}( \d+)+$/.test(term) ? term.replaceAll(' ', '') : term;
}
