/*
 * Covers two places in the partner screens where timing matters: adding a customer from within the
 * picker of a sales bill, and switching tabs on a supplier. The first double-clicks Save and
 * counts the save requests that reached the service, the second measures how far the pager has
 * scrolled.
 */
import { customerOps } from '@client/contract/customers';
import { browserTest } from './browserTest';

browserTest(
  "a customer who is added from the sales bill's picker is saved once and can be billed",
  async ({ client, service }) => {
    const { page } = client;
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm' });
    await client.tap('Select customer');
    await client.tap('Add');
    await page.getByPlaceholder('Enter name').fill('Zoe Park');
    await page.getByPlaceholder('Enter address').filter({ visible: true }).last().fill('12 Mill Road');
    await client.standStill();
    // Two presses in quick succession must still lead to a single save request, which the count at
    // the end checks.
    await page.getByRole('button', { name: 'Save' }).dblclick();
    await page.getByTestId('customer_form_nameshort').waitFor({ state: 'detached' });
    await client.tap('Zoe Park');
    await page.getByTestId('picker-search').waitFor({ state: 'detached' });
    await client.see('Zoe Park');
    expect(service.callsOf(customerOps.save)).toHaveLength(1);
  },
  { login: '13800000015', language: 'en' },
);

browserTest(
  'a press on a tab slides to its page and stays there',
  async ({ client }) => {
    const { page } = client;
    await client.navigate({ route: 'ProviderDetail', params: { id: '9002' } });
    await client.see('Supplier code');
    await page.getByRole('tab', { name: 'Statement' }).click();
    // The second page is reached when the pager has scrolled by exactly its own width, give or
    // take a pixel. Pagers of hidden screens have no width and would otherwise match with 0 - 0.
    await page.waitForFunction(`[...document.querySelectorAll('[data-testid=content-scroll-view]')]
      .some((pager) => pager.clientWidth > 0 && Math.abs(pager.scrollLeft - pager.clientWidth) < 1)`);
    expect(await page.getByRole('tab', { selected: true }).last().textContent()).toBe('Statement');
  },
  { login: '13800000015', language: 'en' },
);
