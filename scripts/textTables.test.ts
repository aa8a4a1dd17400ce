import { conflictsOf, languages, nest, readTable, usedKeys } from './textTables';

const row = (text: string) => Object.fromEntries(languages.map((language) => [language, text]));
const line = (key: string, texts: Record<string, string>) =>
  `  ${JSON.stringify(key)}: ${JSON.stringify(texts)}`;
const table = (...lines: string[]) => `{\n${lines.join(',\n')}\n}\n`;

test('finds the keys in calls, including both branches of a conditional, and ignores other strings', () => {
  const source = `
    t('home'); i18n.t("+JZgkQ", { name: 'x' });
    t(mode === 'list' ? '_a.b' : isPad ? 'c' : 'd');
    t(item.title ?? 'fallback');
    t(\`_state.\${state}\`); format('not'); t(
      'wrapped',
      { name: t('inner') },
    );
    const columns = [{ title: 'A+yyFQ', key: 'billno' }, { title: "fc8i3jz", key: 'dict_1' }, 'utf8', 'md5/sha', 'sf-211-1'];`;
  expect(usedKeys(source).sort()).toEqual(
    ['+JZgkQ', 'A+yyFQ', '_a.b', 'c', 'd', 'fallback', 'fc8i3jz', 'home', 'inner', 'wrapped'].sort(),
  );
});

test('reports every error in the tables and in the code', () => {
  const { ru: _, ...withoutRussian } = row('Size');
  const rows = [
    ...readTable(
      'a.json',
      table(line('home', row('Home')), line('size', withoutRussian), line('home', row('H'))),
    ),
    ...readTable(
      'b.json',
      table(line('home', row('House')), line('sum', { ...row('%{n}'), ko: '%{count}' })),
    ),
    ...readTable('c.json', table(line('home.back', row('Back')))),
  ];
  expect(
    conflictsOf(rows, [
      { key: 'sum', file: 'x.ts' },
      { key: 'gone', file: 'x.ts' },
    ]),
  ).toEqual([
    'a.json: "home" is a text and the beginning of other keys',
    'a.json: "size" has no ru',
    'a.json: "home" stands in a.json already',
    'a.json: "home" is a text and the beginning of other keys',
    'b.json: "home" stands in a.json already',
    'b.json: "home" is a text and the beginning of other keys',
    'b.json: "sum" has other parameters in ko than in en',
    'x.ts: "gone" stands in no text table',
  ]);
});

test('packs nest dotted keys and preserve spaces in texts', () => {
  const rows = readTable('a.json', table(line('_bill._button.go', { ...row(' go '), en: 'Go to ' })));
  expect(nest(rows).en).toEqual({ _bill: { _button: { go: 'Go to ' } } });
  expect(nest(rows).my).toEqual({ _bill: { _button: { go: ' go ' } } });
});
