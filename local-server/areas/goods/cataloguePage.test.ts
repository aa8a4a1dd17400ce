/*
 * Checks through a running service that a style shows in a shop's catalogue page while it is
 * listed there. The market login gives the token for the page, and the page's text is searched for
 * the id of the style's article.
 */
import { cloudBillOps } from '@client/contract/goods';
import { settingOps } from '@client/contract/settings';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a style is in the catalogue of the shop that lists it, until it is removed', async () => {
  const send = testRequester(service, ENGLISH_LOGIN);
  const { data } = await send(settingOps.marketTrustLogin, { jsonParam: {} });
  const isShown = async (shopId: string) => {
    const query = new URLSearchParams({ token: data!.token, shopId, locale: 'en' });
    const page = await fetch(`${service.origin}/web/cloud/styles?${query}`);
    return (await page.text()).includes('id="style-10003"');
  };
  // The expected values follow this order: shop 1 before listing, shops 1 and 2 after it, shop 1
  // after unlisting.
  const shown = [await isShown('1')];
  const jsonParam = { styleIds: '10003', shopId: '1' };
  await send(cloudBillOps.list, { jsonParam });
  shown.push(await isShown('1'), await isShown('2'));
  await send(cloudBillOps.unlist, { jsonParam });
  shown.push(await isShown('1'));
  expect(shown).toEqual([false, true, false, false]);
});
