/*
 * Runs the detail store against a test session with two sales bills of one customer. `openDetail`
 * sells, sets the params and loads, in that order, so each test starts with four owed lines. The
 * tests then change quantities or notes and check the requests sent, the success data or the lines
 * left. They cover the page of a customer and that of a style, which split deliveries differently.
 */
import { container } from '@client/base/container/storeContainer';
import { OwedGrouping } from '@client/contract/owedGoods';
import { type DeliveryBody, saleDeliveryOps } from '@client/contract/saleDeliveries';
import { M } from '@/billing/goods/testGoods';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { skus } from '../../../../local-server/seed/goods';
import type { DeliverDetailParams } from './deliverParams';
import { SaleDeliverDetailStore } from './SaleDeliverDetailStore';

const session = salesSession();

/** Sells the same SKU to Ann on two bills, and opens the page. */
async function openDetail(paramsOf: (sold: { dwId: string; styleId: string }) => DeliverDetailParams) {
  const { ann, line, styleId, goods } = await session.start({ sales_deliver_separate_mode: '1' });
  // Each bill has one piece in the default size and two in size M. The bills differ in note and
  // address, so a test can tell which one a result came from.
  const sell = (remark: string, addr: string) => {
    const details = [line({ num: 1 }), line({ num: 2 }, M)];
    const jsonparam = { action: 'add' as const, dwid: ann.id, remark, addr, details };
    return container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
  };
  // The second sale waits for the first, which fixes the order of the bills that the tests rely
  // on.
  const [first, second] = [await sell('By bus', 'Pier 1'), await sell('Fragile', 'Pier 2')];
  const store = container.resolve(SaleDeliverDetailStore);
  await store.setParam(paramsOf({ dwId: ann.id, styleId }));
  await store.load();
  const quantities = () => store.lines.map((each) => store.choice.quantityOf(each));
  return { store, quantities, goods, styleId, billIds: [first.pk, second.pk] };
}

/**
 * Looks at the first delivery request alone, so a test should save once before it calls this.
 */
const sentGroups = () =>
  session.service.callsOf(saleDeliveryOps.deliverSales)[0]?.params['jsonParam'] as DeliveryBody[];

test('a customer gets one delivery, with the notes of the bills and the address of the goods', async () => {
  const { store } = await openDetail(({ dwId }) => ({ disType: OwedGrouping.customer, dwId, dwName: 'Ann' }));
  const [first] = store.lines;
  // With the first bill at 0, just the second bill's goods are sent, hence "Pier 2". The note
  // still joins both bills, as it is made from all loaded lines.
  store.choice.type(
    store.lines.filter(({ billId }) => billId === first!.billId),
    '0',
  );
  const config = await store.save();
  expect(config).toMatchObject({ customerName: 'Ann', addr: 'Pier 2', listScreen: 'SaleDeliverHistory' });
  expect(sentGroups()).toMatchObject([{ deliverRemark: 'By bus,Fragile' }]);
  await store.load();
  // The two lines of the first bill remain; the delivered ones are gone.
  expect(store.lines).toMatchObject([{ detId: first!.detId }, { billId: first!.billId }]);
});

test('a typed note goes with the goods that are set aside', async () => {
  const { store } = await openDetail(({ dwId }) => ({ disType: OwedGrouping.customer, dwId }));
  store.setRemark('Ring twice');
  await store.saveToWaitDeliver();
  const { data } = await store.api.fetchWaitDeliverList({ jsonParam: { dwId: store.param.dwId } });
  const notes = data!.rows.flatMap(({ detailList = [] }) => detailList.map((line) => line.salesBillRemark));
  // A single distinct note shows that every line set aside carries the typed one.
  expect([...new Set(notes)]).toEqual(['Ring twice']);
});

test.each([
  [true, expect.any(Number)],
  [false, undefined],
])("when the right to balances is %s, the customer's balance is %s", async (isAllowed, balance) => {
  // Must come before `openDetail`, because `setParam` asks for this right while the page opens.
  jest.spyOn(BizParamsStore.prototype, 'hasCustomerBalance').mockReturnValue(isAllowed);
  const { store } = await openDetail(({ dwId }) => ({ disType: OwedGrouping.customer, dwId }));
  expect(store.balance).toEqual(balance);
});

test('on the page of a style each bill gets its own delivery', async () => {
  const { store } = await openDetail(({ styleId }) => ({ disType: OwedGrouping.style, styleId }));
  // Both bills are Ann's, so the screen shows one group, yet two deliveries go out: the display
  // groups by customer, the request by bill.
  expect(store.groups.map(({ head }) => head.dwName)).toEqual(['Ann']);
  await store.save();
  expect(sentGroups().map(({ deliverRemark }) => deliverRemark)).toEqual(['By bus', 'Fragile']);
});

test("on the page of a style the goods of one bill go to the bill's address", async () => {
  const { store, billIds } = await openDetail(({ styleId }) => ({ disType: OwedGrouping.style, styleId }));
  store.choice.check(
    store.lines.filter(({ billId }) => billId === billIds[0]),
    false,
  );
  // No name was passed for this page, so "Ann" comes from the line that was sent.
  expect(await store.save()).toMatchObject({ addr: 'Pier 2', customerName: 'Ann' });
});

test('a scan goes on to the next line of its SKU once the first is full', async () => {
  // Makes the quantities start at 0, which has to be in place before the lines are opened.
  jest.spyOn(UserStore.prototype, 'isPDA', 'get').mockReturnValue(true);
  const { store, quantities, goods, styleId } = await openDetail(({ dwId }) => ({
    disType: OwedGrouping.customer,
    dwId,
  }));
  const table = goods.set.table(skus);
  const sku = table.all().find((each) => each.styleid === styleId && each.sizeid !== M)!;
  table.change(sku.id, { barcode: 'SCAN1' });
  // The new barcode is set on the server's goods, and the sync brings it to the goods that the
  // scan looks up.
  await goods.sync();
  expect(quantities()).toEqual([0, 0, 0, 0]);
  for (const expected of [
    [1, 0, 0, 0],
    [1, 0, 1, 0],
  ]) {
    await store.handleBarCode('SCAN1');
    expect(quantities()).toEqual(expected);
  }
  // The SKU has two lines with room for one piece each, so the third scan finds both full. The M
  // lines, at positions 1 and 3, stay at 0.
  await expect(store.handleBarCode('SCAN1')).rejects.toThrow('More than what is owed');
});
