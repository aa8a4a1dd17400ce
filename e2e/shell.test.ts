import { browserTest } from './browserTest';

const LOGIN = { language: 'en', login: '13800000001' };

for (const pad of [false, true]) {
  browserTest(
    `the main tabs, a page and the way back on a ${pad ? 'pad' : 'phone'}`,
    async ({ client }) => {
      for (const tab of ['Catalogue', 'Tasks', 'Data', 'Apps', 'Home']) {
        await client.tap(tab);
        await client.page.locator('[aria-selected=true]', { hasText: tab }).waitFor();
      }
      await client.goTo({ route: 'WebView', params: { url: `${client.page.url()}web/help`, title: 'Help' } });
      await client.see('Help');
      await client.page.frameLocator('iframe').getByText('关闭页面').click();
      await client.see('Tasks');
    },
    { ...LOGIN, pad },
  );
}

browserTest(
  'a page that can not be drawn offers the way out',
  async ({ client }) => {
    const { page } = client;
    await page.route(/HomeTab-.*\.js/, (route) => route.fulfill({ status: 500 }));
    await page.reload();
    await client.see('Upload log');
    await page.unroute(/HomeTab-.*\.js/);
    await client.tap('Back');
    await client.see('Tasks');
  },
  { ...LOGIN, expectedErrors: /500|HomeTab/ },
);
