/*
 * Follows one customer's account through collecting, voiding, offsetting and refunding, on a phone
 * and on a pad. Bills are made directly through the service, while payments go through the
 * client's pages. After each step the test compares the customer's balance and the money received
 * with the service's book, not just with the screen. The steps build on each other: each sum
 * includes what the earlier bills and payments have left.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { partnerBalances } from '../local-server/book/balances';
import { bookOf } from '../local-server/book/bookOf';
import { paymentsReceived } from '../local-server/book/money';
import { sumRows } from '../local-server/core/sums';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { TestShop } from '../local-server/TestShop';
import { testRequester } from '../local-server/testRequester';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';

for (const size of ['phone', 'pad'] as const) {
  browserTest(
    `on a ${size}, a debt is collected, voided, settled with other bills, and a surplus paid back`,
    async ({ client, service }) => {
      const shop = new TestShop(service);
      const book = bookOf(shop.set);
      const send = testRequester(service, ENGLISH_LOGIN);
      // Negative while the customer owes the shop, and positive while the shop owes the customer.
      const balance = () => partnerBalances(book)(shop.ann);
      const received = () => Number(sumRows(paymentsReceived(book), 'amount'));
      // The sample data has payments of its own, so later checks use the difference from this sum.
      const receivedBefore = received();
      // Each piece costs 10, and `paid` is cash. `sell(10, 40)` leaves a debt of 60, and a
      // negative number is a return: `sell(-2)` gives the customer 20.
      async function sell(num: number, paid = 0) {
        const details = [testLine({ sku: '10001_1_1', num, price: 10 })];
        const jsonparam = { action: 'add' as const, dwid: shop.ann, details, finpay_cash: paid };
        return (await send(saleBillOps.save, { jsonparam })).pk;
      }
      async function collectLess(link: string, amount: string) {
        await client.tap(link);
        await client.page.getByPlaceholder('Amount to take off').fill(amount);
        await client.tap('Confirm');
      }
      // The last match is used, since an earlier page may still hold a field with the same id.
      const payment = (way: string) => client.byId(`amount_finpay_${way}`).last();
      const openBill = (id: string) =>
        client.navigate({ route: 'NewBillDetail', params: { id, billType: 0 } });

      const id = await sell(10, 40);
      await client.goTo({ route: 'HomeTab' });
      await openBill(id);
      await client.byId('bill_detail_settle_btn').click();
      await client.tap('Received: ¥0 / Bill debt: ¥60');
      await client.see('Enter an amount or choose bills to offset');
      // 70 is more than the 60 owed, so it must be refused. The 5 entered next leaves 60 - 5 = 55
      // to collect.
      await collectLess('Collect less', '70');
      await client.see('Enter an amount up to the amount due');
      await collectLess('Collect less', '5');
      await client.see('¥55');
      await payment('alipay').fill('abc');
      await client.see('Enter a valid amount');
      await client.tap('Alipay');
      // Makes the save fail, to check that the form keeps its 55 and can be sent again.
      service.fail(saleBillOps.save, { code: -1, msg: 'Refused' });
      await client.tap('Received: ¥55 / Settled');
      await client.see('Refused');
      await client.tap('Confirm');
      expect(await payment('alipay').inputValue()).toBe('55');
      // A press within a second of the previous one is ignored.
      await client.settle(1000);
      await client.tap('Received: ¥55 / Settled');
      await client.see('Saved');
      await client.see('Offset or let off later');
      await client.see('¥95');
      // The 40 paid at the sale and the 55 collected make 95. The 5 taken off brings no money but
      // clears the rest of the debt.
      expect([balance(), received() - receivedBefore]).toEqual(['0', 95]);

      await client.tap('Payment records');
      await client.see('#SK');
      await client.tap('Void');
      await client.tap('Confirm');
      // The settle button comes back once the bill is open again, so the balance is read after the
      // void has taken effect.
      await client.byId('bill_detail_settle_btn').waitFor();
      // The void takes back the 5 that was let off as well as the 55, so the full 60 is owed
      // again.
      expect(balance()).toBe('-60');

      // With the reopened debt of 60, these make 60 + 30 - 20 = 70 to pay.
      await sell(3);
      await sell(-2);
      await client.navigate({ route: 'CustomerInfoNew2', params: { id: shop.ann } });
      await client.tap('Payment');
      for (const open of ['Debt: ¥60', 'Debt: ¥30', 'Balance: ¥20']) await client.tap(open);
      await client.see('¥70');
      await client.tap('Confirm');
      await client.tap('Cash');
      await client.tap('Received: ¥70 / Settled');
      await client.see('Saved');
      // The voided 55 no longer counts: 40 + 70 = 110.
      expect([balance(), received() - receivedBefore]).toEqual(['0', 110]);

      // A return of 30, of which 5 is kept back, pays out 25, so the money received falls from 110
      // to 85.
      await openBill(await sell(-3));
      await client.byId('bill_detail_settle_btn').click();
      await collectLess('Refund less', '5');
      await client.tap('Cash');
      await client.tap('Refunded: ¥25 / Settled');
      await client.see('Saved');
      expect([balance(), received() - receivedBefore]).toEqual(['0', 85]);
      await client.tap('Payment records');
      await client.tap('-¥25');
      await client.see('Refunded less: 5');
      await client.tap('Void');
      await client.tap('Confirm');
      await client.byId('bill_detail_settle_btn').waitFor();
      // Without the refund, the shop owes the customer the whole 30 again.
      expect(balance()).toBe('30');
    },
    { pad: size === 'pad', login: ENGLISH_LOGIN, language: 'en' },
  );
}
