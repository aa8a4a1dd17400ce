/*
 * Runs two clients against one service: the owner takes the customer right from a position while a
 * seller's client is open, and the entry must vanish there without the seller doing anything.
 */
import { pushOps } from '@client/contract/push';
import { browserTest } from './browserTest';
import { ClientPage } from './ClientPage';

browserTest(
  "a right taken from a position disappears from its user's open client",
  async ({ client, service }) => {
    // The seller opens in the same browser as the owner's client, so only the page has to be
    // closed at the end.
    const browser = client.page.context().browser()!;
    const seller = await ClientPage.open(browser, `${service.origin}/`, { login: '13800000005' });
    try {
      await seller.tap('应用');
      const customers = seller.page.getByText('客户属性', { exact: true });
      await customers.last().waitFor();
      // Waits until two different clients have registered for pushes. If the right were taken away
      // earlier, the seller's client could miss the message.
      while (new Set(service.callsOf(pushOps.registerClient).map(({ params }) => params.cid)).size < 2) {
        await seller.page.waitForTimeout(50);
      }

      await client.tap('应用');
      await client.tap('岗位权限');
      await client.tap('销售员');
      await client.tap('基础资料');
      await client.page.getByRole('checkbox', { name: '客户', exact: true }).click();
      await client.tap('保存');

      await customers.first().waitFor({ state: 'detached' });
      expect(seller.errors).toEqual([]);
    } finally {
      await seller.close();
    }
  },
  { login: '13800000001' },
);
