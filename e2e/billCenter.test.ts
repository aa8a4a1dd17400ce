import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { COAT, TestShop } from '../local-server/TestShop';
import { testRequester } from '../local-server/testRequester';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';

browserTest(
  'bills are found, sorted, exported, disabled and approved in the tables of a pad',
  async ({ client, service }) => {
    const { page } = client;
    const { ann } = new TestShop(service);
    const send = testRequester(service, ENGLISH_LOGIN);
    const details = [testLine({ sku: `${COAT}_1_1`, num: 3, price: 100 })];
    await send(saleBillOps.save, {
      jsonparam: { action: 'add', dwid: ann, details, finpay_cash: 50, finpay_card: 250 },
    });
    for (const remark of ['first', 'second']) {
      await send(saleOrderOps.save, { jsonparam: { action: 'add', clientid: ann, details, remark } });
    }
    await client.switchOn('edit_bill_directly');
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'BillCenter' });
    const search = page.getByPlaceholder('Enter bill no. or customer').filter({ visible: true });

    await page.getByLabel('Show as table').click();
    await client.tap('Quantity');
    await search.fill('Ann');
    await client.see('Cash , Card');
    await client.settle();
    expect(service.callsOf(saleBillOps.list).at(-1)?.params).toMatchObject({ sortField: 'totalnum' });

    await page.getByLabel('Export', { exact: true }).click();
    await client.tap('Export by bill');
    await client.see('Sales records');
    await client.goBack();

    await client.tap('Ann');
    await client.tap('Void');
    await client.tap('Confirm');
    await page.getByText('Cash , Card').waitFor({ state: 'detached' });

    await client.tap('Sales bills');
    await client.tap('Sales orders');
    await search.fill('Ann');
    await client.see('second');
    await page.getByLabel('Batch actions').click();
    await client.tap('Select all');
    await client.tap('Approve');
    await client.tap('Confirm');
    await client.see('Done');

    await page.getByLabel('Show as list').click();
    // The search also finds the sample orders of Hannah, whose number depends on the time of day.
    const numOrders = await page.getByText(/^#XD/).count();
    expect(numOrders).toBeGreaterThanOrEqual(2);
    expect(await page.getByText('Approved').count()).toBe(numOrders);
    await page.getByLabel('More', { exact: true }).first().click();
    await client.tap('End');
    await client.tap('Confirm');
    await client.see('(Delivered: 0, To deliver: 0)');
  },
  { pad: true, language: 'en' },
);
