/*
 * Runs DBSyncSvc against a simulated database and a fake server that hands out rows in pages of
 * two. A test sets the server's rows, starts a sync, then compares the stored ids and the recorded
 * requests. The lastSyncTime of a request tells which kind of run it was: empty for a full load,
 * otherwise the time noted by an earlier run. Tests about failures and overlapping work use the
 * onRequest hook to throw, to hold an answer back or to change the session in the middle of a
 * request.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { setUpLog } from '@client/base/log/kwlog';
import type { SyncPage, SyncParams, SyncRow, SyncType } from '@client/contract/baseData';
import { databaseFiles } from '@client/platform/database';
import type { DatabaseSimulator } from '@client/platform/database/simulator';
import { autorun } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { User } from '@/core/session/User';
import { UserStore } from '@/core/session/UserStore';
import { connect, reconnect } from './connection';
import type { DBApi } from './DBApi';
import { DBConfigure } from './DBConfigure';
import { DBSyncSvc } from './DBSyncSvc';
import { BarCode } from './entities/BarCode';
import { Color } from './entities/Color';
import { Spu } from './entities/Spu';
import type { EntityClass } from './entities/table';

/** Serves `rows`, two per page. `fail` and `onRequest` are hooks for tests. */
class Server {
  rows: Partial<Record<SyncType, SyncRow[]>> = {};
  /**
   * Sent with each page, whatever the request was.
   */
  deletedKeys: string[] = [];
  requests: SyncParams[] = [];
  onRequest: (params: SyncParams) => void | Promise<void> = () => {};

  /**
   * An arrow function, so that it still finds its rows when a test takes it off the object and
   * wraps it.
   */
  sync = async (params: SyncParams) => {
    // Recorded before the hook runs, so a request that fails or is held back is counted too.
    this.requests.push(params);
    await this.onRequest(params);
    const rows = this.rows[params.table] ?? [];
    // An empty afterKey matches no row: findIndex gives -1 and the page starts at 0. With rows 1
    // to 5, afterKey '2' starts at index 2, returns rows 3 and 4, and more is true because 5 > 4.
    const start = rows.findIndex(({ id }) => id === params.afterKey) + 1;
    const data: SyncPage = {
      rows: rows.slice(start, start + 2),
      deletedKeys: this.deletedKeys,
      syncTime: `time ${this.requests.length}`,
      total: rows.length,
      more: rows.length > start + 2,
    };
    return { data };
  };
}

const sku = (id: string, barcode = `b${id}`): SyncRow => ({
  id,
  epid: '1',
  styleid: '1',
  colorid: '1',
  sizeid: '1',
  barcode,
  optime: '2024-01-02 10:00:00',
});

let server: Server;
let svc: DBSyncSvc;

/**
 * The config derives the database from the current session, so this also decides which file idsOf
 * reads.
 */
const enter = (epid: string) => {
  container.resolve(UserStore).bizUnitId = epid;
};

/**
 * Sorted as text, since find() without an order promises none.
 */
async function idsOf<Entity extends { id: string }>(entity: EntityClass<Entity>): Promise<string[]> {
  const database = await connect(container.resolve(DBConfigure).dbName);
  const rows = await database.getRepository(entity).find();
  return rows.map(({ id }) => id).sort();
}

beforeAll(() => setUpLog({ product: '', uploadUrl: '' }));
beforeEach(async () => {
  (databaseFiles as DatabaseSimulator).files.clear();
  // Must come before dbName is read below.
  enter('1');
  // The store outlives a single test, and a shop parameter left in it would turn a later run into
  // a full load.
  container.resolve(BizParamsStore).systemParamMap.clear();
  await reconnect(container.resolve(DBConfigure).dbName);
  server = new Server();
  svc = new DBSyncSvc(container.resolve(DBConfigure), server as unknown as DBApi);
});

