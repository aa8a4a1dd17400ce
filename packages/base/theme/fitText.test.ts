/*
 * Checks the font sizes chosen from estimated text widths. Nothing is measured: a width is the sum
 * of fixed em values per letter times the font size, so changing one of those values can shift the
 * expected results. The numbers hold for a system font scale of 1.
 */
import { fitText, sharedSize, TITLE_SIZES, unbrokenSize, widestWord } from './fitText';

test.each([
  ['Save', 100, undefined, 17, true],
  ['Сохранить и напечатать', 220, undefined, 15, true],
  ['保存并打印单据', 100, undefined, 13, true],
  ['Сохранить и напечатать', 100, undefined, 13, false],
  // Combining marks have no width.
  ['သိမ်းရန်', 70, undefined, 17, true],
  ['Отчёт по продажам', 175, TITLE_SIZES, 15, true],
] as const)('%s on %s', (text, width, sizes, fontSize, fits) => {
  expect(fitText(text, width, sizes)).toEqual({ fontSize, fits });
});

test('a bold text is wider, except for Chinese letters', () => {
  const sizeOf = (text: string, isBold: boolean) => fitText(text, 100, TITLE_SIZES, isBold).fontSize;
  expect([sizeOf('Customers', false), sizeOf('Customers', true), sizeOf('客户资料', true)]).toEqual([
    19, 17, 19,
  ]);
});

// The estimate is 12.84 em: 218.28 at size 17 is too wide for 204, while 192.6 at size 15 fits.
test('a bold Russian title takes a smaller size before it is cut', () => {
  expect(fitText('Выбрать: поставщик', 204, TITLE_SIZES, true)).toEqual({ fontSize: 15, fits: true });
});

test.each([
  [['Home', 'Tasks'], 60, 1.3, 13],
  [['Home', 'Приложения'], 70, 1.3, 10],
  [['Home', 'Приложения'], 50, 1, undefined],
])('%j on %s at the font size %s share %s', (texts, room, factor, size) => {
  expect(sharedSize(texts, room, [10], factor)).toBe(size);
});

// The longest Russian word has five letters of 0.66 em and one of 0.82, which makes 4.12 em.
test('lines break between words and between any two Chinese characters', () => {
  expect(['Номера для входа', '手机授权管理'].map((text) => widestWord(text, 10))).toEqual([
    expect.closeTo(41.2),
    10,
  ]);
});

test('texts that wrap shrink only for the widest word', () => {
  const texts = ['Ferramentas', 'Selecionar produtos'];
  const sizeOn = (room: number) => unbrokenSize(texts, room, [14, 11], 1.5);
  expect([130, 129, 102, 50].map(sizeOn)).toEqual([21, 16.5, 16.5, undefined]);
});
