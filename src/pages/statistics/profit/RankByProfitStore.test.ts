import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { ProfitGroup, profitOps } from '@client/contract/profits';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { RankByProfitStore } from './RankByProfitStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

async function openRanking() {
  const store = container.resolve(RankByProfitStore);
  store.setRouteParam({ prodate1: '2026-01-01', prodate2: '2026-01-31' });
  const requested = async () => {
    await store.load(true);
    const { jsonparam, sortField, sortfieldOrder } = service.callsOf(profitOps.groups).at(-1)!.params;
    return { ...(jsonparam as object), sortField, sortfieldOrder } as Record<string, unknown>;
  };
  return { store, requested };
}

test('pressing a column header sorts descending, and pressing it again reverses the order', async () => {
  const { store, requested } = await openRanking();
  const orders = [];
  for (const dataIndex of ['profitval', 'profitval', 'profitval', 'total']) {
    store.onColSortItemClick(store.columns.find((column) => column.dataIndex === dataIndex)!);
    const { sortField, sortfieldOrder } = await requested();
    orders.push([sortField, sortfieldOrder]);
  }
  expect(orders).toEqual([
    ['profitval', '1'],
    ['profitval', '0'],
    ['profitval', '1'],
    ['total', '1'],
  ]);
});

test('another tab starts without the search and the order, and has its own period', async () => {
  const { store, requested } = await openRanking();
  store.setSearchText('coat');
  store.onColSortItemClick(store.columns[1]!);
  store.setDate('2026-01-05', '2026-01-06');
  expect(await requested()).toMatchObject({ name: 'coat', sortField: 'profitval', prodate1: '2026-01-05' });

  store.setTabMode(ProfitGroup.customer);
  expect(await requested()).toEqual({
    ...{ groupType: 'dwxx', prodate1: '2026-01-01', prodate2: '2026-01-31' },
    ...{ sortField: undefined, sortfieldOrder: undefined },
  });
  store.setTabMode(ProfitGroup.style);
  expect(await requested()).toMatchObject({ groupType: 'spu', prodate1: '2026-01-05' });
});

test('opened without a period it ranks the sales of today', async () => {
  const store = container.resolve(RankByProfitStore);
  store.setRouteParam();
  expect(store.startDate).toBe(dateUtil.currentDate());
});
