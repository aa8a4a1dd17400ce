/*
 * Sells 5 coats with freight to Bob, takes 2 back, and looks for both bills in the home figures,
 * the stock report, the list of bill lines and the return table. Home and stock are read before
 * and after, so the seeded sales don't disturb the result. The helpers share one client and depend
 * on where it stands: the home figures can only be read on the home screen, to which each sale
 * returns.
 */
import { minus } from '../local-server/core/numbers';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { styles } from '../local-server/seed/goods';
import { COAT, TestShop } from '../local-server/TestShop';
import { browserTest } from './browserTest';
import { Shopkeeper } from './dayInTheShop/Shopkeeper';
import { editLineQuantity } from './steps';

browserTest(
  'a sale with freight and a return are in the reports',
  async ({ client, service }) => {
    const { page, byId } = client;
    const keeper = new Shopkeeper(client, false);
    const style = new TestShop(service).set.table(styles).get(COAT);
    // Bob's price type
    style.stdprice3 = '100';

    await client.switchOn('add_goods_directly', 'edit_bill_directly');
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();

    // A negative quantity makes the bill a return. Without freight that step is left out
    // altogether.
    async function sell(num: string, freight?: string) {
      await client.navigate({ route: 'SaleBillForm' });
      await byId('item_dwid').click();
      await client.tap('Bob');
      await byId('bill_add_goods').click();
      await byId('goods-search').fill(style.code);
      // Adds one piece of whichever variant comes first, just to get a line; the quantity wanted
      // is typed over it on the bill.
      await byId(new RegExp(`^num_${COAT}.*_plus$`))
        .first()
        .click();
      await client.tap('To the bill');
      await editLineQuantity(client, `sku_${COAT}_0`, num);
      if (freight) {
        await byId('item_specialSKUs').click();
        await page.getByLabel('Freight').fill(freight);
        await client.goBack();
      }
      await client.tap('Settle');
      await client.tap('Leave unpaid');
      await client.tap('Save');
      await client.see('Bill saved');
      await client.goHome();
    }

    async function readStock() {
      await client.navigate({ route: 'PurchaseSaleStock' });
      await page.getByPlaceholder('Style no. or name').fill(style.code);
      await client.settle();
      const [, stock, sold] = /Stock (\d+) pcs .*? Sold (\d+) pcs/.exec(await keeper.screenText())!;
      return { stock: Number(stock), sold: Number(sold) };
    }

    async function readHome() {
      await client.settle();
      // Without the separators the pattern reads 1,310 as 1310; otherwise it would stop at the
      // comma.
      const text = (await keeper.screenText()).replaceAll(',', '');
      return ['Net quantity', 'Net sales'].map((label) => new RegExp(`${label} ([\\d.]+)`).exec(text)![1]!);
    }

    const homeBefore = await readHome();
    const before = await readStock();
    await client.goHome();
    await sell('5', '10');
    await sell('-2');
    // Quantity is 5 - 2 = 3, and sales are 500 + 10 freight - 200 = 310.
    expect((await readHome()).map((figure, index) => minus(figure, homeBefore[index]!))).toEqual([
      '3',
      '310',
    ]);
    // The return counts on both sides: 3 pieces fewer in stock and 3 more sold.
    expect(await readStock()).toEqual({ stock: before.stock - 3, sold: before.sold + 3 });
    await client.tap(`${style.code} ${style.name}`);
    await keeper.expectOnScreen(`Stock ${before.stock - 3}`);
    await client.shoot('walk distribution');
    await client.goHome();

    await client.navigate({ route: 'SaleBillDetailsList' });
    await keeper.expectOnScreen(
      'Quantity -2 pcs Difference 0 Amount -200',
      'Quantity 5 pcs Difference 0 Amount 500',
    );
    await client.goHome();

    await client.navigate({ route: 'SaleReturnTable', params: { tabMode: 'byCustomer' } });
    await page.getByPlaceholder('Customer name').fill('Bob');
    // The amount bought includes the freight, so the rate by amount is 200 / 510 = 39.2%, while by
    // quantity it is 2 / 5 = 40%.
    await keeper.expectOnScreen(
      'Bob 2 Quantity bought 5 Return quantity Amount bought 510',
      'Amount returned 200 Return rate (quantity) 40% Return rate (amount) 39.2%',
    );
    await client.shoot('walk returns customer');
  },
  { language: 'en' },
);
