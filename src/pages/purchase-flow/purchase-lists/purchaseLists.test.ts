/*
 * Drives the two list stores against a local server, without rendering a page. Bills and orders
 * are saved through the api of a store, then loaded and disabled, and the rows, sums and requests
 * are compared.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { waitFor } from '@testing-library/react-native';
import { purchaseSession } from '../testPurchaseSession';
import { PurchaseBillListStore } from './PurchaseBillListStore';
import { PurchaseOrderListStore } from './PurchaseOrderListStore';

const session = purchaseSession();
const today = dateUtil.currentDate();

test("the bills of today open the list, and a provider's page opens those of all dates", async () => {
  const { line, mill } = await session.start();
  const { api } = container.resolve(PurchaseBillListStore);
  const details = [line({ num: 2, price: 20 })];
  // The old date keeps this bill out of a list of today, so only a list of all dates can find it.
  await api.savePurchaseBillForm({
    jsonparam: { action: 'add', dwid: mill.id, prodate: '2020-01-02', details },
  });

  const store = container.resolve(PurchaseBillListStore);
  await store.load(true);
  expect(session.service.callsOf(purchaseBillOps.list).at(-1)?.params['jsonparam']).toMatchObject({
    prodate1: today,
    prodate2: today,
    invalidflag: '0',
  });

  const ofMill = container.resolve(PurchaseBillListStore);
  // Set before load, as the filters are built from it.
  ofMill.routeParam = { dwid: mill.id, dwName: mill.name };
  const [bill] = await ofMill.load(true);
  expect(ofMill.rows).toHaveLength(1);
  expect(ofMill.rows[0]).toMatchObject({ header: { title: `#${bill?.billno}  Mill` } });
  // 2 pieces at 20 make 40.
  expect(ofMill.bottomItems.map(({ titleValue }) => titleValue)).toEqual(['2', '¥40']);
  await ofMill.disableBill(bill!.id);
  expect(ofMill.rows).toEqual([]);
});

test('an order that is disabled from its row stays, marked, and can only be printed', async () => {
  const { line } = await session.start();
  const store = container.resolve(PurchaseOrderListStore);
  const { pk } = await store.api.savePurchaseOrderForm({ jsonparam: { action: 'add', details: [line()] } });
  await store.load(true);
  // Looked up anew at each call, because a row held from before the disabling would keep its old
  // tags.
  const row = () => store.rows.find(({ key }) => key === pk);
  expect(row()?.swipeoutItems?.map(({ key }) => key)).toEqual(['disable', 'print']);
  await store.disableBill(pk);
  // disableBill does not wait for the row to be reloaded, so the tag may come a little later.
  await waitFor(() => expect(row()?.header?.tags?.at(-1)?.title).toBe('Voided'));
  expect(row()?.swipeoutItems?.map(({ key }) => key)).toEqual(['print']);
});
