import { EventBus } from './EventBus';
import { useEvent } from './useEvent';

/**
 * Calls `reload` after a change whose outcome is unknown, such as a save without a response. For every page that shows
 * stored data which can be changed there, or on a page that it opens. `useBillChanges` includes it.
 *
 * `reload` must keep what the user has chosen or entered to be sent, because a second attempt has to send the same.
 */
export function useUnclearChanges(reload: () => unknown): void {
  useEvent(EventBus, 'ChangeWithoutAnswer', async () => {
    try {
      await reload();
    } catch {
      // The failure of the change has been reported already. The event is sent again once the line may be back.
    }
  });
}
