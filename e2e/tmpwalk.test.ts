/*
 * Registers the same walk twice, for a phone and for a pad: a delivery is matched, changed and
 * confirmed, a transfer form is opened for a requisition, and another delivery is scanned with a
 * sample reader. It has no `expect`; its result is the pictures, whose names contain `phone` or
 * `pad` so that the two runs keep separate files.
 */
import { checkGoodsOps } from '@client/contract/checkGoods';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';

for (const pad of [false, true]) {
  const name = pad ? 'pad' : 'phone';
  browserTest(
    `walk ${name}`,
    async ({ client, service }) => {
      await client.waitForLocalData();
      // Asks the service directly under the client's own login, so the ids used in the routes come
      // from its current data.
      const send = testRequester(service, ENGLISH_LOGIN);
      const { dataList = [] } = await send(checkGoodsOps.orderModeList, { type: '21' });
      // The second entry is checked here and the third is scanned at the end, so the list must
      // hold at least three.
      const { id } = dataList[1]!;
      await client.navigate({ route: 'CheckGoodsForm', params: { id, type: 'delivery' } });
      await client.shoot(`w-${name}-delivery`);
      await client.tap('Match all');
      await client.shoot(`w-${name}-match-question`);
      await client.tap('Confirm');
      await client
        .byId(/_minus$/)
        .first()
        .click();
      await client.page.getByLabel('Differences only').last().click();
      await client.shoot(`w-${name}-differences`);
      await client.tap('Confirm check');
      await client.shoot(`w-${name}-question`);
      await client.tap('Confirm');
      await client.settle();
      await client.navigate({ route: 'CheckGoodsForm', params: { id, type: 'delivery' } });
      await client.shoot(`w-${name}-checked`);
      const waiting = await send(requisitionTransferOps.list, {});
      await client.navigate({
        route: 'TransferOutFormByRequireGoods',
        params: { id: waiting.dataList![0]!.id, billno: 'x' },
      });
      await client.shoot(`w-${name}-answer`);
      await client.connectSampleReader();
      await client.navigate({ route: 'CheckGoodsForm', params: { id: dataList[2]!.id, type: 'delivery' } });
      await client.shoot(`w-${name}-rfid1`);
      await client.tap('Start scanning');
      // The scan gets a fixed three seconds before its picture, as no text is awaited that would
      // show its progress.
      await client.page.waitForTimeout(3000);
      await client.shoot(`w-${name}-rfid2`);
    },
    { login: ENGLISH_LOGIN, language: 'en', pad },
  );
}
