export const languages = ['en', 'zh-Hans', 'zh-Hant', 'ru', 'ko', 'jp', 'pt-br', 'my'] as const;

export interface TableRow {
  key: string;
  /** An earlier name of the key, by which older documents know it. */
  was?: string;
  file: string;
  texts: Record<string, string>;
}

export interface KeyUse {
  key: string;
  file: string;
}

interface Pack {
  [key: string]: string | Pack;
}

/** A table has one line per key, which avoids merge conflicts and exposes duplicate keys. */
export function readTable(file: string, table: string): TableRow[] {
  const lines = table.split('\n').filter((line) => line.trim().startsWith('"'));
  return lines.flatMap((line) => {
    try {
      const rows = JSON.parse(`{${line.replace(/,\s*$/, '')}}`) as Record<string, TableRow['texts']>;
      return Object.entries(rows).map(([key, { was, ...texts }]) => ({ file, key, was, texts }));
    } catch {
      throw new Error(`${file}: not a key and its texts on one line: ${line.trim()}`);
    }
  });
}

/** Keys also appear in tables of columns, menus and form items. Literals of these forms are almost always keys. */
const LITERAL =
  /(['"])((?=[A-Za-z0-9+/]*(?:\d[A-Za-z0-9]*[A-Za-z]|\+))[A-Za-z0-9+/]{6,7}|_[a-z]\w*(?:\.\w+)+)\1/g;

/**
 * The keys that a source file uses: arguments of `t`, including both branches of a conditional, and key-like
 * literals.
 */
export function usedKeys(source: string): string[] {
  const keys = [...source.matchAll(LITERAL)].map(([, , key]) => key!);
  for (const { index, 0: call } of source.matchAll(/(?<![\w$])t\(\s*/g)) {
    const argument = firstArgument(source.slice(index + call.length));
    for (const [, , key] of argument.matchAll(/(?:^|[?:|]\s*)(['"`])((?:(?!\1)[^$\\\n])+)\1\s*(?=$|:|\))/g)) {
      keys.push(key!);
    }
  }
  return [...new Set(keys)];
}

function firstArgument(text: string): string {
  let depth = 0;
  let quote = '';
  for (let at = 0; at < text.length; at += 1) {
    const sign = text[at]!;
    if (quote) {
      if (sign === quote) quote = '';
    } else if (`'"\``.includes(sign)) quote = sign;
    else if ('([{'.includes(sign)) depth += 1;
    else if (')]}'.includes(sign) && depth > 0) depth -= 1;
    else if (sign === ',' || sign === ')') {
      if (depth === 0) return text.slice(0, at).trim();
    }
  }
  return '';
}

const parametersOf = (text = '') =>
  [...text.matchAll(/%\{(\w+)(?::lower)?\}/g)].map(([, name]) => name).sort();

export function conflictsOf(rows: TableRow[], uses: KeyUse[]): string[] {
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
  for (const { key, file } of uses) {
    if (!owners.has(key)) conflicts.push(`${file}: "${key}" stands in no text table`);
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
