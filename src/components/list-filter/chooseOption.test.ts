/*
 * Both selection rules run through one table: a string is turned into options, one press is
 * applied, and the result is turned back into a string to compare.
 */
import { chooseOne, chooseSome } from './chooseOption';

/** A capital letter is a selected option; "a" is "all". */
const optionsOf = (letters: string) =>
  [...letters].map((letter) => ({
    title: letter.toLowerCase(),
    isSelected: letter !== letter.toLowerCase(),
    isSelectedAll: letter.toLowerCase() === 'a',
  }));

const lettersOf = (options: ReturnType<typeof chooseOne>) =>
  options.map(({ title, isSelected }) => (isSelected ? title.toUpperCase() : title)).join('');

test.each([
  ['some', chooseSome, 'Axy', 'x', 'aXy'],
  ['some', chooseSome, 'aXy', 'y', 'aXY'],
  ['some', chooseSome, 'aXy', 'x', 'Axy'],
  ['some', chooseSome, 'aXY', 'a', 'Axy'],
  ['some without "all"', chooseSome, 'Xy', 'x', 'xy'],
  ['one', chooseOne, 'Xy', 'y', 'xY'],
  ['one', chooseOne, 'Xy', 'x', 'Xy'],
])('choose %s: %p of %s, pressed %s', (_, choose, before, pressed, after) => {
  // The pressed letter's position in the lowercased string is the index passed on, so the letters
  // within one case must differ.
  expect(lettersOf(choose(optionsOf(before), before.toLowerCase().indexOf(pressed)))).toBe(after);
});
