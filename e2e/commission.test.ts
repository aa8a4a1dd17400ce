/*
 * Adds a commission rule that pays an amount per piece, then opens the ranking and one person's
 * detail page, which must name the new rule and calculate with it. The rule has to be saved before
 * the ranking is opened.
 */
import { browserTest } from './browserTest';

browserTest(
  'a new rule decides the ranking, and the detail page explains a row by it',
  async ({ client }) => {
    const { page } = client;
    await client.navigate({ route: 'StaffCommissionRuleConfigList' });
    await page.getByRole('button', { name: 'Add' }).last().click();
    await page.getByTestId('form_name').locator('input').fill('Piece rate');
    await page.getByTestId('form_rule').click();
    for (const text of ['By pieces', 'Amount per piece', 'Confirm']) await client.tap(text);
    await page.getByLabel('Per piece 1').fill('0.35');
    await client.tap('Save');
    await client.see('By pieces->Amount per piece');
    await page.getByTestId('rule_3').waitFor();

    await client.navigate({ route: 'vek-commission' });
    await client.tap('Designer');
    await client.tap('Lena Hart');
    const detail = page.frameLocator('iframe');
    await detail.getByText('Piece rate').first().waitFor();
    // The pattern ends at the rate, so it matches a calculation of some quantity times the 0.35
    // entered above.
    await detail
      .getByText(/× 0\.35$/)
      .first()
      .waitFor();
    await detail.getByText('Close').click();
    // The button is inside the frame, but it has to make the surrounding page remove that frame.
    await page.locator('iframe').waitFor({ state: 'detached' });
  },
  { login: '13800000015', language: 'en' },
);
