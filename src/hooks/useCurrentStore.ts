import { container, onGlobalDataClear, type StoreClass } from '@client/base/container/storeContainer';
import { useSyncExternalStore } from 'react';

/** An app-wide store for views that outlive a session: when it ends, they go on with the next one's store. */
export function useCurrentStore<Store extends object>(Class: StoreClass<Store>): Store {
  return useSyncExternalStore(onGlobalDataClear, () => container.resolve(Class));
}