test('the first run loads every page; the next requests only changes and removes deleted rows', async () => {
  server.rows.dres_style_detail = ['1', '2', '3', '4', '5'].map((id) => sku(id));
  await svc.syncDataWithType('dres_style_detail');
  expect(await idsOf(BarCode)).toEqual(['1', '2', '3', '4', '5']);
  expect(await svc.isWholeSync()).toBe(false);

  // The fake server ignores lastSyncTime, so the test itself reduces the rows to the changes.
  server.rows.dres_style_detail = [sku('6'), sku('2', 'new')];
  server.deletedKeys = ['3'];
  server.requests = [];
  await svc.syncDataWithType('dres_style_detail');

  // The first run took three requests, answered with times 1 to 3. The time of its first page is
  // the one kept, so that changes made while the later pages were loading are requested again.
  expect(server.requests).toMatchObject([{ lastSyncTime: 'time 1', afterKey: '' }]);
  expect(await idsOf(BarCode)).toEqual(['1', '2', '4', '5', '6']);
  const database = await connect(container.resolve(DBConfigure).dbName);
  expect(await database.getRepository(BarCode).findOneBy({ id: '2' })).toMatchObject({
    barcode: 'new',
    optime: '2024/01/02 10:00:00',
  });
});

test('after a response without its time, the next run requests all rows', async () => {
  const { sync } = server;
  server.sync = async (params) => {
    const { data } = await sync(params);
    return { data: { ...data, syncTime: undefined } };
  };
  server.rows.dres_style_detail = [sku('1')];
  await svc.syncDataWithType('dres_style_detail');
  server.rows.dres_style_detail = [sku('2')];
  await svc.syncDataWithType('dres_style_detail');

  // Without a time there is nothing to ask changes from. The second run is therefore a full load,
  // which also removes row 1.
  expect(server.requests.map(({ lastSyncTime }) => lastSyncTime)).toEqual(['', '']);
  expect(await idsOf(BarCode)).toEqual(['2']);
});

test('text with a quote or a NUL character is stored, without the NUL', async () => {
  // The statements carry the values in their text, so an unescaped quote would end the string
  // early. The second row shows that the rest of the page is stored too.
  server.rows.dres_style_detail = [sku('1', "O'Neill\0 & Co"), sku('2')];
  await svc.syncDataWithType('dres_style_detail');
  const database = await connect(container.resolve(DBConfigure).dbName);
  const rows = await database.getRepository(BarCode).find({ order: { id: 'ASC' } });
  expect(rows.map(({ barcode }) => barcode)).toEqual(["O'Neill & Co", 'b2']);
});

test('a full reload removes rows that the server no longer has', async () => {
  server.rows.dres_style_detail = [sku('1'), sku('2')];
  await svc.syncDataWithType('dres_style_detail');
  // New rows are inserted after the old ones and must not be deleted with them.
  server.rows.dres_style_detail = [sku('3')];
  server.deletedKeys = ['2'];

  await svc.syncDataWithType('dres_style_detail', true);

  expect(server.requests.at(-1)?.lastSyncTime).toBe('');
  expect(await idsOf(BarCode)).toEqual(['3']);
});

test.each([
  ['goods', 'sales_dresstyle_byshop', '1'],
  ['prices', 'dres_style_pricemode', '2'],
] as const)('the %s of another shop are loaded when the user is moved to it', async (_, name, val) => {
  container.resolve(BizParamsStore).systemParamMap.set(name, { name, val });
  const work = (invid: string) => {
    container.resolve(UserStore).user = { invid } as User;
    return svc.syncDataWithType('dres_style_detail');
  };
  server.rows.dres_style_detail = [sku('1')];
  await work('1');
  await work('1');
  server.rows.dres_style_detail = [sku('2')];
  await work('2');
  expect(await idsOf(BarCode)).toEqual(['2']);
  // The first run has no shop on record and loads everything, the second finds shop 1 and asks for
  // changes, and the third finds a different shop and starts over.
  expect(server.requests.map(({ lastSyncTime }) => lastSyncTime)).toEqual(['', 'time 1', '']);
});

