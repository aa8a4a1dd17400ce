/*
 * Pins down the exact text that encodeForm and encodeUrl produce, including JSON values, reserved
 * characters and existing query strings.
 */
import { encodeForm, encodeUrl } from './encoding';

it.each([
  [{ a: 1, b: { c: 2 }, d: null, e: undefined }, 'a=1&b=%7B%22c%22%3A2%7D&d=null'],
  [{ list: ['1', 2], flag: false, empty: '' }, 'list=%5B%221%22%2C2%5D&flag=false&empty='],
  [{ rem: "外套 (M) it's 50%!*" }, 'rem=%E5%A4%96%E5%A5%97%20%28M%29%20it%27s%2050%25%21%2A'],
  // A text field may cut an emoji in half.
  [{ rem: '😀'.slice(0, 1) }, 'rem=%EF%BF%BD'],
])('form-encodes %j', (fields, form) => {
  expect(encodeForm(fields)).toBe(form);
});

// In the last row the call's own id 1 replaces the common id 0 but keeps its place before lang.
it.each([
  ['api.do', undefined, undefined, 'api.do'],
  ['api.do', { id: '1' }, undefined, 'api.do?id=1'],
  ['api.do?a=1', { id: '1' }, { id: '0', lang: 'en' }, 'api.do?a=1&id=1&lang=en'],
])('adds parameters to the URL %s', (url, own, common, expected) => {
  expect(encodeUrl(url, own, common)).toBe(expected);
});
