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
    const bill = page.getByText(/^#XS\d+$/).nth(1);
    const title = String(await bill.textContent());
    await page.getByTestId('customer-history-search').last().fill(title.slice(1));
    await page
      .getByText(/^#XS\d+$/)
      .nth(1)
      .waitFor({ state: 'hidden' });
    await page.getByText(title).click();
    await page.getByRole('tab', { name: 'Sales history' }).waitFor({ state: 'hidden' });
  },
  { login: '13800000015', language: 'en' },
);
