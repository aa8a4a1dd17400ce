/*
 * Saves a receipt against a purchase order while the connection fails, closes the client in that
 * state and finishes the job in a reopened one. The order is created by a direct request, so the
 * client only deals with the receipt. The shop's book then shows whether the repeated save led to
 * a second bill.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { purchaseKind } from '../local-server/book/kinds/purchase';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { COAT, TestShop } from '../local-server/TestShop';
import { testRequester } from '../local-server/testRequester';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';
import { editLineQuantity } from './steps';

browserTest(
  'a receipt whose connection was cut is saved again from the reopened client, and is booked once',
  async ({ client: firstTab, service }) => {
    const shop = new TestShop(service);
    const details = [testLine({ sku: `${COAT}_2_3`, num: 10, price: 20 })];
    const jsonparam = { action: 'add' as const, dwid: '9001', details };
    const { billno } = await testRequester(service, ENGLISH_LOGIN)(purchaseOrderOps.save, { jsonparam });
    const row = `#${billno}  Redgate Garments`;
    // Reopening returns a new client, and the steps after it must use that one.
    let client = firstTab;

    await client.waitForLocalData();
    await client.navigate({ route: 'PurchaseBillByOrderList' });
    await client.tap(row);
    await editLineQuantity(client, /^sku_/, '4');
    await client.tap('Settle');
    // Both faults are set up before Save, and the second is there for repeated attempts, so the
    // client can't learn how the save ended.
    service.loseAnswer(purchaseBillOps.saveByOrder);
    service.fail(purchaseBillOps.saveByOrder, 'disconnect', 99);
    await client.tap('Save');
    await client.tap('Confirm');
    await client.see('It is not known');

    client = await client.killAndReopen({ route: 'PurchaseBillByOrderList' });
    // The faults are lifted only after the restart, so the client can't settle the matter while it
    // is being closed.
    service.reset();
    await client.tap(row);
    await client.see('It is not known');
    await client.tap('Save');
    await client.see('Purchase saved');
    // One bill of 4 pieces at 20, even though Save was tapped in both clients.
    expect(shop.bills(purchaseKind)).toMatchObject([{ num: '4', total: '80' }]);

    await client.goBack();
    await client.tap(row);
    // The order has 10 - 4 = 6 pieces left, worth 120.
    await client.see('¥120');
  },
  { login: ENGLISH_LOGIN, language: 'en', expectedErrors: /ERR_EMPTY_RESPONSE/ },
);
