/*
 * Takes purchases from one supplier through the client and checks them against the shop's book.
 * The first bill mixes a delivery with a return and is paid in part, the second is held and
 * recalled before it is saved, and the last is an order that is ended with nothing received. Stock
 * and balance are compared with figures read at the start.
 */
import { partnerBalances } from '../local-server/book/balances';
import { purchaseKind } from '../local-server/book/kinds/purchase';
import { stockOf } from '../local-server/book/stock';
import { sumRows } from '../local-server/core/sums';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { COAT, TestShop } from '../local-server/TestShop';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';

const dwItem = { dwid: '9001', dwName: 'Redgate Garments' };
/**
 * Every piece costs 20, so the totals below are the number of pieces times 20.
 */
const line = (num: number, size = 3) => testLine({ sku: `${COAT}_2_${size}`, num, price: 20 });

browserTest(
  'a purchase is paid in part, another is held and taken up again, and an order with a deposit is ended',
  async ({ client, service }) => {
    const shop = new TestShop(service);
    // Takes the last match, because screens opened earlier can stay in the document with the same
    // ids.
    const byId = (id: string | RegExp) => client.byId(id).last();
    const figures = () => ({
      stock: Number(sumRows(stockOf(shop.book, { shopId: '1', styleId: COAT }), 'num')),
      balance: Number(partnerBalances(shop.book)(dwItem.dwid)),
    });
    const before = figures();

    await client.waitForLocalData();
    // Three pieces in and one of another size back make 2 pieces and a total of 40.
    await client.navigate({ route: 'PurchaseBillForm', params: { skus: [line(3), line(-1, 4)], dwItem } });
    await client.tap('Settle');
    await client.tap('Leave unpaid');
    await byId('amount_finpay_card').fill('30');
    await client.tap('Save');
    await client.see('Purchase saved');
    // Of the 40 only 30 are paid, so the balance with the supplier drops by the remaining 10.
    expect(figures()).toEqual({ stock: before.stock + 2, balance: before.balance - 10 });

    await client.tap('Another bill');
    await client.navigate({ route: 'PurchaseBillForm', params: { skus: [line(7)], dwItem } });
    await client.see('¥140');
    await byId('purchase_bill_nav_more_btn').click();
    await client.tap('Hold bill');
    await client.tap('Confirm');
    // Holding the bill has emptied the form, so it asks for a supplier again. This shows that the
    // recall below really brings the bill back.
    await client.see('Select supplier');
    await byId('purchase_bill_nav_more_btn').click();
    await client.tap('Recall');
    await client.tap('¥140');
    await client.tap('Settle');
    await client.tap('Save');
    await client.see('Purchase saved');
    // The second bill was settled without touching the payment, and its full 140 count as paid.
    expect(shop.bills(purchaseKind).map(({ num, total, paid }) => [num, total, paid])).toEqual([
      ['2', '40', '30'],
      ['7', '140', '140'],
    ]);

    await client.navigate({ route: 'PurchaseOrderBillForm', params: { skus: [line(10)], dwItem } });
    await client.tap('Settle');
    await byId('amount_finpay_cash').fill('50');
    await client.tap('Save');
    await client.see('Order saved');
    await client.navigate({ route: 'PurchaseOrderBillList' });
    await client.tap('(Received: 0, To receive: 10)');
    await client.tap('More');
    await client.tap('End');
    await client.tap('Confirm');
    await client.see('Ended');
    await client.goBack();
    // Ending the order sets what is still to come from 10 to 0, although nothing was received.
    await client.see('(Received: 0, To receive: 0)');
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
