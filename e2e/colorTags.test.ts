/*
 * Makes a colour tag from within a sales bill, renames it, puts it on the bill and saves. The
 * result is checked twice: in the service's book, through the tag ids stored with the bill, and on
 * the bill's page when it is opened again.
 */
import { bookOf } from '../local-server/book/bookOf';
import { saleKind } from '../local-server/book/kinds/sale';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { tagsOf } from '../local-server/seed/colorTags';
import { browserTest } from './browserTest';

browserTest(
  'a tag is made, renamed and saved on a sales bill',
  async ({ client, service }) => {
    const { page } = client;
    const set = service.state.accountSet('7007');
    const name = page.getByPlaceholder('Please enter a name');
    // Creating and renaming share this field. Waiting until it is gone keeps the next tap from
    // meeting the closing dialog.
    async function saveTag(text: string) {
      await name.fill(text);
      await client.tap('Confirm');
      await name.waitFor({ state: 'detached' });
    }
    // Takes the latest valid sale that is not delivered later, has no source bill and has no
    // verifications. The test fails here if the sample data has none.
    const { id } = bookOf(set)
      .validBills(saleKind)
      .findLast((bill) => !bill.deliversLater && !bill.sourceId && bill.verifications.length === 0)!;

    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm', params: { id } });
    await client.tap('Label');
    await page.getByLabel('New label').click();
    await page.getByLabel('#7A3AEB').click();
    await saveTag('Gift');
    await page.getByLabel('Edit: Gift').click();
    await saveTag('Present');
    await client.tap('Present');
    await client.tap('Confirm');
    await client.tap('Save');
    await client.see('Bill saved');
    // The rename must change the name alone, so the colour chosen at the start is still expected.
    expect(tagsOf(set, bookOf(set).get(id).extra['labelIds'])).toMatchObject([
      { name: 'Present', code: '#7A3AEB' },
    ]);

    // Leaves the bill and opens it anew, so that the tag shown comes from what was saved.
    await client.goHome();
    await client.navigate({ route: 'SaleBillForm', params: { id } });
    await page.getByText('Present').filter({ visible: true }).waitFor();
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
