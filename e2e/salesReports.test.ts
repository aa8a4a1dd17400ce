import { billPaymentOps } from '@client/contract/billPayments';
import { documentOps } from '@client/contract/documents';
import { saleBillOps } from '@client/contract/saleBills';
import { SaleSumTarget } from '@client/contract/saleSums';
import { samplePayCodes } from '../local-server/areas/sales/codePayments';
import { skuNames } from '../local-server/book/billRows';
import { dayText } from '../local-server/core/times';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { styles } from '../local-server/seed/goods';
import { COAT, TestShop } from '../local-server/TestShop';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';
import { Shopkeeper } from './dayInTheShop/Shopkeeper';

browserTest(
  'a sale can be followed from the sales analysis to its colours, its payments and the best sellers',
  async ({ client, service }) => {
    const { page } = client;
    const today = dayText(Date.now());
    const keeper = new Shopkeeper(client, false);
    const shop = new TestShop(service);
    const { code, name, colorids, sizeids } = shop.set.table(styles).get(COAT);
    const send = testRequester(service, ENGLISH_LOGIN);
    const coats = {
      mat_propdres_styleid: COAT,
      mat_propdres_colorid: colorids.split(',')[0]!,
      mat_propdres_sizeid: sizeids.split(',')[0]!,
      num: 4,
      price: 100,
      realprice: 100,
    };
    const { color, size } = skuNames(shop.set, {
      styleId: COAT,
      colorId: coats.mat_propdres_colorid,
      sizeId: coats.mat_propdres_sizeid,
    });
    const { pk = '' } = await send(saleBillOps.save, {
      jsonparam: { action: 'add', dwid: shop.bob, details: [coats], finpay_cash: 300, aggregate_pay: 100 },
    });
    await send(billPaymentOps.charge, { pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
    await client.logIn(ENGLISH_LOGIN);

    await client.goTo({ route: 'SaleAnalysisForm' });
    await client.tap('By customer');
    await page.getByPlaceholder('Customer name').fill('Bob');
    await keeper.expectOnScreen('Bob 400 Sales quantity 4 Net sales', 'Payment amount 400');

    await page.getByRole('img', { name: 'Export' }).last().click();
    await client.tap('Export as PDF');
    await client.see('Choose columns');
    expect(service.callsOf(documentOps.sharePdf)[0]?.params).toMatchObject({
      target: SaleSumTarget.byCustomer,
    });
    await client.goBack();

    await client.tap('Sales quantity');
    await client.tap('Amount returned');
    await keeper.expectOnScreen('Style no. details');
    await client.shoot('walk sales of a style');
    await client.tap('Customers who bought');
    await client.tap('Bob');
    await keeper.expectOnScreen(`${today} ${color} ${size} 4`);
    await client.shoot('walk buyer');

    await client.navigate({ route: 'SaleAggregatePay' });
    await client.tap('Bob');
    await keeper.expectOnScreen('Payment details', 'Amount 100 Status Paid');
    await client.shoot('walk payment by code');

    await client.navigate({ route: 'SaleWellTable' });
    await page.getByPlaceholder('Style no. or name').fill(code);
    await keeper.expectOnScreen(`${code} ${name} Shop Market Street`);
    await client.tap('Expand');
    await keeper.expectOnScreen('Collapse', '4 400');
    await client.shoot('walk best seller');
  },
  { language: 'en' },
);
