export function createPanelLatch() {
  let isOpen = false;
  return {
    /** False if the panel is already open. */
    tryOpen(): boolean {
      if (isOpen) return false;
      isOpen = true;
      return true;
    },
    markClosed(): void {
      isOpen = false;
    },
    isOpen: (): boolean => isOpen,
  };
}

export const printTaskPanelLatch = createPanelLatch();
