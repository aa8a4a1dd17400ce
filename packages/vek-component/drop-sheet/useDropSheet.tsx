import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useLiveBox } from '@client/base/util/useLiveBox';
import { DuoColumnLayer } from '@client/base/window/DuoColumnLayer';
import { useDuoWidthDeduction } from '@client/base/window/DuoWidthDeduct';
import { PaneOverlayContext } from '@client/base/window/PaneOverlayContext';
import { usePaneWidth } from '@client/base/window/PaneWidthContext';
import { usePanePopup } from '@client/base/window/usePanePopup';
import { type RefObject, useContext, useEffect, useRef } from 'react';
import {
  type StyleProp,
  useWindowDimensions as useToolkitWindow,
  type View,
  type ViewStyle,
} from 'react-native';
import { type CloseSheet, DropSheet, type RenderPanel } from './DropSheet';
import { placeSheet, type SheetPlace } from './placeSheet';

interface DropSheetOptions {
  renderPanel: RenderPanel;
  /** The panel's style, if it sets a width. */
  panelStyle?: StyleProp<ViewStyle>;
  /** Between the trigger and the sheet. */
  gap?: number;
  onVisibleChange?(visible: boolean): void;
  /** Called when the sheet starts to close. */
  onLeave?(): void;
}

interface DropSheetHandle {
  trigger: RefObject<View | null>;
  open(): void;
  close: CloseSheet;
}

/**
 * A sheet that opens below its trigger, over the rest of the pane or window. The trigger is measured on each
 * opening, because it may have moved.
 */
export function useDropSheet({
  renderPanel,
  panelStyle,
  gap = 10,
  onVisibleChange,
  onLeave,
}: DropSheetOptions): DropSheetHandle {
  const trigger = useRef<View>(null);
  const panel = useLiveBox(renderPanel);
  const popup = usePanePopup();
  const overlay = useContext(PaneOverlayContext);
  const paneWidth = usePaneWidth();
  const column = useDuoWidthDeduction();
  const window = useToolkitWindow();
  /** Set on the first press, so that a second press does not open another sheet. */
  const remove = useRef<() => void>(undefined);
  const sheet = useRef<{ close: CloseSheet }>(null);

  useEffect(() => () => remove.current?.(), []);

  const sheetAt = (place: SheetPlace) => (
    <DropSheet
      ref={sheet}
      place={place}
      panel={panel}
      remove={() => remove.current?.()}
      onLeave={onLeave}
      onGone={() => {
        remove.current = undefined;
        onVisibleChange?.(false);
      }}
    />
  );

  function showInWindow(left: number, bottom: number) {
    const host = { width: window.width, below: window.height - bottom };
    const place = placeSheet({ left, bottom }, host, panelStyle);
    const layer = modalPortal.show(
      <DuoColumnLayer colDeduct={column} width={window.width}>
        {(offset) => sheetAt({ ...place, left: place.left + offset })}
      </DuoColumnLayer>,
      { animation: false, containerStyle: { backgroundColor: 'transparent' } },
    );
    remove.current = () => layer.hide();
  }

  async function openUnder(x: number, bottom: number) {
    const top = popup.inPane ? await popup.getTopInPane(bottom) : null;
    if (top === null || !overlay) showInWindow(x, bottom);
    else {
      const { pageX } = await overlay.getOrigin();
      const host = { width: paneWidth ?? window.width, below: window.height - bottom };
      popup.showInPane(sheetAt(placeSheet({ left: x - pageX, bottom: top }, host, panelStyle)));
      remove.current = popup.hidePopup;
    }
    onVisibleChange?.(true);
  }

  return {
    trigger,
    close: (then) => sheet.current?.close(then),
    open: () =>
      trigger.current?.measureInWindow((x, y, _width, height) => {
        if (remove.current) return;
        remove.current = () => {};
        openUnder(x, y + height + gap).catch(() => {
          remove.current = undefined;
        });
      }),
  };
}
