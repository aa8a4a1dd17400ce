import { container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { formatPhone } from '@client/base/util/appUtils';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Spu } from '@/core/database/entities/Spu';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { SEPARATE_DELIVERY_LOGIN } from '../../../local-server/seed/accounts';
import { AggregateSearchStore } from './AggregateSearchStore';
import { FastSearchStore } from './FastSearchStore';
import { GatherFunctionStore } from './GatherFunctionStore';
import { AggrregateType, type HitKind } from './LocalSearch';
import type { SearchStore } from './SearchStore';

const withoutRights = [permissionMap.goodsManage.detail.id];

function submit(store: SearchStore, text: string) {
  store.setSearchText(text);
  return store.submit();
}

afterEach(() => jest.restoreAllMocks());

test('pages to the end, survives a failed page, and drops stale hits', async () => {
  await renderPage('AggregateSearch', undefined);
  const store = container.resolve(AggregateSearchStore);
  const dao = container.resolve(GoodsDao);
  const all = await dao.getGoodsItems({ filterStr: '0' });
  expect(all.length).toBeGreaterThan(store.size);
  const failOnce = () => jest.spyOn(dao, 'getGoodsItems').mockRejectedValueOnce(new Error('locked'));

  store.setType(AggrregateType.Goods);
  await submit(store, '0');
  failOnce();
  await expect(store.loadMore()).rejects.toThrow('locked');
  while (store.refreshState !== RefreshState.NoMoreData) await store.loadMore();
  expect(store.currentTabList.map(({ id }) => id)).toEqual(all.map(({ id }) => String(id)));

  store.setPriceOrder('DESC');
  await submit(store, '0');
  const prices = store.currentTabList.map(({ row }) => Number(store.engine.priceOf(row as Spu)));
  expect(prices[0]).toBe(Math.max(...all.map((style) => Number(store.engine.priceOf(style)))));
  store.setPriceOrder(undefined);

  await submit(store, "%'");
  expect(store.currentTabList).toEqual([]);

  store.setType(AggrregateType.All);
  await submit(store, '0');
  failOnce();
  await submit(store, '1');
  expect(store.searchResultMap.get(AggrregateType.Goods)).toEqual([]);
  expect(store.searchResultMap.get(AggrregateType.Dwxx)).not.toEqual([]);

  const overtaken = submit(store, '0');
  store.setSearchText('');
  await overtaken;
  expect(store.searchResultMap.size).toBe(0);
});

test('every search keeps to the data ranges and sensitive fields of a seller', async () => {
  await renderPage('FastSearch', undefined, { login: '13800000005' });
  const userStore = container.resolve(UserStore);
  const params = container.resolve(BizParamsStore);
  act(() =>
    runInAction(() => {
      const ranges = { styleRange: 'spu.id = 10007', dwxxRange: "dw.dwxzcode = '10' AND dw.id = 2002" };
      userStore.basicDictModel = { ...userStore.basicDictModel, ...ranges };
      params.systemParamMap.set('sales_diff_client_byinvid', { val: '2' });
      for (const field of ['styleproviderid', ...[1, 2, 3, 4, 5].map((type) => `stdprice${type}`)])
        params.sensitiveFieldsMap.set(field, { val: '0' });
    }),
  );
  const stores = [FastSearchStore, GatherFunctionStore, AggregateSearchStore];
  for (const store of stores.map((Store) => container.resolve<SearchStore>(Store))) {
    await submit(store, '1');
    const idsOf = (kind: HitKind) => store.searchResultMap.get(kind)?.map(({ id }) => id);
    expect(idsOf(AggrregateType.Goods)).toEqual(['10007']);
    expect(idsOf(AggrregateType.Dwxx)).toEqual(['2002']);
    expect(idsOf(AggrregateType.Provider)).toBeUndefined();
    expect(store.engine.showsPrice).toBe(false);
  }
});

test('if each shop has its own customers, only the aggregate search leaves out those that all shops share', async () => {
  await renderPage('FastSearch', undefined, { login: '13800000005' });
  container.resolve(BizParamsStore).systemParamMap.set('sales_diff_client_byinvid', { val: '1' });
  const [shared] = await container.resolve(CustomerDao).getCustomerItems({ invid: '0' }, 1);
  const found = [];
  for (const Store of [FastSearchStore, GatherFunctionStore, AggregateSearchStore]) {
    const store = container.resolve<SearchStore>(Store);
    await submit(store, shared!.name);
    const inOverview = store.searchResultMap.get(AggrregateType.Dwxx)?.length;
    store.setType(AggrregateType.Dwxx);
    await submit(store, shared!.name);
    found.push([inOverview, store.currentTabList.length]);
  }
  expect(found).toEqual([
    [1, 1],
    [1, 1],
    [0, 0],
  ]);
});

