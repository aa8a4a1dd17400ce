/*
 * Loads the panel's code and the print service together, then shows the panel in a slide modal. A
 * latch covers the whole time from the first call until the modal is hidden.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { slideModal } from '@client/base/dialogs/slideModal';
import { BlePrintHost } from '@/core/print/BlePrintHost';
import { PrintTaskStore } from '@/core/print/cloud-tasks/PrintTaskStore';
import { printTaskPanelLatch } from './panelLatch';

/** Opens the list of print tasks, unless it is open already. Never rejects. */
export async function openPrintTaskPanel(): Promise<void> {
  // Taken before the first await, so a second call during loading returns here.
  if (!printTaskPanelLatch.tryOpen()) return;
  try {
    const store = container.resolve(PrintTaskStore);
    const [{ PrintTaskPanel }, service] = await Promise.all([
      import('./PrintTaskPanel'),
      container.resolve(BlePrintHost).load(),
    ]);
    const hasSessionEnded = store !== container.resolve(PrintTaskStore);
    // No modal will appear to release the latch, so it is released here.
    if (hasSessionEnded) return printTaskPanelLatch.markClosed();
    const panel = slideModal.show(
      <PrintTaskPanel store={store} service={service} onClose={() => panel.hide()} />,
      { onModalDidHidden: printTaskPanelLatch.markClosed },
    );
  } catch (error) {
    printTaskPanelLatch.markClosed();
    alertHelper.alert(error as Error);
  }
}
