import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { browserTest } from './browserTest';

browserTest(
  'shares a style of the catalogue through the browser’s share sheet, or says that there is none',
  async ({ client }) => {
    const { page } = client;
    const catalogue = page.frameLocator('iframe');
    const press = (name: string) => catalogue.getByRole('button', { name }).click();
    await client.tap('Catalogue');
    await press('Retro light stitched skirt');
    await press('Share');
    await client.see("This browser can't share");
    await client.tap('Confirm');

    await page.evaluate(() => {
      const share = async ({ files = [], ...rest }: ShareData) => {
        document.title = JSON.stringify({ ...rest, files: files.map(({ name }) => name) });
      };
      Object.assign(navigator, { share, canShare: () => true });
    });
    await press('Share');
    await page.waitForFunction(() => document.title.includes('skirt'));
    expect(JSON.parse(await page.title())).toMatchObject({
      title: 'Retro light stitched skirt',
      files: ['1.png'],
    });
    await press('All goods');
    await catalogue.getByText('¥178').first().waitFor();
  },
  { language: 'en', login: ENGLISH_LOGIN },
);
