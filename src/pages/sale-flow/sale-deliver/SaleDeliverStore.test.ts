/*
 * Runs the report of owed goods against a local sales session. Bills are saved through the API,
 * the store loads them as rows, and the tests compare what the rows say. The second test also
 * passes the link of a row on to the detail store, because the number in the row and the number
 * preselected there have to agree.
 */
import { container } from '@client/base/container/storeContainer';
import type { OwedGroup } from '@client/contract/owedGoods';
import { BLACK, S } from '@/billing/goods/testGoods';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import type { DeliverDetailParams } from './deliverParams';
import { SaleDeliverDetailStore } from './SaleDeliverDetailStore';
import { SaleDeliverStore } from './SaleDeliverStore';

const session = salesSession();

test('bills that were printed are marked', async () => {
  const { ann, line, goods } = await session.start({ sales_deliver_separate_mode: '1' });
  const sell = async () => {
    const jsonparam = { action: 'add' as const, dwid: ann.id, details: [line()] };
    return (await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam })).pk;
  };
  // Both bills hold the same goods, so the print count set below is the one difference that the
  // tag can come from.
  const [printed, other] = [await sell(), await sell()];
  bookOf(goods.set).mark(printed, { printCount: 1 });

  const store = container.resolve(SaleDeliverStore);
  store.updateFilterRow('dwId', { value: ann.name, paramValue: ann.id });
  await store.load(true);
  // The tag is part of a bill's head even when it does not apply, with `hide` set. Hidden ones are
  // dropped here, so the other bill yields an empty list.
  const tagsOf = (id: string) =>
    store.rows
      .find(({ originData }) => originData.billId === id)
      ?.header?.tags?.flatMap(({ title, hide }) => (hide ? [] : title));
  expect([tagsOf(printed), tagsOf(other)]).toEqual([['Printed'], []]);
});

test.each([
  ['style', 'dwId'],
  ['customer', 'styleId'],
  ['bill', 'styleId'],
] as const)('a row by %s that is filtered by %s opens what it says', async (mode, filter) => {
  const { ann, line, goods, styleId } = await session.start({ sales_deliver_separate_mode: '1' });
  const bob = goods.addPartner({ name: 'Bob' });
  const other = goods.addStyle({});
  goods.addSku(other, BLACK, S);
  await goods.sync();
  const ofOther = testLine({ sku: `${other}_${BLACK}_${S}`, num: 2 });
  // The quantities expose a lost filter. By style without the customer, the row would say 5 + 7 =
  // 12. By customer or by bill without the style, it would say 5 + 2 = 7.
  for (const [dwid, num] of [
    [ann.id, 5],
    [bob, 7],
  ] as const) {
    const jsonparam = { action: 'add' as const, dwid, details: [line({ num }), ofOther] };
    await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
  }
  const store = container.resolve(SaleDeliverStore);
  store.setTabMode(mode);
  const paramValue = filter === 'dwId' ? ann.id : styleId;
  store.updateFilterRow(filter, { value: 'Chosen', paramValue });
  await store.load(true);
  const isOwn = ({ styleId: style, dwId }: OwedGroup) => style === styleId && dwId === ann.id;
  const row = store.rows.find(({ originData }) => isOwn(originData))!;
  const detail = container.resolve(SaleDeliverDetailStore);
  // The payload goes over unchanged, so the filter reaches the detail store through the link
  // alone.
  await detail.setParam(store.linkOf(row)!.payLoad as DeliverDetailParams);
  await detail.load();
  expect([row.originData.restNum, detail.choice.checkedTotalNum]).toEqual(['5', 5]);
});
