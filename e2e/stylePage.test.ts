import { PartnerKind } from '@client/contract/values';
import { timeText } from '../local-server/core/times';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { newPartner, partners } from '../local-server/seed/partners';
import { browserTest } from './browserTest';

browserTest(
  "a style's picture is saved, and two pieces billed from its page appear under their buyer",
  async ({ client, service }) => {
    const { page } = client;
    const byId = (id: string | RegExp) => page.getByTestId(id).filter({ visible: true });
    const set = service.state.accountSet('7007');
    const optime = timeText(Date.now());
    set.table(partners).add({ ...newPartner(set, PartnerKind.customer), name: 'Ann', optime });
    await client.waitForLocalData();
    await client.navigate({ route: 'GoodsDetails', params: { id: '10003' } });

    await page.getByLabel('Share picture').click();
    await Promise.all([page.waitForEvent('download'), client.tap('Save picture')]);
    await page.getByLabel('Close').click();

    await client.tap('To the bill');
    const plus = byId(/_plus$/).nth(1);
    await plus.click();
    await plus.click();
    await client.tap('To the bill');
    await byId('item_dwid').click();
    await client.tap('Ann');
    await client.tap('Confirm');
    await client.tap('Settle');
    await client.tap('Unpaid');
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
  { login: ENGLISH_LOGIN, language: 'en' },
);