test('after a failed full reload the device still has its data', async () => {
  await svc.syncData();
  expect(await svc.hasUnsyncedTables()).toBe(false);
  server.onRequest = () => Promise.reject(new Error('no network'));
  await expect(svc.syncData(true)).rejects.toThrow();
  // Before the first request, the reload replaces the sync time with a marker that is not empty.
  // The tables thus still count as synchronised, although the next run will be a full one.
  expect([await svc.hasUnsyncedTables(), await svc.isWholeSync()]).toEqual([false, false]);
});

test('a failed full reload loses no rows and is completed by the next run', async () => {
  server.rows.dres_style_detail = ['1', '2', '3'].map((id) => sku(id));
  await svc.syncDataWithType('dres_style_detail');
  server.rows.dres_style_detail = ['3', '4', '5'].map((id) => sku(id));
  server.onRequest = ({ afterKey }) => {
    // The first page, with rows 3 and 4, arrives; the request for row 5 fails.
    if (afterKey) throw new Error('no network');
  };

  await expect(svc.syncDataWithType('dres_style_detail', true)).rejects.toThrow('no network');
  // Leaves open whether row 4 has been written yet. What matters is that rows 1 and 2 are not
  // deleted before the load is complete.
  expect(await idsOf(BarCode)).toEqual(expect.arrayContaining(['1', '2', '3']));

  server.onRequest = () => {};
  // Called without clear: the marker left by the failed reload is enough to make this a full load,
  // which then removes rows 1 and 2.
  await svc.syncDataWithType('dres_style_detail');
  expect(await idsOf(BarCode)).toEqual(['3', '4', '5']);
});

describe('a load in several transactions', () => {
  const ids = ['11', '12', '13', '14', '15', '16', '17', '18', '19'];
  const style = (id: string): SyncRow => ({ id, name: id, delflag: '0', comboFlag: 0 });

  beforeEach(() => {
    const sizes = { insertChunk: { value: 1 }, rowsPerWrite: { value: 8 } };
    // The new object shadows two sizes and inherits the rest, so the shared config keeps its
    // values for other tests. Small sizes make nine rows enough for more than one write.
    const config = Object.create(container.resolve(DBConfigure), sizes);
    svc = new DBSyncSvc(config, server as unknown as DBApi);
    server.rows.dres_style = ids.map(style);
  });

  async function expectCompleteNextRun() {
    server.onRequest = () => {};
    server.requests = [];
    // One of the tests puts an invalid row here, which would make this run fail as well.
    server.rows.dres_style = ids.map(style);
    await svc.syncDataWithType('dres_style');
    // An empty lastSyncTime proves that the failed load noted no time. Otherwise this run would
    // ask for changes and the missing rows would never come.
    expect(server.requests[0]).toMatchObject({ lastSyncTime: '', afterKey: '' });
    expect(await idsOf(Spu)).toEqual(ids);
  }

  test('fetches the next rows during a write', async () => {
    // Taken before the spy is installed; later, svc.writeTask would be the mock, which would call
    // itself.
    const write = svc.writeTask.bind(svc);
    const requested = new Promise<void>((resolve) => {
      server.onRequest = ({ afterKey }) => {
        if (afterKey === '16') resolve();
      };
    });
    jest.spyOn(svc, 'writeTask').mockImplementation(async (...task) => {
      // Holds the write until the request after row 16 is made. If fetching waited for the write,
      // each would wait for the other and the test would time out.
      await requested;
      await write(...task);
    });
    await svc.syncDataWithType('dres_style');
    expect(await idsOf(Spu)).toEqual(ids);
  });

  test('a request that fails during a write loses none of the rows being written', async () => {
    server.onRequest = ({ afterKey }) => {
      if (afterKey === '14') throw new Error('no network');
    };
    await expect(svc.syncDataWithType('dres_style')).rejects.toThrow('no network');
    // Rows 11 to 14 came with the first two pages and were being written when the third request
    // failed. Their transaction is still completed.
    expect(await idsOf(Spu)).toEqual(ids.slice(0, 4));
    await expectCompleteNextRun();
  });

  test('a write that fails during a request is undone as a whole, and nothing more is requested', async () => {
    // Row 14 is in the first write, which starts while the third request is under way.
    server.rows.dres_style = ids.map((id) => (id === '14' ? { ...style(id), comboFlag: 2 } : style(id)));
    let answer = () => {};
    server.onRequest = ({ afterKey }) =>
      afterKey === '14'
        ? new Promise((resolve) => {
            answer = resolve;
          })
        : undefined;
    // Rejects while the third request is still unanswered, so the failure of a write does not wait
    // for the server.
    await expect(svc.syncDataWithType('dres_style')).rejects.toThrow('Invalid comboFlag');
    answer();
    // Gives the abandoned fetch a chance to go on, which would show up as a request after '16'.
    await new Promise(setImmediate);
    expect(server.requests.map(({ afterKey }) => afterKey)).toEqual(['', '12', '14']);
    // Rows 11 to 13 are valid but belong to the same transaction, so they are gone too.
    expect(await idsOf(Spu)).toEqual([]);
    await expectCompleteNextRun();
  });
});

