import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { type ReplenishCartLine, ReplenishType, replenishOps } from '@client/contract/replenish';
import { waitFor } from '@testing-library/react-native';
import { moveToShop } from '@/components/switch-shop/moveToShop';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../local-server/testing';
import {
  type CartSection,
  cartSections,
  changeQuantity,
  changeSection,
  ordersOf,
  sectionTotal,
  summaryOf,
} from './cart/cartSections';
import { ReplenishCartStore } from './cart/ReplenishCartStore';
import { cartBadge } from './list/cartBadge';
import { ReplenishStore } from './list/ReplenishStore';
import { proposedQuantity } from './modal/proposedQuantity';
import { ReplenishApi } from './ReplenishApi';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

test.each([
  [ReplenishType.none, '5', '-3', 0],
  [ReplenishType.owed, '5', '-3', 5],
  [ReplenishType.shortage, '5', '-3', 3],
  [ReplenishType.shortage, '5', '2', 0],
])('type %s proposes for %s owed and %s available: %s', (type, oweNum, availableInvNum, proposed) => {
  expect(proposedQuantity(type, { oweNum, availableInvNum })).toBe(proposed);
});

test.each([
  [{}, ''],
  [{ purePreNum: '5' }, '5'],
  [{ purePreNum: '0', pureBackPreNum: '-2' }, '-2'],
  [{ purePreNum: '5', pureBackPreNum: '-2' }, 'Return 2 Restock 5'],
])('the cart button of %j reads "%s"', (sums, badge) => {
  expect(cartBadge(sums)).toBe(badge);
});

const cartLine = (detailId: string, dwId: string, styleId: string, orderNum: string): ReplenishCartLine => ({
  ...{ detailId, dwId, styleId, orderNum, matId: detailId, invId: '1' },
  ...{ dwName: '', styleCode: '', colorName: '', sizeName: '', oweNum: '0', availableInvNum: '0' },
});

test('a reload keeps what was typed, and a save leaves out zeros and providers that are not chosen', () => {
  const rows = [
    cartLine('1', '7', 'A', '0.1'),
    cartLine('2', '7', 'A', '0.2'),
    cartLine('3', '7', 'B', '-2'),
    cartLine('4', '8', 'C', '9'),
    cartLine('5', '9', 'D', '0'),
  ];
  expect(sectionTotal(cartSections(rows.slice(0, 2))[0]!)).toBe(0.3);
  const entered = changeSection(changeSection(cartSections(rows), '8', { isSelected: false }), '7', {
    rem: 'By sea',
  });
  entered[0] = { ...entered[0]!, data: entered[0]!.data.map((line) => ({ ...line, orderNum: 4 })) };
  const sections = cartSections(rows.slice(1), entered);
  const orders = ordersOf(sections);
  expect(orders).toMatchObject([{ dwId: '7', rem: 'By sea', details: [{ orderNum: 4 }, { orderNum: 4 }] }]);
  expect(orders[0]!.details).toHaveLength(2);
  expect(summaryOf(ordersOf(cartSections(rows.slice(2, 4))))).toEqual({
    replenish: { type: 1, count: 9 },
    return: { type: 1, count: 2 },
  });
});

test('a reload shows a quantity that a colleague has changed, unless the user has entered another one', () => {
  const rows = [cartLine('1', '7', 'A', '2'), cartLine('2', '7', 'A', '2')];
  const entered = changeQuantity(cartSections(rows), '1', { opType: 'plus' });
  const reloaded = cartSections(
    rows.map((row) => ({ ...row, orderNum: '9' })),
    entered,
  );
  expect(reloaded[0]!.data.map(({ orderNum }) => orderNum)).toEqual([3, 9]);
});

