/*
 * Runs the edit store against a local test service and checks the service's book as well as the
 * store. The tests share one service, but each starts its own session and finds or posts the bill
 * that it changes. They cover replacing a waybill, the limit on what may be collected, and hidden
 * amounts.
 */
import { container } from '@client/base/container/storeContainer';
import { saleBillOps } from '@client/contract/saleBills';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { LogisticsApi } from '@/pages/logistics/LogisticsApi';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { TestService } from '../../../../local-server/testing';
import { SaleLogisBillEditStore } from './SaleLogisBillEditStore';

const TRAINEE = '13800000017';
const SCARF = { styleId: '10001', colorId: '1', sizeId: '1' };

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a saved bill gets a logistics company and its number, also in place of one that was registered', async () => {
  const set = await startLoadedTestSession(service);
  // Needs a seeded sale that has payments but no waybill, so that the save can be shown to leave
  // the total alone.
  const { id, total } = bookOf(set)
    .validBills(saleKind)
    .find(({ extra, payments }) => !extra['logis_billno'] && payments.length)!;
  bookOf(set).mark(id, { waybill: 'OLD1', waybillCompany: '701' });

  const store = container.resolve(SaleLogisBillEditStore);
  await store.load(id);
  const number = store.items.find(({ key }) => key === 'logis_billno')!;
  expect(number.value).toBe('OLD1');
  store.setText(number, 'JN77');
  store.setCompany({ id: '702', nameshort: 'Riverside' });
  // Set after loading, so that it hits the save. `save` must still resolve, and the checks below
  // show that the change was stored.
  service.loseAnswer(saleBillOps.save);
  await store.save();

  const { data } = await container.resolve(LogisticsApi).fetchLogisticsBill({ billId: id });
  expect(data).toMatchObject({ logisBillCode: 'JN77', providerId: '702', billType: '21' });
  expect(bookOf(set).get(id).total).toBe(total);
});

test('cash on delivery that was entered as a later payment is not entered again', async () => {
  const set = await startLoadedTestSession(service);
  // One piece at 60 without a payment leaves exactly 60 open.
  const { id } = bookOf(set).post(
    saleKind,
    { shopId: '1', partnerId: '2002', lines: [pricedLine(SCARF, { num: '1', price: '60', cost: '20' })] },
    { operatorId: '101' },
  );
  const store = container.resolve(SaleLogisBillEditStore);
  const refusalOf = async (amount: string) => {
    // Loading anew for each amount drops the previous input and picks up what the service has
    // booked since.
    await store.load(id);
    store.setCompany({ id: '702', nameshort: 'Riverside' });
    store.setText(store.items.find(({ key }) => key === 'finpay_agency')!, amount);
    return store.refusal;
  };
  // 60 equals the limit and passes, 70 exceeds it and names the debt, and -20 is refused as an
  // amount before the limit is looked at.
  expect([await refusalOf('60'), await refusalOf('70'), await refusalOf('-20')]).toEqual([
    '',
    'Bill debt: ¥60',
    'Enter a valid amount',
  ]);
  // Booked past the store, as a later payment would be. It uses up the open 60, so even the amount
  // accepted before is now refused.
  const later = { action: 'edit' as const, pk: id, details: [], agency: 60, logis_dwid: '702' };
  await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam: later });
  expect(await refusalOf('60')).toBe('Nothing is open on this bill.');
});

test('a user without the right to see amounts sets the company, and neither sees nor changes what it collects', async () => {
  const set = await startLoadedTestSession(service, { mobile: TRAINEE });
  const lines = [pricedLine(SCARF, { num: '1', price: '60', cost: '20' })];
  const payments = [{ way: 'finpay_agency' as const, accountId: '', amount: '60' }];
  const sold = { shopId: '1', partnerId: '2002', lines, payments, extra: { logis_dwid: '702' } };
  const { id } = bookOf(set).post(saleKind, sold, { operatorId: '101' });
  const store = container.resolve(SaleLogisBillEditStore);
  await store.load(id);
  const amount = store.items.find(({ key }) => key === 'finpay_agency')!;
  expect(amount).toMatchObject({ value: '', placeholder: '***' });
  store.setCompany({ id: '701', nameshort: 'Arrow' });
  await store.save();
  // The hidden 60 must survive a save that changed only the company.
  expect(bookOf(set).get(id).payments).toMatchObject(payments);
  store.setText(amount, '70');
  // 70 is above the limit, but the refusal must not give away the hidden figure.
  expect(store.refusal).not.toMatch('60');
});
