/*
 * Checks that lines break at spaces and between Chinese characters, while a word wider than the
 * line stays whole.
 */
import { wrapText } from './wrapText';

test.each([
  ['Urban striped coat Olive', 10, ['Urban', 'striped', 'coat Olive']],
  ['fits', 4, ['fits']],
  // A Chinese character takes two columns.
  ['春季新款大衣 M', 6, ['春季新', '款大衣', 'M']],
  ['XS2612280011', 6, ['XS2612280011']],
  ['', 6, ['']],
])('wraps "%s" into lines of %i columns without breaking a word', (text, columns, lines) => {
  expect(wrapText(text, columns)).toEqual(lines);
});
