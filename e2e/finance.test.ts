/*
 * Follows money through the pages and checks it against the server's own book, once on a phone and
 * once on a pad. The customer Ann gets a lower debt and then a top-up, and her balance carries
 * over from one step to the next. The expense at the end is found again by category and account,
 * and its bill is opened from there.
 */
import { partnerBalances } from '../local-server/book/balances';
import { bookOf } from '../local-server/book/bookOf';
import { accountBalances } from '../local-server/book/money';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { TestShop } from '../local-server/TestShop';
import { browserTest } from './browserTest';

for (const size of ['phone', 'pad'] as const) {
  browserTest(
    `on a ${size}, a debt is adjusted, an account topped up, and an expense followed down to its bill`,
    async ({ client, service }) => {
      const shop = new TestShop(service);
      const book = bookOf(shop.set);
      const balance = () => partnerBalances(book)(shop.ann);
      // The book gives balances as strings, so both are converted before they are subtracted.
      const accountGain = (id: string, before: string) => Number(accountBalances(book)(id)) - Number(before);
      // Takes the last visible match, because pages that were opened earlier can still be in the
      // document with the same placeholder.
      const field = (placeholder: string | RegExp) =>
        client.page.getByPlaceholder(placeholder).filter({ visible: true }).last();

      await client.goTo({ route: 'CustomerInfoNew2', params: { id: shop.ann } });
      const customerItem = { id: shop.ann, title: 'Ann' };
      await client.navigate({ route: 'ReceivableAdjustBillEdit', params: { customerItem } });
      await field('Minus lowers the debt').fill('50');
      await client.tap('Save');
      await client.see('Saved');
      // The customer's page below has followed.
      await client.see('¥50');
      // Lowering the debt by 50 takes the balance to -50, so a negative balance is money in the
      // customer's favour.
      expect(balance()).toBe('-50');

      // Read before the top-up, so that the later check depends only on what the top-up adds to
      // this account.
      const cash = accountBalances(book)('1');
      await client.navigate({ route: 'RechargeBillManage' });
      await client.page.getByRole('button', { name: 'Add' }).last().click();
      await client.tap('Select customer');
      await client.tap('Ann');
      await field('Enter top-up amount').fill('200');
      await field('Enter bonus amount').fill('20');
      await client.byId('amount_finpay_cash').fill('140');
      await client.byId('amount_finpay_card').fill('50');
      await client.tap('Save');
      // Cash of 140 and card of 50 make 190, not the 200 of the top-up, so this save is refused.
      // With 150 in cash the sum is right.
      await client.see('The payments must add up');
      await client.standStill();
      await client.page.keyboard.press('Enter');
      await client.byId('amount_finpay_cash').fill('150');
      await client.settle(1000);
      await client.tap('Save');
      await client.see('Saved');
      await client.see('¥200');
      // The bonus counts for the customer but not for the account: -50 + 200 + 20 = 170, while the
      // cash account gains just the 150 paid into it.
      expect([balance(), accountGain('1', cash)]).toEqual(['170', 150]);

      await client.navigate({ route: 'RevenueExpenditure' });
      await client.tap('Press a row to see the bills behind its figures');
      await client.navigate({ route: 'IncomeExpenseForm', params: { type: 2 } });
      await client.tap('Select an account');
      await client.tap('City Bank 8866');
      await client.byId('category_0').last().click();
      await client.tap('Rent');
      await field('Enter amount').fill('1234.5');
      await client.tap('Save');
      await client.see('Saved');
      await client.goBack();
      await client.tap('By category');
      await client.tap('Expenses');
      await client.tap('Income or expense');
      await client.tap('Rent');
      // The category and the total show the same amount if this is the month's only expense.
      const bill = client.page
        .getByRole('button', { name: '¥1,234.5' })
        .filter({ hasText: 'City Bank 8866' });
      // The account's name singles out the bill among rows that show the same amount.
      await bill.click();
      await client.see('Add a line');
    },
    { pad: size === 'pad', login: ENGLISH_LOGIN, language: 'en' },
  );
}
