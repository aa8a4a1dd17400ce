/**
 * `npm run texts -- WORD`: lists the rows whose key, earlier key or English text contains the word.
 *
 * `npm run texts`: generates one pack per language and the type of all keys from the text tables, and fails if
 * the tables are inconsistent or the code uses an earlier key. A table has one row per key, with its text in every
 * language.
 */
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { conflictsOf, keyType, nest, readTable, type TableRow } from './textTables';

const root = join(__dirname, '..');
const packs = join(root, 'packages/base/i18n/packs');

const filesOf = (folder: string) =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((file) => !file.includes('node_modules'))
    .map((file) => join(folder, file));

const code = ['src', 'packages']
  .flatMap(filesOf)
  .filter((file) => /(?<!\.test|\.d)\.tsx?$/.test(file) && !join(root, file).startsWith(packs));
const tables = [
  ...filesOf('src/locales').filter((file) => file.endsWith('.json')),
  ...readdirSync(join(root, 'packages')).map((kit) => join('packages', kit, 'texts.json')),
].filter((file) => existsSync(join(root, file)));

const read = (file: string) => readFileSync(join(root, file), 'utf8');
const rows: TableRow[] = tables.flatMap((file) => readTable(file, read(file)));

const word = process.argv[2]?.toLowerCase();
if (word) {
  const found = rows.filter(({ key, was, texts }) =>
    [key, ...was, texts.en].join('\n').toLowerCase().includes(word),
  );
  for (const { key, texts, file } of found)
    console.log(`${key}  "${texts.en}"  ${texts['zh-Hans']}  ${file}`);
  process.exit(0);
}

const conflicts = conflictsOf(
  rows,
  code.map((file) => ({ file, source: read(file) })),
);
if (conflicts.length) {
  console.error(conflicts.join('\n'));
  process.exit(1);
}

mkdirSync(packs, { recursive: true });
for (const [language, pack] of Object.entries(nest(rows))) write(`${language}.json`, JSON.stringify(pack));
write('TextKey.ts', keyType(rows));

/** Skips unchanged files, so that the caches of the bundler and the type checker stay valid. */
function write(name: string, text: string) {
  const file = join(packs, name);
  if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeFileSync(file, text);
}
