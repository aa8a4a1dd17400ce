import { PartnerKind } from '@client/contract/values';
import { partnerBalances } from '../local-server/book/balances';
import { bookOf } from '../local-server/book/bookOf';
import { stockOf } from '../local-server/book/stock';
import { sumRows } from '../local-server/core/sums';
import { timeText } from '../local-server/core/times';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { styles } from '../local-server/seed/goods';
import { newPartner, partners } from '../local-server/seed/partners';
import { browserTest } from './browserTest';
import { codePicture, showToCamera } from './fakeCamera';
import { editLineQuantity } from './steps';

/** It costs 340 at price type 1, and 185 at type 3. */
const COAT = '10003';
/** Its style costs 118 and 65. */
const SCARF_BARCODE = '6900000000014';

browserTest(
  'a sales bill is written, parked, settled, edited and disabled, and stock and balance follow',
  async ({ client, service }) => {
    const { page, byId } = client;
    const set = service.state.accountSet('7007');
    const book = bookOf(set);
    set.params.set('sales_discount_mode', '2');
    const addCustomer = (name: string, pricetype: string, discount: string) => {
      const optime = timeText(Date.now());
      const customer = { ...newPartner(set, PartnerKind.customer), name, pricetype, discount, optime };
      return set.table(partners).add(customer).id;
    };
    addCustomer('Ann', '1', '0.9');
    const bob = addCustomer('Bob', '3', '0.8');
    const coats = () => Number(sumRows(stockOf(book, { styleId: COAT }), 'num'));
    const coatsAtStart = coats();
    const booked = () => ({ sold: coatsAtStart - coats(), balance: partnerBalances(book)(bob) });

    const setQuantity = (index: number, num: string) => editLineQuantity(client, `sku_${COAT}_${index}`, num);
    async function chooseInMenu(title: string) {
      await byId('sale_bill_nav_more_btn').click();
      await client.tap(title);
    }

    await client.switchOn('add_goods_directly', 'edit_bill_directly');
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm' });
    await byId('item_dwid').click();
    await client.tap('Ann');
    await byId('bill_add_goods').click();
    await byId('goods-search').fill(set.table(styles).get(COAT).code);
    for (const size of [0, 0, 1])
      await byId(new RegExp(`^num_${COAT}.*_plus$`))
        .nth(size)
        .click();
    await client.tap('To the bill');

    await showToCamera(client, await codePicture(SCARF_BARCODE, 'EAN13'));
    await byId('bill_scan').click();
    await client.see('Total: 4 pcs');
    await client.tap('Done');
    await setQuantity(1, '-1');
    await byId('item_specialSKUs').click();
    await page.getByLabel('Freight').fill('15');
    await client.goBack();
    // (340 + 118) × 0.9 + 15
    await client.see('427.2');

    await byId('item_dwid').click();
    await client.tap('Bob');
    await client.tap('Confirm');
    await chooseInMenu('Hold bill');
    await client.tap('Confirm');
    await client.see('Select customer');
    expect(booked()).toEqual({ sold: 0, balance: '0' });

    await chooseInMenu('Recall');
    await byId('side-panel').getByText('Bob').click();
    await client.tap('Settle');
    await client.tap('Leave unpaid');
    await client.tap('Save');
    await client.see('Bill saved');
    // (185 + 65) × 0.8 + 15
    expect(booked()).toEqual({ sold: 1, balance: '-215' });

    await client.goHome();
    await client.navigate({ route: 'SaleBillList' });
    const row = page.getByText(/^#\S+\s+Bob$/);
    await row.click();
    await setQuantity(0, '3');
    await client.tap('Save');
    await client.see('Bill saved');
    expect(booked()).toEqual({ sold: 2, balance: '-363' });

    await client.goHome();
    await client.navigate({ route: 'SaleBillList' });
    await row.hover();
    const { y } = (await row.boundingBox())!;
    await page.mouse.move(350, y + 50);
    await page.mouse.down();
    await page.mouse.move(100, y + 50, { steps: 10 });
    await page.mouse.up();
    await page.getByText('Void', { exact: true }).first().click();
    await client.tap('Confirm');
    await row.waitFor({ state: 'detached' });
    expect(booked()).toEqual({ sold: 0, balance: '0' });
  },
  { language: 'en' },
);
