import { saleBillOps } from '@client/contract/saleBills';
import { withNum } from '../local-server/book/lines';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { styles } from '../local-server/seed/goods';
import { COAT, TestShop } from '../local-server/TestShop';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';
import type { ClientPage } from './ClientPage';
import { editLineQuantity, offsetBill, openTestShop } from './steps';

const readDrafts = `new Promise((resolve) => {
  const request = indexedDB.open('key-value', 1);
  request.onsuccess = () => {
    const values = request.result.transaction('values').objectStore('values');
    const drafts = values.getAll(IDBKeyRange.bound('CacheForm-', 'CacheForm.'));
    drafts.onsuccess = () => { request.result.close(); resolve(drafts.result.join('')); };
  };
})`;

async function saveOwedBill(client: ClientPage, shop: TestShop) {
  const skus = ['2_3', '2_4'].map((sku) => testLine({ sku: `${COAT}_${sku}`, price: 10.1 }));
  await client.navigate({
    route: 'SaleBillForm',
    params: { skus, customerItem: { id: shop.ann, name: 'Ann' } },
  });
  await client.tap('Settle');
  await client.tap('Leave unpaid');
  await client.tap('Save');
  await client.see('Bill saved');
}

/** Kills the tab, without unload events, once the draft holds `text`, and restores the bill in the returned one. */
async function killAndRestore(client: ClientPage, text: string): Promise<ClientPage> {
  while (!(await client.page.evaluate<string>(readDrafts)).includes(text)) await client.settle(100);
  const next = await client.killAndReopen({ route: 'SaleBillForm' });
  await next.see('Carry on with');
  await next.tap('Carry on');
  return next;
}

browserTest(
  'a bill survives a killed page after each step',
  async ({ client: firstTab, service }) => {
    const shop = new TestShop(service);
    let client = firstTab;
    await client.switchOn('pda_mode');
    await openTestShop(client);

    await client.navigate({ route: 'SaleBillForm' });
    await client.byId('item_dwid').click();
    await client.tap('Ann');
    await client.page.getByPlaceholder('Enter note').fill('By van');
    client = await killAndRestore(client, 'By van');

    await client.scanWithKeys('6900000000014');
    client = await killAndRestore(client, '"total":118');

    await client.byId('bill_add_goods').click();
    await client.byId('goods-search').fill(shop.set.table(styles).get(COAT).code);
    await client
      .byId(new RegExp(`^num_${COAT}.*_plus$`))
      .first()
      .click();
    await client.tap('To the bill');
    client = await killAndRestore(client, COAT);

    await client.byId('item_specialSKUs').click();
    await client.page.getByLabel('Freight').fill('15');
    await client.goBack();
    client = await killAndRestore(client, 'Freight');

    await client.tap('Settle');
    await client.tap('Save');
    await client.see('Bill saved');
    // 118 + 340 + 15
    expect(shop.bills()).toEqual([{ customer: 'Ann', num: '2', total: '473', paid: '473' }]);
  },
  { language: 'en' },
);

browserTest(
  'the payment of a bill survives a killed page, and the bill is stored once although the response is lost',
  async ({ client: firstTab, service }) => {
    const shop = new TestShop(service);
    let client = firstTab;
    await openTestShop(client);
    await saveOwedBill(client, shop);
    await client.goHome();

    const skus = [testLine({ sku: `${COAT}_2_3`, price: 100 })];
    await client.navigate({
      route: 'SaleBillForm',
      params: { skus, customerItem: { id: shop.ann, name: 'Ann' } },
    });
    await client.tap('Settle');
    await offsetBill(client, '¥20.2');
    await client.byId('amount_finpay_cash').fill('77.77');
    client = await killAndRestore(client, '77.77');

    await client.tap('Settle');
    service.loseAnswer(saleBillOps.save, Number.POSITIVE_INFINITY);
    await client.tap('Save');
    await client.page.getByText('Confirm').waitFor();
    service.reset();
    client = await killAndRestore(client, '77.77');

    await client.tap('Settle');
    await client.tap('Save');
    await client.see('Bill saved');
    expect(shop.bills().slice(1)).toEqual([{ customer: 'Ann', num: '1', total: '100', paid: '77.77' }]);
    const [owed, bill] = shop.newBills();
    expect(bill?.verifications).toMatchObject([{ billId: owed?.id }]);
  },
  { language: 'en', expectedErrors: /ERR_EMPTY_RESPONSE|ERR_CONNECTION_RESET/ },
);

browserTest(
  'each tab has its own unfinished bill, and that of a closed tab is offered in the next one',
  async ({ client, service }) => {
    new TestShop(service);
    const form = { route: 'SaleBillForm' };
    const hasQuestion = (tab: ClientPage) => tab.page.getByText('unsaved bill').isVisible();
    const enterBill = async (tab: ClientPage, name: string) => {
      await tab.byId('item_dwid').click();
      await tab.tap(name);
      await tab.page.getByPlaceholder('Enter note').fill('By van');
      while (!(await tab.page.evaluate<string>(readDrafts)).includes(name)) await tab.settle(100);
    };
    await openTestShop(client);
    await client.navigate(form);
    await enterBill(client, 'Ann');

    const other = await client.openTab(form);
    await other.settle(1000);
    expect(await hasQuestion(other)).toBe(false);
    await enterBill(other, 'Bob');
    await other.goHome();
    await other.navigate(form);
    await other.see('unsaved bill');
    await other.tap('Discard');

    const third = await client.killAndReopen(form);
    await third.see('unsaved bill');
    await third.tap('Carry on');
    await third.see('Ann');
  },
  { language: 'en' },
);

browserTest(
  'a bill that a colleague has changed meanwhile can be opened again or saved over',
  async ({ client, service }) => {
    const shop = new TestShop(service);
    await client.waitForLocalData();
    await saveOwedBill(client, shop);
    const { id } = shop.newBills()[0]!;
    async function saveAfterColleague(num: string) {
      await editLineQuantity(client, `sku_${COAT}_0`, '5');
      const lines = shop.book.get(id).lines.map((line) => withNum(line, num));
      shop.book.edit(id, { lines }, { operatorId: '102' });
      await client.tap('Save');
      await client.see('has been changed meanwhile, by Laura Bennett');
    }

    await client.goHome();
    await client.navigate({ route: 'SaleBillForm', params: { id } });
    await saveAfterColleague('9');
    await client.tap('Open it again');
    await client.see('¥181.8');
    await saveAfterColleague('7');
    await client.tap('Save mine');
    await client.see('Bill saved');
    expect(shop.bills()).toEqual([{ customer: 'Ann', num: '12', total: '121.2', paid: '0' }]);
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
