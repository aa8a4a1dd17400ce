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
  StyleSheet,
  useWindowDimensions as useToolkitWindow,
  type View,
  type ViewStyle,
} from 'react-native';
import { DropSheet, type RenderPanel } from './DropSheet';

interface DropSheetOptions {
  renderPanel: RenderPanel;
  /** The panel's own style, where it gives the panel a width. */
  panelStyle?: StyleProp<ViewStyle>;
  /** Between the trigger and the sheet. */
  gap?: number;
  onVisibleChange?(visible: boolean): void;
}

/** On a pad; a phone or a narrow pane gives its whole width. */
const PANEL_WIDTH = 480;
/** Under a trigger near the lower edge the sheet rises over it. */
const LEAST_HEIGHT = 360;

const numberOr = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise);

function widthOf(style: StyleProp<ViewStyle>, hostWidth: number): number {
  const { width, marginHorizontal } = StyleSheet.flatten(style) ?? {};
  const wanted = numberOr(width, PANEL_WIDTH) + 2 * numberOr(marginHorizontal, 0);
  return Math.min(wanted, hostWidth);
}

/**
 * A sheet that opens under its trigger, over the rest of the pane or window. It measures the trigger each time: that
 * may have moved.
 */
export function useDropSheet({ renderPanel, panelStyle, gap = 10, onVisibleChange }: DropSheetOptions): {
  trigger: RefObject<View | null>;
  open(): void;
} {
  const trigger = useRef<View>(null);
  const panel = useLiveBox(renderPanel);
  const popup = usePanePopup();
  const overlay = useContext(PaneOverlayContext);
  const paneWidth = usePaneWidth();
  const column = useDuoWidthDeduction();
  const window = useToolkitWindow();
  const remove = useRef<() => void>(undefined);

  useEffect(() => () => remove.current?.(), []);

  async function openUnder(x: number, bottom: number) {
    const top = popup.inPane ? await popup.getTopInPane(bottom) : null;
    const isInPane = top !== null && overlay !== null;
    const hostX = isInPane ? (await overlay.getOrigin()).pageX : 0;
    const hostWidth = isInPane ? (paneWidth ?? window.width) : window.width;

    const width = widthOf(panelStyle, hostWidth);
    const height = Math.max(LEAST_HEIGHT, window.height - bottom);
    const missing = height - (window.height - bottom);
    const place = {
      top: Math.max(0, (top ?? bottom) - missing),
      left: Math.max(0, Math.min(x - hostX, hostWidth - width)),
      width,
      height,
    };
    const sheet = (left: number) => (
      <DropSheet
        place={{ ...place, left: place.left + left }}
        panel={panel}
        remove={() => remove.current?.()}
        onGone={() => {
          remove.current = undefined;
          onVisibleChange?.(false);
        }}
      />
    );

    if (isInPane) {
      remove.current = popup.hidePopup;
      popup.showInPane(sheet(0));
    } else {
      const layer = modalPortal.show(
        <DuoColumnLayer colDeduct={column} width={window.width}>
          {sheet}
        </DuoColumnLayer>,
        { animation: false, containerStyle: { backgroundColor: 'transparent' } },
      );
      remove.current = () => layer.hide();
    }
    onVisibleChange?.(true);
  }

  return {
    trigger,
    open: () =>
      trigger.current?.measureInWindow((x, y, _width, height) => {
        if (remove.current) return;
        remove.current = () => {};
        openUnder(x, y + height + gap);
      }),
  };
}
