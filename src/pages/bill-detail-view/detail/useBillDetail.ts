import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { RecordChanged } from '@client/base/events/eventMaps';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useCallback, useLayoutEffect, useRef } from 'react';
import type { BillType } from '@/billing/BillType';
import { allKinds, kindOf } from '@/billing/kinds/allKinds';
import type { ChangeEvent } from '@/billing/kinds/changeEvents';
import type { BillKind } from '@/billing/kinds/defineKind';
import { saleKind } from '@/billing/kinds/sale';
import type { BillDetailStore } from './BillDetailStore';

/**
 * Loads a bill, and again whenever it changes elsewhere. `run` runs an action unless another is still running.
 * `reload` reports its own failure.
 */
export function useBillDetail(store: BillDetailStore, id: string, billType: BillType | undefined) {
  const isShown = useRef(false);
  const isBusy = useRef(false);

  const reload = useCallback(async () => {
    if (!isShown.current) return;
    // Without a bill, the view shows the failure in its place.
    await store.load().catch((error) => isShown.current && store.data && alertHelper.alert(error));
  }, [store]);

  useLayoutEffect(() => {
    isShown.current = true;
    store.setBill(id, billType);
    void store.loadSettings();
    void reload();

    const handlers = new Map<string, [ChangeEvent, (change: RecordChanged) => void]>();
    function follow(kinds: readonly BillKind[], handler: (change: RecordChanged) => void) {
      for (const { event } of kinds) if (event) handlers.set(event.name, [event, handler]);
    }
    const onChange = (change: RecordChanged) => store.isAffectedBy(change) && void reload();
    // Intended: terminations of every kind of bill are announced with the sales event.
    follow([store.kind, saleKind], onChange);
    const deliveryType = kindOf(store.kind.deliveredBy)?.serverType;
    const deliveries = allKinds.filter(({ serverType }) => serverType === deliveryType);
    // Their payload names the delivery, which may be one of this bill.
    follow(deliveries, () => onChange(undefined));
    const subscriptions = [...handlers.values()].map(([event, handler]) => event.addListener(handler));
    subscriptions.push(EventBus.addListener(EventTypes.LogisticsBillingSuccessed, reload));
    return () => {
      isShown.current = false;
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [store, id, billType, reload]);

  useUnclearChanges(() => isShown.current && store.load());

  const run = useCallback(async (action: () => unknown) => {
    if (isBusy.current) return;
    isBusy.current = true;
    try {
      await action();
    } finally {
      isBusy.current = false;
    }
  }, []);

  return { reload, run };
}
