import { container } from '@client/base/container/storeContainer';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { SaleDeliverStore } from './SaleDeliverStore';

const session = salesSession();

test('bills that were printed are marked', async () => {
  const { ann, line, goods } = await session.start({ sales_deliver_separate_mode: '1' });
  const sell = async () => {
    const jsonparam = { action: 'add' as const, dwid: ann.id, details: [line()] };
    return (await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam })).pk;
  };
  const [printed, other] = [await sell(), await sell()];
  bookOf(goods.set).mark(printed, { printCount: 1 });

  const store = container.resolve(SaleDeliverStore);
  store.updateFilterRow('dwId', { value: ann.name, paramValue: ann.id });
  await store.load(true);
  const tagsOf = (id: string) =>
    store.rows
      .find(({ originData }) => originData.billId === id)
      ?.header?.tags?.flatMap(({ title, hide }) => (hide ? [] : title));
  expect([tagsOf(printed), tagsOf(other)]).toEqual([['Printed'], []]);
});
