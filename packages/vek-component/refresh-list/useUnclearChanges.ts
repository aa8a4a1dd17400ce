import { EventBus } from '@client/base/events/EventBus';
import { useEvent } from '@client/base/events/useEvent';
import type { RefreshListStore } from './RefreshListStore';

/**
 * Loads a list again after a change whose outcome is unknown, such as a save without a response. A list whose choices are
 * sent must not use it, because a second attempt has to send the same.
 */
export function useUnclearChanges(store: Pick<RefreshListStore<unknown>, 'load'>): void {
  // The failure of the change has been reported already.
  useEvent(EventBus, 'ChangeWithoutAnswer', () => void store.load(1).catch(() => {}));
}
