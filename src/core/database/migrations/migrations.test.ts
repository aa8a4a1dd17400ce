/*
 * Opens database files with openDatabase and checks the outcome for a new, an old, an up-to-date
 * and a corrupt file. A test can place bytes in the simulator's file map under a name before
 * opening that name. Each test keeps its database in one shared variable, which is closed after
 * the test before the map is emptied.
 */
import { setUpLog } from '@client/base/log/kwlog';
import { databaseFiles } from '@client/platform/database';
import type { DatabaseSimulator } from '@client/platform/database/simulator';
import initSqlJs from 'sql.js';
import type { Database } from '../Database';
import { DBSyncSchema } from '../entities/DBSyncSchema';
import { entities } from '../entities/entities';
import { Spu } from '../entities/Spu';
import { Staff } from '../entities/Staff';
import { openDatabase } from '../openDatabase';

const { files } = databaseFiles as DatabaseSimulator;

/** A database file from a client that ran only the first three migrations. */
async function oldFile(): Promise<Uint8Array> {
  const { Database: File } = await initSqlJs();
  const file = new File();
  // The tables lack later columns such as comboFlag in spu and extra3 in color, and each holds a
  // row that shows whether its content survives. The sync records cover four types, so that the
  // test can see which of them are removed.
  file.exec(`
    CREATE TABLE "spu" ("id" varchar PRIMARY KEY NOT NULL, "name" varchar, "code" varchar, "delflag" varchar,
      "skuPriceFlag" integer, "optime" varchar);
    INSERT INTO "spu" VALUES ('7', 'Linen shirt', 'A7', '0', 1, '2024/01/02 10:00:00');
    CREATE TABLE "staff" ("id" varchar PRIMARY KEY NOT NULL, "name" varchar NOT NULL);
    INSERT INTO "staff" VALUES ('3', 'Li');
    CREATE TABLE "color" ("id" varchar PRIMARY KEY NOT NULL, "name" varchar);
    INSERT INTO "color" VALUES ('1', 'Red');
    CREATE TABLE "db_sync_schema" ("epid" varchar NOT NULL, "table" varchar NOT NULL, "lastSyncTime" varchar,
      PRIMARY KEY ("epid", "table"));
    INSERT INTO "db_sync_schema" VALUES ('1', 'dres_style', 'x'), ('1', 'sc_dict_color', 'x'), ('1', 'sc_dwxx', 'x'),
      ('1', 'hr_staff', 'x');
    CREATE TABLE "migrations" ("id" integer PRIMARY KEY AUTOINCREMENT NOT NULL, "timestamp" bigint NOT NULL,
      "name" varchar NOT NULL);
    INSERT INTO "migrations" ("timestamp", "name") VALUES (1635935105432, 'update1635935105432'),
      (1709196005845, 'update1709196005845');
    CREATE TABLE "sku_price" ("id" varchar PRIMARY KEY NOT NULL, "styleId" varchar NOT NULL);
    CREATE TABLE "db_device_param" ("name" varchar PRIMARY KEY NOT NULL, "val" varchar NOT NULL);
  `);
  return file.export();
}

let database: Database | undefined;

beforeAll(() => setUpLog({ product: '', uploadUrl: '' }));
afterEach(async () => {
  await database?.close();
  files.clear();
});

async function columnsOf(table: string): Promise<string[]> {
  const columns = await database!.getRepository(Spu).query(`PRAGMA table_info("${table}")`);
  return columns.map(({ name }: { name: string }) => name);
}

test('a fresh file holds every column of every table', async () => {
  database = await openDatabase('new.db');

  for (const { tableName, columns } of entities) {
    // Both lists are sorted because the order of columns does not matter here. The table name is
    // part of the comparison so that a failure shows which table differs.
    expect([tableName, (await columnsOf(tableName)).sort()]).toEqual([
      tableName,
      Object.keys(columns).sort(),
    ]);
  }
});

test('migrating an old file keeps its styles, and recreated tables are reloaded in full', async () => {
  files.set('old.db', await oldFile());

  database = await openDatabase('old.db');

  // The old row had no comboFlag, so the 0 comes from the column's default.
  expect(
    await database.getRepository(Spu).createQueryBuilder('spu').select(['spu.id', 'spu.comboFlag']).getOne(),
  ).toMatchObject({ id: '7', comboFlag: 0 });
  // The table was recreated, so the old staff row is gone until the next synchronisation.
  expect(await database.getRepository(Staff).count()).toBe(0);
  expect(await columnsOf('color')).toContain('extra3');
  // Without its sync record a type is loaded in full. Only customers keep theirs; styles lose it
  // too although their rows survive, so the new columns can be filled.
  expect((await database.getRepository(DBSyncSchema).find()).map(({ table }) => table)).toEqual(['sc_dwxx']);
});

test('an up-to-date file is not changed', async () => {
  database = await openDatabase('again.db');
  // This row is the marker: a migration that ran again and cleared sync records would remove it.
  await database.write((manager) =>
    manager.query(`INSERT INTO "db_sync_schema" VALUES ('1', 'dres_style', 'x')`),
  );
  await database.close();

  database = await openDatabase('again.db');

  expect(await database.getRepository(DBSyncSchema).count()).toBe(1);
});

test('a corrupt file is recreated', async () => {
  // 1,800 bytes of plain text: the file is not empty, but it does not start with a SQLite header.
  files.set('broken.db', new TextEncoder().encode('no database at all'.repeat(100)));

  database = await openDatabase('broken.db');

  // The count succeeds only if the table exists, so 0 means that the schema was built anew.
  expect(await database.getRepository(Spu).count()).toBe(0);
});
