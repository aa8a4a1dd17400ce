import { partnerBalances } from '../local-server/book/balances';
import { bookOf } from '../local-server/book/bookOf';
import { saleBillOps } from '../packages/contract/saleBills';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';
import { offsetBill } from './steps';

const customerItem = { id: '2002', name: 'Aurora Boutique' };

for (const size of ['phone', 'pad'] as const) {
  browserTest(
    `on a ${size}, bills are paid in full, split, left owing and verified`,
    async ({ client, service }) => {
      const book = bookOf(service.state.accountSet('7007'));
      const startBalance = Number(partnerBalances(book)(customerItem.id));
      const amount = (payWay: string) => client.page.getByTestId(`amount_${payWay}`).last();

      async function settle(price: number) {
        const skus = [testLine({ sku: '10001_1_1', price, specialpriceflag: '1' })];
        await client.navigate({ route: 'SaleBillForm', params: { skus, customerItem } });
        await client.tap('Settle');
        await client.see('Amount due');
      }

      async function saveAndExpectDebt(debt: number) {
        // A press within a second of the previous one is ignored.
        await client.settle(1000);
        await client.tap('Save');
        await client.see('Bill saved');
        expect(startBalance - Number(partnerBalances(book)(customerItem.id))).toBeCloseTo(debt, 3);
        await client.tap('Another bill');
        await client.page.getByText('Bill saved').waitFor({ state: 'detached' });
      }

      await client.waitForLocalData();
      await settle(100.1);
      await saveAndExpectDebt(0);

      await settle(80.5);
      await amount('finpay_cash').fill('40.25');
      await client.page.keyboard.press('Enter');
      await client.page.locator(':focus').fill('40.25');
      service.fail(saleBillOps.save, { code: -1, msg: 'Refused' });
      await client.tap('Save');
      await client.see('Refused');
      await client.tap('Confirm');
      if (size === 'pad') await client.tap('Settle');
      expect(await amount('finpay_card').inputValue()).toBe('40.25');
      await saveAndExpectDebt(0);

      await settle(33.33);
      await client.tap('Leave unpaid');
      await saveAndExpectDebt(33.33);

      await settle(10);
      await offsetBill(client, '¥33.33');
      await client.see('¥43.33');
      await saveAndExpectDebt(0);
    },
    { pad: size === 'pad', login: '13800000015', language: 'en' },
  );
}