test('requests during a run share one follow-up run, which is a full reload if any of them asked for one', async () => {
  let answer = () => {};
  server.onRequest = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  const first = svc.syncDataWithType('dres_style_detail');
  const settled: string[] = [];
  // Made while the first run is going on. That run may already have passed the rows these callers
  // care about, so they wait for the next one.
  const joined = [false, true, false].map((clear, index) =>
    svc.syncDataWithType('dres_style_detail', clear).then(() => settled.push(`caller ${index}`)),
  );
  // The request is sent only after some asynchronous database work. Until then, answer is the
  // empty function and calling it would do nothing.
  while (server.requests.length < 1) await new Promise(setImmediate);
  answer();
  await first;
  while (server.requests.length < 2) await new Promise(setImmediate);
  // The first run is over and the follow-up is waiting for its answer, so none of the three may
  // have been told that it is done.
  expect(settled).toEqual([]);
  const late = svc.syncDataWithType('dres_style_detail');
  // Applies to the third run; the second request is still held by the old hook and needs the
  // answer below.
  server.onRequest = () => {};
  answer();
  await Promise.all([...joined, late]);

  expect(settled).toEqual(['caller 0', 'caller 1', 'caller 2']);
  // The second run is full because caller 1 asked for it. The late call gets a third run, which
  // does not inherit that wish and asks for changes since time 2.
  expect(server.requests.map(({ lastSyncTime }) => lastSyncTime)).toEqual(['', '', 'time 2']);
});

test('a failed table is reported, and the others still load', async () => {
  server.rows.sc_dict_color = [
    { id: '1', epid: '1', sid: '1', name: "Farmer's red", optime: '', delflag: '0' },
  ];
  server.onRequest = ({ table }) => {
    if (table === 'sc_dwxx') throw new Error('refused');
  };

  // The message names the table in the user's words; the server's own 'refused' goes to the log.
  await expect(svc.syncDataWithTypes(['sc_dwxx', 'sc_dict_color'])).rejects.toThrow(
    'Customer and supplier data could not be updated. Go to [Settings->Clear cache] and try again',
  );
  const database = await connect(container.resolve(DBConfigure).dbName);
  expect(await database.getRepository(Color).find()).toMatchObject([{ name: "Farmer's red" }]);
  await expect(svc.syncDataWithType('unknown' as SyncType)).rejects.toThrow('unknown');
});

test('clearing the tables during a load leaves no partial data', async () => {
  server.rows.dres_style_detail = ['1', '2', '3'].map((id) => sku(id));
  await svc.syncDataWithType('dres_style_detail');
  server.rows.dres_style_detail = [sku('4')];

  // Clearing waits until the table's queue is free. In the middle of a load it would delete the
  // first rows, and the load would then note a time as if it had them all.
  await Promise.all([svc.syncDataWithType('dres_style_detail'), svc.clearData()]);
  expect(await idsOf(BarCode)).toEqual([]);

  server.rows.dres_style_detail = ['1', '2', '3', '4'].map((id) => sku(id));
  await svc.syncDataWithType('dres_style_detail');
  expect(await idsOf(BarCode)).toEqual(['1', '2', '3', '4']);
});

