/*
 * Uses the home page as a shop does: best sellers go into a bill, the saved bill changes the sales
 * figure, and the page itself is then rearranged. The number of pieces is the thread through the
 * first part, from the picker to the button on the home page, the bill and back to the figure.
 */
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { homePages } from '../local-server/seed/userData';
import { browserTest } from './browserTest';
import { editLineQuantity } from './steps';

browserTest(
  'best sellers are picked into a bill that changes the figures, and a new group opens as a folder',
  async ({ client, service }) => {
    const { page, byId } = client;
    const set = service.state.accountSet('7007');
    // The home page is set up on the server before the login, so that the client finds it when it
    // loads.
    set.params.set('sc_custom_home', '1');
    set.table(homePages).add({ id: '101', hotGoods: { tds: '1,3,1' } });
    // The figure is the element right after its label.
    const piecesSold = async () =>
      Number(await page.getByText('Net quantity', { exact: true }).locator('+ *').textContent());

    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    await byId(/^hot-/).first().getByLabel('Add').click();
    const soldBefore = await piecesSold();
    // Two pieces of the first size and one of the second, which makes the 3 on the button.
    for (const size of [0, 0, 1])
      await byId(/^num_\d.*_plus$/)
        .nth(size)
        .click();
    await client.standStill();
    await page.getByRole('button', { name: /^Add/ }).filter({ visible: true }).last().click();
    await byId('home_go_sale_btn').getByText('3').click();
    // The second size goes from 1 to 5, so the bill now has 2 + 5 = 7 pieces.
    await editLineQuantity(client, /^sku_\d+_1$/, '5');
    // The button lies on the page beneath the bill, so it is only expected to be attached, not
    // visible.
    await page.getByTestId('home_go_sale_btn').getByText('7').waitFor({ state: 'attached' });
    await byId('item_dwid').click();
    await page.getByText(/^Emma Brown/).click();
    await client.tap('Confirm');
    await client.tap('Settle');
    await client.tap('Save');
    await client.see('Bill saved');
    await client.goHome();
    await client.settle();
    // The figure grows by the 7 pieces sold, and the button is gone because no open bill is left.
    expect([await piecesSold(), await byId('home_go_sale_btn').count()]).toEqual([soldBefore + 7, 0]);

    await client.tap('Customise home');
    await client.tap('Add group');
    await client.tap('+ Add function');
    await page.getByRole('checkbox', { name: 'Customers' }).click();
    await page.getByRole('checkbox', { name: 'Sales bills' }).click();
    await client.tap('Confirm');
    await client.tap('Save');
    await client.see('Saved');
    await client.goTo({ route: 'HomeTab' });
    await client.tap('Group 4');
    await byId('folder_Customer_btn').click();
    await page.getByRole('heading', { name: 'Customers' }).waitFor();
  },
  { language: 'en' },
);
