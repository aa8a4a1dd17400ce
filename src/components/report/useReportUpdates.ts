import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useRef } from 'react';
import { nextFrame } from '@/hooks/nextFrame';
import { useAppReturn } from '@/hooks/useAppReturn';
import { useWhenFocused } from '@/hooks/useWhenFocused';
import type { ReportStore } from './ReportStore';

/**
 * Loads the rows again after any change, such as one of a bill that was opened from a row, and after a return to the app.
 * A report that is not shown waits until it is, and then loads once.
 */
export function useReportUpdates(store: ReportStore<object>): void {
  const whenFocused = useWhenFocused();
  const isWaiting = useRef(false);
  const hasFailed = useRef(false);

  async function reload() {
    if (isWaiting.current) return;
    isWaiting.current = true;
    await whenFocused();
    await nextFrame();
    isWaiting.current = false;
    await store.reloadShown();
    hasFailed.current = false;
  }
  useUnclearChanges(reload);
  useEvent(EventBus, 'DataChanged', async () => {
    try {
      await reload();
    } catch (error) {
      // While the user goes on working beside the report, each change would bring the same message.
      if (!hasFailed.current) alertHelper.alert(error as Error);
      hasFailed.current = true;
    }
  });
  // Colleagues may have changed something meanwhile. The device may still be connecting, which needs no dialog.
  useAppReturn(() => reload().catch((error: Error) => toast.show(error.message)));
}