test('a style keeps its combination flag when the server leaves it out', async () => {
  const style = (id: string, flag: Partial<SyncRow>): SyncRow => ({ id, name: id, delflag: '0', ...flag });
  const flags = async () => {
    const database = await connect(container.resolve(DBConfigure).dbName);
    return (await database.getRepository(Spu).find()).map(({ id, comboFlag }) => `${id}:${comboFlag}`).sort();
  };
  server.rows.dres_style = [style('1', { comboFlag: '1' }), style('2', { comboFlag: 0 })];
  await svc.syncDataWithType('dres_style');
  // Style 1 exists and keeps its 1, style 3 is new and gets 0, and style 2 is not sent and stays
  // as it was.
  server.rows.dres_style = [style('1', {}), style('3', {})];
  await svc.syncDataWithType('dres_style');
  expect(await flags()).toEqual(['1:1', '2:0', '3:0']);

  server.rows.dres_style = [style('2', { comboFlag: 2 })];
  await expect(svc.syncDataWithType('dres_style')).rejects.toThrow('Invalid comboFlag: 2');
});

test.each([
  ['a change of the account set', () => enter('2')],
  [
    'the same user has logged in again',
    () => {
      // The account set is the same before and after, so comparing its id would not reveal the new
      // session.
      clearGlobalData();
      enter('1');
    },
  ],
])('rows that arrive after %s are not written', async (_, leave) => {
  server.rows.dres_style_detail = ['1', '2', '3'].map((id) => sku(id));
  // Runs after the check that precedes the request and before the answer, so the check after the
  // answer has to catch it.
  server.onRequest = leave;

  await expect(svc.syncDataWithType('dres_style_detail')).rejects.toThrow('session');
  expect(server.requests).toHaveLength(1);
  expect(await idsOf(BarCode)).toEqual([]);
  enter('1');
  // Looks into the file of account set 1, since after the first case the check above read that of
  // account set 2.
  expect(await idsOf(BarCode)).toEqual([]);
});

test('an event is emitted when colours change', async () => {
  // A full load emits the event even without rows, as it may have removed some. It is done before
  // the listener is added.
  await svc.syncDataWithType('sc_dict_color');
  const heard = jest.fn();
  EventBus.on('SYNC_COLOR', heard);
  await svc.syncDataWithType('sc_dict_color');
  expect(heard).not.toHaveBeenCalled();
  server.rows.sc_dict_color = [{ id: '1', epid: '1', sid: '1', optime: '', delflag: '0' }];
  await svc.syncDataWithType('sc_dict_color');
  expect(heard).toHaveBeenCalledTimes(1);
  EventBus.off('SYNC_COLOR', heard);
});

test("progress is reported once every table's row count is known, and never decreases", async () => {
  const many = (count: number) => Array.from({ length: count }, (_, index) => sku(String(index)));
  server.rows.dres_style_detail = many(6);
  server.rows.dres_style_detail_price = many(5000);
  const seen: (number | undefined)[] = [];
  const stop = autorun(() => seen.push(svc.progress.percent));
  server.onRequest = ({ afterKey }) => {
    // The rest of the long table is not needed here.
    if (Number(afterKey) > 60) throw new Error('enough');
  };
  // The short table is finished early. A percentage of the known tables alone would show 6 of 6
  // and then fall to almost nothing once the 5000 rows were added.
  await svc.syncDataWithTypes(['dres_style_detail', 'dres_style_detail_price']).catch(() => {});
  stop();

  const told = seen.filter((percent) => percent !== undefined);
  expect(told.length).toBeGreaterThan(0);
  // The copy is needed because sort works in place and would otherwise change the array it is
  // compared with.
  expect(told).toEqual([...told].sort((a, b) => a - b));
  // A failed load must end its progress too, or the display would stay at its last value.
  expect(svc.progress.percent).toBeUndefined();
});