test('the list sends its sort and filters, and follows the proposed quantity that the business has chosen', async () => {
  const store = container.resolve(ReplenishStore);
  await store.load(true);
  expect(service.callsOf(replenishOps.styles).at(-1)?.params['jsonParam']).toMatchObject({
    sortType: '0',
    sortOrder: 0,
    owingGoodsFlag: '0',
    outOfStockFlag: '0',
    dwIds: '',
  });
  const [first, second] = await store.loadProviders();
  store.setProviders([first!, second!]);
  const rows = await store.load(true);
  expect(new Set(rows.map(({ dwId }) => dwId))).toEqual(new Set([first!.dwId, second!.dwId]));

  await store.setDefaultReplenishType(ReplenishType.owed);
  await store.load(true);
  expect(store.defaultReplenishType).toBe(ReplenishType.owed);
  expect(container.resolve(BizParamsStore).value('pured_smart_replenish_default_num')).toBe('2');
});

test('a second try of a saved cart orders nothing, and the cart stays as it was entered', async () => {
  const store = container.resolve(ReplenishCartStore);
  const { rows = [] } = (await store['api'].fetchPreReplenishSkuList({ jsonParam: { styleId: '10005' } }))
    .data!;
  await store['api'].addReplenishList({
    jsonParam: rows
      .slice(0, 2)
      .map(({ matId }) => ({ styleId: '10005', dwId: '9001', matId, purePreNum: 2 })),
  });
  await store.load();
  const [entry, other] = ordersOf(store.sections)[0]!.details;
  const order = { dwId: '9001', rem: '', details: [entry!] };
  await store.save([order]);
  await expect(store.save([order])).rejects.toThrow();
  await store.load();
  expect(store.sections[0]!.data.map(({ detailId }) => detailId)).toEqual([other!.detailId]);
});

test('goods whose quantity a colleague has changed are neither ordered nor removed, and are shown anew', async () => {
  const [store, colleague] = [container.resolve(ReplenishCartStore), container.resolve(ReplenishApi)];
  const { rows = [] } = (await colleague.fetchPreReplenishSkuList({ jsonParam: { styleId: '10006' } })).data!;
  const add = (purePreNum: number) =>
    colleague.addReplenishList({
      jsonParam: [{ styleId: '10006', dwId: '9002', matId: rows[0]!.matId, purePreNum }],
    });
  const shown = () => store.sections.find(({ dwId }) => dwId === '9002')!.data[0]!;
  await add(5);
  await store.load();
  await add(5);
  const seen = ordersOf(store.sections).filter(({ dwId }) => dwId === '9002');
  const { detailId } = shown();
  await add(20);
  await expect(store.save(seen)).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  await expect(store.remove(detailId)).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  await waitFor(() => expect(shown().orderNum).toBe(20));
  await store.save(ordersOf(store.sections).filter(({ dwId }) => dwId === '9002'));
});

test('a quantity from the sheet of a style replaces the one that was entered in the cart before', async () => {
  const store = container.resolve(ReplenishCartStore);
  const api = container.resolve(ReplenishApi);
  const { rows = [] } = (await api.fetchPreReplenishSkuList({ jsonParam: { styleId: '10007' } })).data!;
  const { matId } = rows[0]!;
  const put = async (purePreNum: number) => {
    await store.put([{ styleId: '10007', dwId: '9003', matId, purePreNum }]);
    await store.load();
    return store.sections.find(({ dwId }) => dwId === '9003')!.data[0]!;
  };
  const { detailId } = await put(5);
  store.changeQuantity(detailId, { opType: 'replace', val: 7 });
  expect(store.enteredQuantity(matId)).toBe(7);
  expect(await put(5)).toMatchObject({ orderNum: 5 });
});

test('what was entered in the cart of one shop stays there', async () => {
  const store = container.resolve(ReplenishCartStore);
  await store.load();
  const [{ dwId }] = store.sections as [CartSection];
  store.changeSection(dwId, { rem: 'By sea' });
  await moveToShop('2');
  expect(store.sections).toEqual([]);
  await moveToShop('1');
  expect(store.sections[0]?.rem).toBe('By sea');
});
