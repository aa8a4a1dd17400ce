import { fitText, TITLE_SIZES } from './fitText';

test.each([
  ['Save', 100, undefined, 17, true],
  ['Сохранить и напечатать', 200, undefined, 15, true],
  ['保存并打印单据', 100, undefined, 13, true],
  ['Сохранить и напечатать', 100, undefined, 13, false],
  // Marks above and below a letter take no room of their own.
  ['သိမ်းရန်', 70, undefined, 17, true],
  ['Отчёт по продажам', 160, TITLE_SIZES, 15, true],
] as const)('%s on %s', (text, width, sizes, fontSize, fits) => {
  expect(fitText(text, width, sizes)).toEqual({ fontSize, fits });
});
