/*
 * Starts one service and checks whose `wms_mode` a user gets: that of their own shop or warehouse
 * if they name none, and otherwise that of the shop they ask for.
 */
import { paramOps } from '@client/contract/params';
import { TestService } from '../testing';
import { testRequester } from '../testRequester';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test.each([
  ['a user of a shop', '13800000001', undefined, '0'],
  ['a user of the warehouse', '13800000011', undefined, '1'],
  ['a user of a shop who asks for the warehouse', '13800000001', '3', '1'],
])('%s gets the parameters of that shop', async (_, mobile, shopId, val) => {
  const { dataList } = await testRequester(service, mobile)(paramOps.system, { codes: 'wms_mode', shopId });
  expect(dataList).toEqual([{ name: 'wms_mode', val }]);
});
