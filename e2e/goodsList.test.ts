/*
 * Works through the batch actions of the goods list: one style is disabled, two others get a
 * discount, and the history then has to show it.
 */
import { goodsOps } from '@client/contract/goods';
import { browserTest } from './browserTest';

browserTest(
  'styles are checked, disabled, given a discount and found in the history',
  async ({ client, service }) => {
    const { page } = client;
    const style = (id: number) => page.getByTestId(`style-${id}`);
    await client.goTo({ route: 'GoodsList' });
    await client.tap('Batch actions');
    // The first tap chooses the action, and the second, after a style is ticked, carries it out.
    await client.tap('Disable');
    await style(10299).click();
    await client.tap('Disable');
    await client.tap('Confirm');
    await style(10299).waitFor({ state: 'detached' });

    await style(10298).click();
    await style(10297).click();
    await client.tap('More');
    await client.tap('Adjust prices');
    // The next tap has the same text as the menu entry just used, so the menu must be gone first.
    await page.getByText('Reset barcodes').waitFor({ state: 'detached' });
    await client.tap('Adjust prices');
    await client.tap('Discount');
    await client.tap('Enter discount(0 ~ 1)');
    await page.keyboard.type('0.85');
    await client.tap('Confirm');
    await client.tap('Save');
    await client.see('Selected (0)');
    expect(service.callsOf(goodsOps.adjust)[0]?.params.jsonparam).toMatchObject({ styleids: '10298,10297' });

    await client.navigate({ route: 'GoodsBatchAdjustHistory' });
    await client.tap('Expand');
    // `nth` counts from zero, so the discount has to appear at least twice.
    await page.getByText('0.85').nth(1).waitFor();
  },
  { login: '13800000001', language: 'en' },
);