test('a clerk who sees no amounts finds goods without prices', async () => {
  await renderPage('GatherFunction', undefined, { login: '13800000017' });
  fireEvent.changeText(screen.getByPlaceholderText('Goods / Customer'), '1');
  const [style] = await screen.findAllByTestId(/^hit-goods-/);
  expect(within(style!).queryByText(/¥/)).toBeNull();
});

test('finds a setting in any case, and a customer by the phone number as it is shown', async () => {
  await renderPage('AggregateSearch', undefined);
  const store = container.resolve(AggregateSearchStore);
  await submit(store, 'quick billing');
  expect(store.searchResultMap.get(AggrregateType.Params)?.[0]?.name).toMatch(/quick billing/i);

  const [customer] = await container.resolve(CustomerDao).getCustomerItems({}, 1);
  await submit(store, formatPhone(customer!.phone));
  expect(store.searchResultMap.get(AggrregateType.Dwxx)).toMatchObject([{ id: String(customer!.id) }]);
});

test('finds a function in any case and no goods without the right; the history is stored', async () => {
  await renderPage('AggregateSearch', undefined, { withoutRights });
  const fast = container.resolve(FastSearchStore);
  for (const text of [...'abcdefghijk', ' c ', '  ']) await submit(fast, text);
  expect([...fast.searchResultMap.keys(), ...fast.kinds]).not.toContain(AggrregateType.Goods);
  const { history } = container.resolve(FastSearchStore);
  await history.loaded;
  expect(history.texts.join('')).toBe('ckjihgfedb');

  fireEvent.changeText(screen.getByPlaceholderText('Style no. or name'), 'HELD SALES');
  await screen.findByText('See all results');
  await act(async () => fireEvent(screen.getByPlaceholderText('Style no. or name'), 'submitEditing'));
  expect(screen.queryByText('See all results')).toBeNull();
  const hit = await screen.findByTestId('hit-fuction-SalePendingBillList');
  await act(async () => fireEvent.press(hit));
  expect(currentRoute()).toMatchObject({ name: 'SalePendingBillList' });
});

test('the picker returns several goods without the right to open them, and stores the choice', async () => {
  const onSelectCallBack = jest.fn();
  await renderPage(
    'GatherFunction',
    { isSelectSearch: true, showMultiple: true, onSelectCallBack },
    { withoutRights },
  );
  fireEvent.press(screen.getByText('Select several'));
  fireEvent.changeText(screen.getByPlaceholderText('Goods / Customer'), '1');
  const goods = (await screen.findAllByTestId(/^hit-goods-/)).slice(0, 2);
  const ids = goods.map((cell) => cell.props['testID'].slice('hit-goods-'.length));
  for (const cell of [screen.getAllByTestId(/^hit-customer-/)[0]!, ...goods]) fireEvent.press(cell);
  await act(async () => fireEvent.press(screen.getByText('Confirm')));
  expect(onSelectCallBack).toHaveBeenCalledWith({
    type: 'goods',
    items: ids.map((id) => ({ id, name: expect.any(String) })),
  });
  expect(await container.resolve(UserStore).loadSearchMultipleValue()).toBe(true);
});

test('the picker shows what is owed, and still finds hits if that request fails', async () => {
  const service = await renderPage(
    'GatherFunction',
    { isSelectSearch: true, showOwe: true },
    { login: SEPARATE_DELIVERY_LOGIN },
  );
  const [style] = (await send(owedGoodsOps.saleGroups, {})).data!.rows;
  const { styleId, styleCode, restNum, dwId, dwName } = style!;
  const ofCustomer = (await send(owedGoodsOps.saleGroups, { jsonParam: { dwId } })).data!.sum!.restNum;
  for (const [text, hit, owed] of [
    [styleCode, `goods-${styleId}`, restNum],
    [dwName, `customer-${dwId}`, ofCustomer],
  ]) {
    fireEvent.changeText(screen.getByPlaceholderText('Goods / Customer'), text);
    await within(await screen.findByTestId(`hit-${hit}`)).findByText(`Owed ${owed}`);
  }

  service.fail(owedGoodsOps.saleGroups, { code: -1, msg: 'Busy' });
  const store = container.resolve(GatherFunctionStore);
  store.setup({ isSelectSearch: true, showOwe: true });
  await submit(store, styleCode);
  expect(store.searchResultMap.get(AggrregateType.Goods)).toContainEqual(
    expect.objectContaining({ id: styleId }),
  );
});
