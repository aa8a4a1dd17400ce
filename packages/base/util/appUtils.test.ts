/*
 * Checks the colour, phone, permission and scanner text helpers against fixed results. The table
 * calls the helpers while it is being built, so one that throws stops the file from loading
 * instead of failing a single case.
 */
import {
  formatPhone,
  hexToRGBA,
  isPhoneNumber,
  transferToGBK,
  withoutColon,
  withPermissionValue,
} from './appUtils';

// The landline pattern needs twelve digits: 0571-87654321 has them, while 010-87654321 has eleven
// and falls back to groups of three, four and the rest.
test.each([
  [hexToRGBA('#FF5500', 0.1), 'rgba(255,85,0,0.1)'],
  [hexToRGBA('#ABC', 1), 'rgba(170,187,204,1)'],
  [hexToRGBA('#GGHHII', 1), '#gghhii'],
  [formatPhone('+86 138-0013-8000'), '861 3800 138000'],
  [formatPhone('13800138000'), '138 0013 8000'],
  [formatPhone('0571-87654321'), '0571 8765 4321'],
  [formatPhone('010-87654321'), '010 8765 4321'],
  [formatPhone(13800), '138 00'],
  [formatPhone(undefined), ''],
  [withPermissionValue(12.5, true), 12.5],
  [withPermissionValue(12.5, false), '****'],
  [withoutColon('Введите: '), 'Введите'],
  [withoutColon('请输入'), '请输入'],
])('%p is %p', (result, expected) => expect(result).toBe(expected));

test('a mobile number has eleven digits, with or without spaces', () => {
  expect(['138 0013 8000', '13800138000', '1380013800', '23800138000', '', null].map(isPhoneNumber)).toEqual([
    true,
    true,
    false,
    false,
    false,
    false,
  ]);
});

// "AÇÃO" has only one pair of high characters, and decoding needs two pairs in a row.
test('decodes GBK that a scanner delivered as Latin-1, and leaves other text unchanged', () => {
  expect(['A-01 \xc1\xac\xd2\xc2\xc8\xb9', 'AÇÃO', '连衣裙', 'SKU-1'].map(transferToGBK)).toEqual([
    'A-01 连衣裙',
    'AÇÃO',
    '连衣裙',
    'SKU-1',
  ]);
});
