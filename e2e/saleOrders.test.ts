import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';
import { editLineQuantity, offsetBill } from './steps';

const customerItem = { id: '2002', name: 'Peter Khan' };
const skus = [testLine({ sku: '10001_1_1', num: 10, price: 77.7 })];

browserTest(
  'an order with a deposit is delivered in part by a sales bill, and finished',
  async ({ client }) => {
    const byId = (id: string | RegExp) => client.byId(id).last();

    await client.waitForLocalData();
    await client.navigate({ route: 'SaleOrderBillForm', params: { skus, customerItem } });
    await client.tap('Settle');
    await byId('amount_finpay_cash').fill('123');
    await client.tap('Save');
    await client.see('Order saved');

    await client.navigate({ route: 'SaleBillByOrderList' });
    await client.tap('(Delivered: 0, To deliver: 10)');
    await editLineQuantity(client, /^sku_/, '4');
    await client.tap('Settle');
    await offsetBill(client, '¥123');
    await client.see('¥187.8');
    await client.tap('Save');
    await client.see('Bill saved');

    // Neither the form nor its settlement is left on the stack.
    await client.goBack();
    await client.see('(Delivered: 4, To deliver: 6)');

    await client.navigate({ route: 'SaleOrderBillList' });
    await client.tap('(Delivered: 4, To deliver: 6)');
    const left = byId(/^sku_/).getByText('To deliver: 6');
    await left.waitFor();
    await byId('sale_order_nav_more_btn').click();
    await client.tap('End');
    await client.tap('Confirm');
    await left.waitFor({ state: 'detached' });
    await client.goBack();
    await client.see('(Delivered: 4, To deliver: 0)');
  },
  { login: '13800000015', language: 'en' },
);
