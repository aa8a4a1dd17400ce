import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useLayoutEffect } from 'react';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScoreListStore } from './ScoreListStore';

export interface ScoreParams {
  dwid: string;
  /** The customer's name; may be empty. */
  show_dwid: string;
}

/** Gives the list its customer, and reloads it when that customer changes. */
export function useScoreList(store: ScoreListStore, dwid: string): void {
  const load = useListLoad(store);
  useLayoutEffect(() => {
    store.dwid = dwid;
  }, [store, dwid]);
  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, (changed) => {
    if (changed?.id === dwid) void load(true);
  });
  useUnclearChanges(() => store.load(true));
}
