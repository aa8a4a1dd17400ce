import { browserTest } from './browserTest';

browserTest(
  'shares a card through the browser’s share sheet, or says that there is none',
  async ({ client, service }) => {
    const { page } = client;
    const picture = service.state.keepFile({ type: 'image/png', bytes: Buffer.alloc(9) });
    const card = {
      title: 'Spring coats',
      webpageUrl: 'https://shop.example/coats',
      thumImageUrl: `${service.origin}/vek1/readFile.do?fileid=${picture}`,
    };
    await client.goTo({ route: 'WebView', params: { url: `${service.origin}/web/help`, title: 'Help' } });
    const share = () =>
      page
        .frameLocator('iframe')
        .locator('h1')
        .evaluate(
          (_, data) => parent.postMessage(JSON.stringify({ eventType: 'shareWxMiniProgram', data }), '*'),
          card,
        );

    await share();
    await client.see("This browser can't share");
    await client.tap('Confirm');

    await page.evaluate(() => {
      const share = async ({ files = [], ...rest }: ShareData) => {
        document.title = JSON.stringify({ ...rest, files: files.map(({ name, size }) => `${name} ${size}`) });
      };
      Object.assign(navigator, { share, canShare: () => true });
    });
    await share();
    await page.waitForFunction(() => document.title.includes('coats'));
    expect(JSON.parse(await page.title())).toEqual({
      title: card.title,
      url: card.webpageUrl,
      files: ['1.png 9'],
    });
  },
  { language: 'en', login: '13800000001' },
);
