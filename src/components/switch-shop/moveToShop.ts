import { container } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { SystemParamsStore } from '@client/vek-component/params/SystemParamsStore';
import { UserApi } from '@/core/api/UserApi';
import { SyncSvc } from '@/core/sync/SyncSvc';

/** Moves the user to another shop or warehouse, with its rights, parameters, accounts and stock. */
export async function moveToShop(shopId: Id): Promise<void> {
  const syncSvc = container.resolve(SyncSvc);
  syncSvc.chosenShopId = shopId;
  await container.resolve(UserApi).switchShop(shopId);
  await syncSvc.syncRequiredData(false);
  // The kit loads its own copy of the parameters only once.
  await Promise.all([syncSvc.fetching, container.resolve(SystemParamsStore).loadSpecialSystemParams()]);
}
