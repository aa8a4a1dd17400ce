/*
 * Walks through a customer's page: it unfolds a style with owed goods, searches the sales history
 * by bill number, and opens a bill from it after a look at the goods details.
 */
import { browserTest } from './browserTest';

browserTest(
  "a customer's owed style unfolds, and a bill opens from the history",
  async ({ client }) => {
    const { page } = client;
    await client.navigate({ route: 'CustomerInfoNew2', params: { id: '2002' } });
    await page
      .getByText(/Days owed/)
      .first()
      .click();
    await client.see('Bills with owed goods');
    await page.getByRole('tab', { name: 'Sales history' }).last().click();
    const bills = page.getByText(/^#XS\d+$/);
    // The second bill is chosen, so that the search has to remove the one above it.
    const title = String(await bills.nth(1).textContent());

    // The pinned search field must keep the focus when the results are too few to scroll.
    await bills.first().hover();
    await page.mouse.wheel(0, 1500);
    await client.settle();
    await client.focus(client.byId('customer-history-search').last());
    // Typed without the leading "#" and to whatever has the focus, so a search field that lost it
    // would receive nothing.
    await page.keyboard.type(title.slice(1));
    await bills.nth(1).waitFor({ state: 'hidden' });
    // One more digit makes a number that no bill has. Backspace then brings the bill back for the
    // steps below.
    await page.keyboard.type('0');
    await client.see('Nothing to show yet');
    await page.keyboard.press('Backspace');

    await client.tap('Goods details');
    await client.see('Subtotal');
    await client.goBack();
    await page.getByText('Subtotal').waitFor({ state: 'hidden' });
    await page.getByText(title).click();
    await page.getByRole('tab', { name: 'Sales history' }).last().waitFor({ state: 'hidden' });
  },
  { login: '13800000015', language: 'en' },
);
