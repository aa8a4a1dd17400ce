/*
 * Resizes the window of a foldable device between wide and narrow, and uses the text in a search
 * field as proof that the page was kept and not built anew.
 */
import { browserTest } from './browserTest';

browserTest(
  'folding moves the tabs from the rail to the bottom bar and keeps the open page',
  async ({ client }) => {
    const rail = client.page.getByTestId('duo-side-rail');
    const search = client.page.getByRole('searchbox').last();
    await client.navigate({ route: 'CustomerList' });
    await client.see('Batch actions');
    await search.fill('138');

    // Locators look up their element at each use, so `rail` and `search` still work after the
    // layout has changed.
    await client.page.setViewportSize({ width: 400, height: 850 });
    await rail.waitFor({ state: 'detached' });
    await client.tap('Tasks');
    await client.tap('Home');
    expect(await search.inputValue()).toBe('138');

    await client.page.setViewportSize({ width: 1000, height: 800 });
    await rail.waitFor();
    expect(await search.inputValue()).toBe('138');
  },
  { language: 'en', login: '13800000001', foldable: { width: 800, height: 1000, insets: [40, 0, 20, 0] } },
);
