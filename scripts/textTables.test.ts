/*
 * Tests the text tables from their raw lines to the reported conflicts and the nested packs. The
 * helpers write tables in the form that readTable expects, with one key per line.
 */
import { conflictsOf, languages, nest, readTable } from './textTables';

/**
 * Gives every language the same text, so that a test changes only the language it is about.
 */
const row = (text: string) => Object.fromEntries(languages.map((language) => [language, text]));
const line = (key: string, texts: Record<string, string>) =>
  `  ${JSON.stringify(key)}: ${JSON.stringify(texts)}`;
const table = (...lines: string[]) => `{\n${lines.join(',\n')}\n}\n`;

test('reports every error in the tables and in the code', () => {
  const { ru: _, ...withoutRussian } = row('Size');
  const rows = [
    ...readTable(
      'a.json',
      table(line('home', row('Home')), line('size', withoutRussian), line('home', row('H'))),
    ),
    ...readTable(
      'b.json',
      table(
        line('home', row('House')),
        line('sum', { ...row('%{n}'), ko: '%{count}' }),
        line('total', { was: 'a+B/c9', ...row('Total') }),
        line('linePrice', { was: 'price2', ...row('Price') }),
      ),
    ),
    ...readTable('c.json', table(line('home.back', row('Back')))),
  ];
  // The conflicts come in the order of the rows, then of the sources. "home.back" in the last
  // table makes "home" a group, so all three rows of "home" are reported for it, also those read
  // earlier. "price2" isn't reported, although the source contains it, because it looks like an
  // ordinary word.
  expect(
    conflictsOf(rows, [
      { file: 'x.ts', source: `t('sum'); const column = { title: "a+B/c9", key: 'price2' };` },
    ]),
  ).toEqual([
    'a.json: "home" is a text and the beginning of other keys',
    'a.json: "size" has no ru',
    'a.json: "home" stands in a.json already',
    'a.json: "home" is a text and the beginning of other keys',
    'b.json: "home" stands in a.json already',
    'b.json: "home" is a text and the beginning of other keys',
    'b.json: "sum" has other parameters in ko than in en',
    'x.ts: the text key "a+B/c9" is now "total"',
  ]);
});

test('packs nest dotted keys and preserve spaces in texts', () => {
  const rows = readTable('a.json', table(line('_bill._button.go', { ...row(' go '), en: 'Go to ' })));
  // The last part of the key holds the text and the parts before it become groups; the space after
  // "to" has to survive.
  expect(nest(rows).en).toEqual({ _bill: { _button: { go: 'Go to ' } } });
  expect(nest(rows).my).toEqual({ _bill: { _button: { go: ' go ' } } });
});
