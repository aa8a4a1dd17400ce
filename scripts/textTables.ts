export const languages = ['en', 'zh-Hans', 'zh-Hant', 'ru', 'ko', 'jp', 'pt-br', 'my'] as const;

export interface TableRow {
  key: string;
  /** Earlier names of the key, by which older documents know it. */
  was: string[];
  file: string;
  texts: Record<string, string>;
}

export interface SourceFile {
  file: string;
  source: string;
}

/** The texts of a row by language, and its earlier keys. */
type StoredRow = Record<string, string> & { was?: string | string[] };

interface Pack {
  [key: string]: string | Pack;
}

/** A table has one line per key, which avoids merge conflicts and exposes duplicate keys. */
export function readTable(file: string, table: string): TableRow[] {
  const lines = table.split('\n').filter((line) => line.trim().startsWith('"'));
  return lines.flatMap((line) => {
    try {
      const rows = JSON.parse(`{${line.replace(/,\s*$/, '')}}`) as Record<string, StoredRow>;
      return Object.entries(rows).map(([key, { was = [], ...texts }]) => ({
        file,
        key,
        was: [was].flat(),
        texts,
      }));
    } catch {
      throw new Error(`${file}: not a key and its texts on one line: ${line.trim()}`);
    }
  });
}

/** Plural forms, as in `%{count:day|days}`, are left out: each language has them where it needs them. */
const parametersOf = (text = '') =>
  [...text.matchAll(/%\{(\w+)(?::lower)?\}/g)].map(([, name]) => name).sort();

/** Earlier keys that are words, such as "disable" or "price2", also name other things. The compiler refuses them as keys. */
const isWord = (key: string) => /^[a-z]+([A-Z][a-z]+)*\d?$/.test(key);

/** `sources` are searched for earlier keys. The compiler finds keys that never existed. */
export function conflictsOf(rows: TableRow[], sources: SourceFile[]): string[] {
  const conflicts: string[] = [];
  const owners = new Map<string, string>();
  const groups = new Set(rows.flatMap(({ key }) => groupsOf(key)));

  for (const { key, file, texts } of rows) {
    const owner = owners.get(key);
    if (owner) conflicts.push(`${file}: "${key}" stands in ${owner} already`);
    owners.set(key, file);
    if (groups.has(key)) conflicts.push(`${file}: "${key}" is a text and the beginning of other keys`);

    const missing = languages.filter((language) => texts[language] === undefined);
    if (missing.length) conflicts.push(`${file}: "${key}" has no ${missing.join(', ')}`);
    const unknown = Object.keys(texts).filter((language) => !languages.some((known) => known === language));
    if (unknown.length) conflicts.push(`${file}: "${key}" has the unknown language ${unknown.join(', ')}`);

    const expected = `${parametersOf(texts.en)}`;
    const differing = languages.filter((language) => `${parametersOf(texts[language])}` !== expected);
    if (differing.length && !missing.length) {
      conflicts.push(`${file}: "${key}" has other parameters in ${differing.join(', ')} than in en`);
    }
  }
  const renamed = new Map(
    rows.flatMap(({ key, was }) => was.filter((old) => !isWord(old)).map((old) => [old, key] as const)),
  );
  for (const { file, source } of sources) {
    for (const [, , word] of source.matchAll(/(['"`])([\w+/]+)\1/g)) {
      const key = renamed.get(word!);
      if (key) conflicts.push(`${file}: the text key "${word}" is now "${key}"`);
    }
  }
  return conflicts;
}

function groupsOf(key: string): string[] {
  const parts = key.split('.');
  return parts.slice(1).map((_, index) => parts.slice(0, index + 1).join('.'));
}

/** One pack per language, with the groups of dotted keys nested. */
export function nest(rows: TableRow[]): Record<string, Pack> {
  return Object.fromEntries(
    languages.map((language) => {
      const pack: Pack = {};
      for (const { key, texts } of rows) {
        const parts = key.split('.');
        const name = parts.pop()!;
        let group = pack;
        for (const part of parts) {
          group[part] ??= {};
          group = group[part] as Pack;
        }
        group[name] = texts[language]!;
      }
      return [language, pack];
    }),
  );
}

/** The type of all keys, with which the compiler checks the code that names one. */
export const keyType = (rows: TableRow[]): string =>
  `export type TextKey =\n${rows.map(({ key }) => `  | '${key}'`).join('\n')};\n`;
