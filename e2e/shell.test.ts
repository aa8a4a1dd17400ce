import { browserTest } from './browserTest';

const LOGIN = { language: 'en', login: '13800000001' };

for (const pad of [false, true]) {
  browserTest(
    `the main tabs, a page and the way back on a ${pad ? 'pad' : 'phone'}`,
    async ({ client }) => {
      const open = async (tab: string) => {
        await client.tap(tab);
        await client.page.locator('[aria-selected=true]', { hasText: tab }).waitFor();
      };
      for (const tab of ['Catalogue', 'Tasks', 'Data', 'Home']) await open(tab);
      await open('Tasks');
      expect(await client.page.getByTestId('header_back').count()).toBe(0);
      await open('Apps');
      await client.tap('Customers');
      await client.see('Batch actions');
      await client.page.getByTestId('header_back').click();
      await client.tap('My account');
      await client.see('Fiscal year');
      await client.goTo({ route: 'WebView', params: { url: `${client.page.url()}web/help`, title: 'Help' } });
      await client.see('Help');
      await client.page.frameLocator('iframe').getByText('关闭页面').click();
      await client.see('Tasks');
    },
    { ...LOGIN, pad },
  );
}

browserTest(
  "the browser's back button closes dialogs and pages one at a time",
  async ({ client }) => {
    await client.tap('Apps');
    await client.tap('My account');
    await client.tap('Sign out');
    await client.see('Cancel');
    await client.goBack();
    await client.page.getByText('Cancel').waitFor({ state: 'detached' });
    await client.see('Fiscal year');
    await client.goBack();
    await client.page.locator('[aria-selected=true]', { hasText: 'Apps' }).waitFor();
  },
  LOGIN,
);

browserTest(
  'retries a page whose code failed to load',
  async ({ client }) => {
    const { page } = client;
    const code = /WebViewScreen-.*\.js/;
    await page.route(code, (route) => route.abort());
    await client.goTo({ route: 'WebView', params: { url: `${page.url()}web/help`, title: 'Help' } });
    await client.see("This page can't be opened");
    await page.unroute(code);
    await client.tap('Try again');
    await client.see('Help');
  },
  { ...LOGIN, expectedErrors: /WebViewScreen/ },
);

browserTest(
  'a page opened offline loads once the network is back, even after repeated retries',
  async ({ client }) => {
    const { page } = client;
    // An interrupted first synchronisation would show a "Try again" of its own.
    await client.waitForLocalData();
    // The code of the most used pages is there already.
    await client.tap('More');
    await page.context().setOffline(true);
    await client.tap('Suppliers');
    for (const _ of [1, 2, 3]) {
      await client.see('No connection');
      await client.tap('Try again');
      await client.settle();
    }
    await client.see('No connection');
    await page.context().setOffline(false);
    await client.tap('Try again');
    await client.see('Batch actions');
  },
  { ...LOGIN, expectedErrors: /ERR_INTERNET_DISCONNECTED/ },
);

browserTest(
  'the client reloads when its code is no longer on the server',
  async ({ client }) => {
    const { page } = client;
    await page.route(/WebViewScreen-.*\.js/, (route) => route.abort());
    await client.goTo({ route: 'WebView', params: { url: `${page.url()}web/help` } });
    const repeated = page.waitForEvent('requestfailed');
    await client.tap('Try again');
    await repeated;
    await client.tap('Try again');
    await client.see('Tasks');
  },
  { ...LOGIN, expectedErrors: /WebViewScreen/ },
);

browserTest(
  'a page that fails to render shows the error page',
  async ({ client }) => {
    // This page throws without parameters.
    await client.goTo({ route: 'ParamSetting' });
    await client.see('Upload log');
    await client.tap('Back');
    await client.see('Tasks');
  },
  { ...LOGIN, expectedErrors: /undefined/ },
);

browserTest(
  'signing out requires a new login, also after a restart',
  async ({ client }) => {
    await client.goTo({ route: 'PersonalCenter' });
    await client.tap('Sign out');
    await client.tap('Confirm');
    await client.see('SMS code');
    await client.goTo();
    await client.see('SMS code');
  },
  LOGIN,
);
