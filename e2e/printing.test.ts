/*
 * Follows one unprinted sales bill through two attempts to print it. The first finds no printer
 * and leads to the settings, where a cloud printer is added; the second produces one printout, and
 * the row loses its mark.
 */
import { browserTest } from './browserTest';
import { printSaleRow } from './printSaleRow';
import { addCloudPrinter } from './steps';

browserTest(
  'a first print leads to the settings; a cloud printer then prints the bill and marks its row',
  async ({ client, service }) => {
    const { page } = client;
    await client.navigate({ route: 'SaleBillList' });
    await client.see('Not printed');
    const unprinted = page.getByText('Not printed');
    const count = await unprinted.count();
    // Outer elements hold several rows and match as well, so those with two bill numbers are
    // dropped and a single row remains.
    const row = page.locator('div', { hasText: /#XS\d+/, has: unprinted }).filter({ hasNotText: /#XS.*#XS/ });
    const [billNo = ''] = (await row.first().innerText()).match(/#XS\d+/) ?? [];
    await printSaleRow(client, billNo);
    await client.see('No printer is connected');
    await client.tap('Confirm');

    await addCloudPrinter(client, 'BOX-1');
    await client.goBack();

    await printSaleRow(client, billNo);
    // With 3 unprinted rows it waits for the one at index 2 to go, which happens as soon as only 2
    // are left.
    await unprinted.nth(count - 1).waitFor({ state: 'detached' });
    expect(service.state.paper.printouts()).toHaveLength(1);
    await page.goto(`${service.origin}/paper`);
    await client.see('BOX-1');
    await client.see(billNo);
  },
  { login: '13800000015', language: 'en' },
);
