import { alertHelper } from '@client/base/dialogs/alertHelper';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { reaction, runInAction } from 'mobx';
import { useEffect } from 'react';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { BillFormSectionType } from '../items/billFormItem';

function followUser(store: CoreBillFormStore, formerShopId: Id | undefined) {
  const { invid, invname = '' } = store.usertStore.user ?? {};
  const items = [...store.fromItemsMap.values()].filter(({ disabled }) => !disabled);
  const payItems = items.filter(({ groupName }) => groupName === BillFormSectionType.payway);
  if (!invid || !payItems.length || store.isEdit || store.storedAttempt) return;
  runInAction(() => {
    for (const item of payItems) item.account = undefined;
  });
  const { shopItem } = store;
  if (shopItem && items.includes(shopItem) && sameId(shopItem.paramValue, formerShopId))
    store.setShopInfo(invid, invname).catch(alertHelper.alert);
}

/**
 * A new bill belongs to the shop in which the user works when it is saved. If the user is moved while a bill with payments
 * is open, its goods and its money follow, unless another shop was chosen. Accounts belong to a shop, so a chosen one is
 * dropped.
 */
export function useShopMove(store: CoreBillFormStore) {
  useEffect(
    () =>
      reaction(
        () => store.usertStore.user?.invid,
        (_, formerShopId) => followUser(store, formerShopId),
      ),
    [store],
  );
}
