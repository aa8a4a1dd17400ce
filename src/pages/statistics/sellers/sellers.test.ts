/*
 * Tests the lists of best and slow sellers against a local test service. Stores receive route
 * parameters as if they were opened from a page, are loaded, and are then judged by the last
 * request or by their rows. The service and the session are shared by all tests, so a changed
 * permission stays changed for whatever runs afterwards.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { saleSumOps } from '@client/contract/saleSums';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { SaleSlowTableStore } from './SaleSlowTableStore';
import { SaleWellTableStore } from './SaleWellTableStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

const today = dateUtil.currentDate();
const lastParams = (operation: keyof typeof saleSumOps) =>
  service.callsOf(saleSumOps[operation]).at(-1)!.params;

// The columns are the route parameters, what has to be sent, and what must be missing. Opened
// directly, the list covers today. From the statistics it takes their period and shop, or all
// dates if they give none, and a shopId of '0' is not sent as a shop.
test.each([
  [undefined, { prodate1: today, prodate2: today, groupByShop: '1' }, ['invid']],
  [
    { isFromStatistics: true, prodate1: '2026-05-01', prodate2: '2026-05-31', shopId: '2' },
    { prodate1: '2026-05-01', prodate2: '2026-05-31', invid: '2' },
    [],
  ],
  [{ isFromStatistics: true, shopId: '0' }, { prodate1: '', prodate2: '', groupByShop: '1' }, ['invid']],
])('the best sellers opened with %p', async (route, sent, absent) => {
  const store = container.resolve(SaleWellTableStore);
  store.setRouteParam(route);
  await store.load(true);
  const params = lastParams('bestSellers');
  expect(params).toMatchObject(sent);
  expect(absent.filter((name) => name in params)).toEqual([]);
});

test('the colours and sizes of a best seller are requested from page 1, without missing ids', async () => {
  const store = container.resolve(SaleWellTableStore);
  store.setRouteParam({ isFromStatistics: true });
  store.changeFilterParam('groupByShop', '0');
  // The value was set above; this marks the matching option as the selected one.
  store.updateFilterRow('groupByShop', {
    data: [
      { title: 'Yes', paramValue: '1', isSelected: false },
      { title: 'No', paramValue: '0', isSelected: true },
    ],
  });
  await store.load(true);
  // A second load brings the next page, so the query of the list is past page 1 when the row is
  // unfolded.
  await store.load();
  const row = store.rows.at(-1)!;
  await store.toggleLines(row);
  const { curpageno, jsonparam } = lastParams('bestSellerLines') as Record<string, string>;
  expect(curpageno).toBe('1');
  expect(jsonparam).toMatchObject({ styleid: row.originData.styleid, sortByColorSize: 1 });
  // Rows that are not separated by shop have no shop id to pass on.
  expect(jsonparam).not.toHaveProperty('invid');
  const lines = store.rows.at(-1)!.expandContentItems as { value: string }[][];
  // The fourth cell of a line is the quantity sold, which has to add up to the quantity of the row
  // it belongs to.
  const sold = lines.reduce((sum, line) => sum + Number(line[3]!.value), 0);
  expect(String(sold)).toBe(row.originData.num);
});

test.each(['0', '1'])(
  'best sellers name a shop only where they are separated by shop: %s',
  async (paramValue) => {
    const store = container.resolve(SaleWellTableStore);
    store.setRouteParam({ isFromStatistics: true, defaultFilterParams: { groupByShop: { paramValue } } });
    await store.load(true);
    // Hidden items stay in the list with a hide mark, so they are filtered out before the titles
    // are compared.
    const labels = store.rows[0]!.contentItems!.filter(({ hide }) => !hide).map(({ title }) => title);
    expect(labels.includes(i18n.t('shop'))).toBe(paramValue === '1');
  },
);

test('a press opens the style only for users who may see styles', async () => {
  const store = container.resolve(SaleSlowTableStore);
  store.setRouteParam({
    isFromStatistics: true,
    prodate1: '2026-05-01',
    prodate2: '2026-05-31',
    shopId: '1',
  });
  await store.load(true);
  expect(lastParams('slowSellers')).toMatchObject({ invid: '1' });
  // The period was handed over, but this list has no use for it.
  expect(lastParams('slowSellers')).not.toHaveProperty('prodate1');
  const [row] = store.rows;
  expect(store.linkOf(row!)).toMatchObject({
    screen: 'GoodsDetails',
    payLoad: { id: row!.originData.styleid },
  });

  const { detail, statistics } = permissionMap.goodsManage;
  const svc = container.resolve(PermissionSvc);
  // Both permissions are taken away before the link is asked for again.
  svc.permissionIds = svc.permissionIds.filter((id) => id !== detail.id && id !== statistics.id);
  // The same row, without a reload, loses its link, so the permission is checked whenever the link
  // is requested.
  expect(store.linkOf(row!)).toBeUndefined();
});
