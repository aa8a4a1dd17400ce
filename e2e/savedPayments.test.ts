import { bookOf } from '../local-server/book/bookOf';
import { saleKind } from '../local-server/book/kinds/sale';
import { pricedLine } from '../local-server/book/lines';
import { payment } from '../local-server/book/payments';
import { browserTest } from './browserTest';
import { editLineQuantity, typeOnKeypad } from './steps';

const COAT = { styleId: '10003', colorId: '16', sizeId: '4' };

for (const size of ['phone', 'pad'] as const) {
  const isPad = size === 'pad';
  browserTest(
    `on a ${size}, a paid bill holds what its clerk takes, corrects and pays back`,
    async ({ client, service }) => {
      const { page, byId } = client;
      const set = service.state.accountSet('7007');
      const book = bookOf(set);
      const { id } = book.post(
        saleKind,
        {
          ...{ shopId: '1', partnerId: '2002', total: '420' },
          lines: [pricedLine(COAT, { num: '2', price: '210', cost: '80' })],
          payments: [payment(set, '1', 'finpay_weixinpay', '420')],
        },
        { operatorId: '101' },
      );

      const open = () => client.navigate({ route: 'SaleBillForm', params: { id } });

      /** On a pad the pay fields are on the settlement page. */
      async function enterCash(amount: string) {
        if (isPad) return byId('amount_finpay_cash').fill(amount);
        await byId('amount_finpay_cash').click();
        await client.standStill();
        await page.locator('input:focus').fill(amount);
        await client.tap('Confirm');
      }

      async function saveAndExpect(payments: Record<string, string>) {
        await client.tap('Save');
        await client.see('Bill saved');
        const stored = book.get(id).payments.map(({ way, amount }) => [way.replace('finpay_', ''), amount]);
        expect(Object.fromEntries(stored)).toEqual(payments);
        await client.goHome();
      }

      await client.waitForLocalData();
      await open();
      if (isPad) await typeOnKeypad(client, 'sku_10003_0_num', '3');
      else await editLineQuantity(client, /^sku_/, '3');
      if (isPad) await client.tap('Save');
      await enterCash('50');
      await client.see('¥160');
      await saveAndExpect({ weixinpay: '420', cash: '50' });

      await open();
      if (isPad) await client.tap('Save');
      await client.tap('Correct');
      await byId('received_finpay_cash').fill('');
      await byId('received_finpay_card').fill('50');
      await client.tap('Confirm');
      await client.see('Earlier payments: Card ¥50, WeChat Pay ¥420');
      await saveAndExpect({ weixinpay: '420', card: '50' });

      await open();
      if (isPad) {
        await byId('sku_10003_0_delete').click();
        await client.tap('Save');
        await client.tap('Settle otherwise');
      } else {
        const { y } = (await byId(/^sku_/).boundingBox())!;
        await page.mouse.move(350, y + 20);
        await page.mouse.down();
        await page.mouse.move(100, y + 20, { steps: 10 });
        await page.mouse.up();
        await client.tap('Delete');
      }
      await enterCash('-470');
      await saveAndExpect({ weixinpay: '420', card: '50', cash: '-470' });
    },
    { pad: isPad, login: '13800000015', language: 'en' },
  );
}
