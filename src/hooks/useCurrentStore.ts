import { container, onGlobalDataClear, type StoreClass } from '@client/base/container/storeContainer';
import { useSyncExternalStore } from 'react';

/** A singleton store for components that outlive a session. Re-renders with the next session's instance. */
export function useCurrentStore<Store extends object>(Class: StoreClass<Store>): Store {
  return useSyncExternalStore(onGlobalDataClear, () => container.resolve(Class));
}
