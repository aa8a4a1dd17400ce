import { type ReactElement, useContext, useMemo, useRef } from 'react';
import { modalPortal } from '../dialogs/modalPortal';
import { PaneOverlayContext } from './PaneOverlayContext';

export interface PanePopup {
  inPane: boolean;
  /** Converts a screen y coordinate to the pane's. Null means that the pop-up should cover the whole window. */
  getTopInPane(pageY: number): Promise<number | null>;
  showInPane(element: ReactElement): void;
  hidePopup(): void;
}

/** For controls whose pop-up covers only their own pane. */
export function usePanePopup(): PanePopup {
  const overlay = useContext(PaneOverlayContext);
  const shownAs = useRef<'pane' | 'modal'>(undefined);

  return useMemo(
    () => ({
      inPane: overlay !== null,
      async getTopInPane(pageY) {
        try {
          if (!overlay) throw new Error('not in a pane');
          const origin = await overlay.getOrigin();
          shownAs.current = 'pane';
          return pageY - origin.pageY;
        } catch {
          shownAs.current = 'modal';
          return null;
        }
      },
      showInPane(element) {
        shownAs.current = 'pane';
        overlay?.show(element);
      },
      hidePopup() {
        if (overlay && shownAs.current !== 'modal') overlay.hide();
        else modalPortal.hide();
      },
    }),
    [overlay],
  );
}
