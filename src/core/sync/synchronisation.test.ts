/*
 * Exercises the synchronisation end to end: the real services run against a local test service
 * that can be told to fail. The single test is a chain in which each stage needs the data left by
 * the one before: first sync, a failed and then a successful download, a saved customer, and last
 * a change of user.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { setUpLog } from '@client/base/log/kwlog';
import { send } from '@client/base/request/send';
import { syncBaseData } from '@client/contract/baseData';
import { customerOps } from '@client/contract/customers';
import { DBConfigure } from '@/core/database/DBConfigure';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { GoodsDetailDao } from '@/core/database/dao/GoodsDetailDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import { clearAppCache } from './clearAppCache';
import { SyncSvc } from './SyncSvc';

let service: TestService;

beforeAll(async () => {
  setUpLog({ product: '', uploadUrl: '' });
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * The listener is attached as soon as this is called, and removes itself after the first event.
 */
const firstSync = () =>
  new Promise<void>((resolve) => {
    const finish = () => {
      EventBus.off('DBSyncFirstTimeFinished', finish);
      resolve();
    };
    EventBus.on('DBSyncFirstTimeFinished', finish);
  });

test("the local database has the session's data, and a saved customer after its table is synchronised", async () => {
  startTestSession(service, '13800000001');
  // Subscribe before the load: syncRequiredData starts the table sync without waiting for it, so
  // an event emitted earlier would be missed and the test would hang.
  const finished = firstSync();
  await container.resolve(SyncSvc).syncRequiredData(false);
  await finished;

  const goods = await container.resolve(GoodsDao).getGoodsItems({}, 1);
  expect(goods).toMatchObject([{ code: expect.any(String), epid: '7001' }]);
  expect(container.resolve(BizParamsStore).systemParamMap.size).toBeGreaterThan(0);

  // Each table is requested three times.
  service.fail(syncBaseData, 500, 3 * container.resolve(DBConfigure).tableTypes.length);
  await expect(clearAppCache(container.resolve(DBSyncSvc))).rejects.toThrow('Clear cache');
  expect(await container.resolve(GoodsDao).getGoodsItems({}, 1)).toEqual(goods);
  // The planned failures are used up by the rejected run, so this one must succeed.
  await clearAppCache(container.resolve(DBSyncSvc));

  // Clears the recorded calls too, which lets the count below cover just the one table.
  service.reset();
  // The percent sign and the quote have a meaning in SQL, so the search below also checks that
  // they are taken literally.
  await send(customerOps.save, { jsonparam: { nameshort: "100% 新'客户" } });
  await container.resolve(DBSyncSvc).syncDataWithType('sc_dwxx');
  const found = await container.resolve(CustomerDao).getCustomerItems({ filterStr: '100% 新' });
  expect(found).toMatchObject([{ name: "100% 新'客户" }]);
  expect(service.callsOf(syncBaseData)).toHaveLength(1);

  // Another user must not find the rows of the previous session.
  startTestSession(service, '13800000012');
  expect(await container.resolve(GoodsDao).getGoodsWithID(goods[0]!.id)).toBeUndefined();
  expect(await container.resolve(GoodsDetailDao).getGoodsDetailWithID('1')).toBeUndefined();
});
