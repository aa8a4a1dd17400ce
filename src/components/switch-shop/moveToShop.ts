import { container } from '@client/base/container/storeContainer';
import { isRefusal } from '@client/base/request/KWError';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { SystemParamsStore } from '@client/vek-component/params/SystemParamsStore';
import { UserApi } from '@/core/api/UserApi';
import { awaitGoodsOfShop } from '@/core/database/newRecords';
import { UserStore } from '@/core/session/UserStore';
import { SyncSvc } from '@/core/sync/SyncSvc';

/** Moves the user to another shop or warehouse, with its rights, parameters, accounts and stock. */
export async function moveToShop(shopId: Id): Promise<void> {
  const syncSvc = container.resolve(SyncSvc);
  syncSvc.chosenShopId = shopId;
  let failure: unknown;
  await container
    .resolve(UserApi)
    .switchShop(shopId)
    .catch((error) => {
      if (isRefusal(error)) throw error;
      failure = error;
    });
  await syncSvc.syncRequiredData(false);
  // Without a response, the user's record tells whether the service has moved the user.
  if (failure && !sameId(container.resolve(UserStore).user?.invid, shopId)) throw failure;
  // The kit loads its own copy of the parameters only once.
  await Promise.all([
    syncSvc.fetching,
    container.resolve(SystemParamsStore).loadSpecialSystemParams(),
    awaitGoodsOfShop(),
  ]);
}
