/*
 * Runs the local database on the simulator to check the write queue, the switch between account
 * sets, the refusal while logged out and the retry of a failed opening. A DAO asks for its file by
 * name on each call, so setting bizUnitId and querying is enough to switch. The files are cleared
 * before each test, but connection.ts keeps its open database across tests.
 */
import { container } from '@client/base/container/storeContainer';
import { setUpLog } from '@client/base/log/kwlog';
import { databaseFiles } from '@client/platform/database';
import type { DatabaseSimulator } from '@client/platform/database/simulator';
import { UserStore } from '@/core/session/UserStore';
import { connect, reconnect } from './connection';
import { BrandDao } from './dao/BrandDao';

const insert = (sid: string) =>
  `INSERT INTO "brand" ("id", "sid", "name", "delflag") VALUES ('${sid}', '${sid}', 'brand ${sid}', 0)`;

beforeAll(() => setUpLog({ product: '', uploadUrl: '' }));
beforeEach(() => (databaseFiles as DatabaseSimulator).files.clear());

test('a failed write does not roll back other writes', async () => {
  const database = await reconnect('parallel.db');
  const writes = await Promise.allSettled([
    database.write(async (manager) => {
      await manager.query(insert('1'));
      await manager.query(insert('2'));
    }),
    database.write(async (manager) => {
      await manager.query(insert('3'));
      // Fails because there is no such table, which must undo row 3 but leave rows 1, 2 and 4.
      await manager.query('INSERT INTO "nowhere" VALUES (1)');
    }),
    database.write((manager) => manager.query(insert('4'))),
  ]);

  expect(writes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'fulfilled']);
  // Reopening shows what was committed to the file.
  const reopened = await reconnect('parallel.db');
  const rows = await reopened.write((manager) => manager.query('SELECT "id" FROM "brand" ORDER BY "id"'));
  expect(rows).toEqual([{ id: '1' }, { id: '2' }, { id: '4' }]);
});

test('an account set never sees the rows of another, and finds its own again', async () => {
  const session = container.resolve(UserStore);
  const brands = container.resolve(BrandDao);
  session.bizUnitId = 1;
  await expect(brands.getBrand('7')).resolves.toBeUndefined();
  const first = await connect('base-data-1.db');
  await first.write((manager) => manager.query(insert('7')));

  session.bizUnitId = 2;
  expect(await brands.getBrand('7')).toBeUndefined();
  // Opening the file of set 2 has closed the first one, so a Database object kept from before
  // refuses further writes.
  await expect(first.write((manager) => manager.query(insert('8')))).rejects.toThrow('closed');

  session.bizUnitId = 1;
  expect(await brands.getBrand('7')).toMatchObject({ name: 'brand 7' });
});

test('no file is opened while logged out, and the open file is unchanged', async () => {
  const session = container.resolve(UserStore);
  session.bizUnitId = 1;
  const brands = container.resolve(BrandDao);
  await brands.getBrandItems();
  const open = await connect('base-data-1.db');

  session.bizUnitId = undefined;
  // The empty name is rejected before reconnect touches the open database, so the same object is
  // still returned below.
  await expect(brands.getBrandItems()).rejects.toThrow('logged in');
  expect(await connect('base-data-1.db')).toBe(open);
});

test('opening a file is retried once', async () => {
  const files = databaseFiles as DatabaseSimulator;
  container.resolve(UserStore).bizUnitId = 3;
  // Set 3 is not open yet, so the query has to open a file. Two rejections are queued; the third
  // call reaches the simulator itself.
  const driverFor = jest
    .spyOn(files, 'driverFor')
    .mockRejectedValueOnce(new Error('busy'))
    .mockRejectedValueOnce(new Error('busy'));

  expect(await container.resolve(BrandDao).getBrandItems()).toEqual([]);
  expect(driverFor).toHaveBeenCalledTimes(3);
  driverFor.mockRestore();
});
