/*
 * Walks one return notice through the client, from choosing the customer and goods to confirming
 * what came back, then checks the sales bill that this leaves behind. The customer is made by a
 * direct request and the rest by taps. The bill is read back by request, so that its number and
 * quantity can be sought on screen.
 */
import { customerOps } from '@client/contract/customers';
import { saleBillOps } from '@client/contract/saleBills';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';

browserTest(
  'a customer announces goods, and all but one come back',
  async ({ client, service }) => {
    const send = testRequester(service, ENGLISH_LOGIN);
    await send(customerOps.save, { jsonparam: { nameshort: 'Nora Quill' } });
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleReturnNoti' });

    await client.page.getByRole('button', { name: 'Add', exact: true }).last().click();
    await client.byId('item_dwId').click();
    await client.tap('Nora Quill');
    await client.byId('bill_add_goods').click();
    await client
      .byId(/^goods_/)
      .first()
      .click();
    // One piece of each size.
    await client.page.getByRole('button', { name: / \+1$/ }).first().click();
    await client.tap('To the bill');
    await client.tap('Save');
    await client.tap('Confirm');

    await client.tap('Nora Quill');
    await client
      .byId(/^count_.*_minus$/)
      .first()
      .click();
    await client.tap('Confirm return');
    await client.tap('Confirm');
    const { dataList: [sale] = [] } = await send(saleBillOps.list, { sortField: 'id', sortfieldOrder: 1 });
    await client.tap(`#${sale!.billno}`);
    await client.see('Nora Quill');
    // A minus is stripped before one is added, so `5` and `-5` both become `-5`.
    await client.see(`-${sale!.totalnum.replace('-', '')}`);
  },
  { language: 'en' },
);
