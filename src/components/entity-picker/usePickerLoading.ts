/*
 * Adds picker behaviour to the general page loading: a first load, reloads after entity events,
 * and a flag that tells a pull from other refreshes.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import type { ListHandle } from '@client/vek-component/refresh-list/RefreshListView';
import { type RefObject, useEffect, useState } from 'react';
import { usePageLoading } from '@/components/page-tableview/usePageLoading';
import type { EntitysSelectBaseStore, PickerEntity } from './EntitysSelectBaseStore';

export type PickerLoading = ReturnType<typeof usePickerLoading>;

/** Loads a picker's first page when it opens and after entities change, and returns its load actions. */
export function usePickerLoading<Entity extends PickerEntity>(
  store: EntitysSelectBaseStore<Entity>,
  list: RefObject<ListHandle | null>,
) {
  const loading = usePageLoading(store, list);
  const [isPulled, setPulled] = useState(false);

  // `loading` has to keep its identity between renders, since a new object would run this effect
  // and load the first page again.
  useEffect(() => {
    loading.refresh();
  }, [loading]);

  // The query is reset before the reload, so an old search can't hide the entity that was just
  // saved. The end of the first database sync only refreshes and keeps the query.
  function showSaved() {
    store.resetQuery();
    loading.refresh();
  }
  useEvent(DeviceEventEmitter, EventTypes.brandDidChangedEvent, showSaved);
  useEvent(EventBus, EventTypes.ProviderDidChangedEvent, showSaved);
  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, showSaved);
  useEvent(EventBus, EventTypes.SellerDidChangedEvent, showSaved);
  useEvent(EventBus, EventTypes.UnitDidChangeEvent, showSaved);
  useEvent(EventBus, EventTypes.DBSyncFirstTimeFinished, loading.refresh);

  // Marks the data stale before refreshing. `isPulled` stays true until the refresh has ended, and
  // the view shows the spinner only during that time.
  async function pull() {
    store.markStale();
    setPulled(true);
    await loading.refresh();
    setPulled(false);
  }

  return { ...loading, pull, isPulled };
}
