/*
 * Bills a style from its details page and then finds the sale in that page's statistics, under the
 * buyer and down to colour and size.
 */
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { TestShop } from '../local-server/TestShop';
import { browserTest } from './browserTest';

browserTest(
  "a style's picture is saved, and two pieces billed from its page appear under their buyer",
  async ({ client, service }) => {
    const { page } = client;
    const { byId } = client;
    // The constructor adds Ann to the service, so the object itself isn't needed. It has to run
    // before the login, or the first synchronisation could miss her.
    new TestShop(service);
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    await client.navigate({ route: 'GoodsDetails', params: { id: '10003' } });

    await page.getByLabel('Share picture').click();
    // The wait begins before the tap, since a download that starts at once would otherwise be
    // missed.
    await Promise.all([page.waitForEvent('download'), client.tap('Save picture')]);
    await page.getByLabel('Close').click();

    await client.tap('To the bill');
    // `nth` counts from zero, so this is the second plus button on the page.
    const plus = byId(/_plus$/).nth(1);
    await plus.click();
    await plus.click();
    await client.tap('To the bill');
    await byId('item_dwid').click();
    await client.tap('Ann');
    await client.tap('Confirm');
    await client.tap('Settle');
    await client.tap('Leave unpaid');
    await client.tap('Save');
    await client.see('Bill saved');

    await client.goHome();
    const initPage = { topTab: 'statistic', statisticTab: 'sale' };
    await client.navigate({ route: 'GoodsDetails', params: { id: '10003', initPage } });
    await client.tap('Ann');
    await client.see('Customer name: Ann');
    await client.tap('M');
    await client.see('Olive / M');
  },
  { language: 'en' },
);
