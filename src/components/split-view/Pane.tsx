/*
 * Wraps a page in the contexts that tell it how wide its pane is and where its pop-ups go. A
 * pop-up shown through the overlay is kept in state and drawn over the page, inside the pane's
 * bounds. Without a pane, the width and overlay contexts are null and the page fills the space.
 */
import { onBackKey } from '@client/base/dialogs/backKey';
import { type PaneOverlay, PaneOverlayContext } from '@client/base/window/PaneOverlayContext';
import { PaneWidthContext } from '@client/base/window/PaneWidthContext';
import { type PropsWithChildren, type ReactElement, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PaneThemeProvider } from './PaneThemeProvider';
import { type SplitPane, SplitPaneContext } from './useSplitPane';

interface PaneProps {
  /** Without a pane the page has the full width. */
  split: SplitPane;
  hidden?: boolean;
}

/** Renders a page in its pane, with the pane's width, metrics and pop-ups. */
export function Pane({ split, hidden, children }: PropsWithChildren<PaneProps>) {
  const isAlone = split.pane === null;
  const view = useRef<View>(null);
  const [popup, setPopup] = useState<ReactElement>();

  // The ref and the state setter keep their identity, so one overlay object serves for the pane's
  // whole life and its consumers don't render again because of it.
  const overlay = useMemo<PaneOverlay>(
    () => ({
      getOrigin: () =>
        new Promise((resolve, reject) => {
          // There is no return after the rejection: the optional call below then does nothing, and
          // a promise settles only once.
          if (!view.current) reject(new Error('the pane is not mounted'));
          view.current?.measureInWindow((pageX, pageY) =>
            Number.isFinite(pageY) ? resolve({ pageX, pageY }) : reject(new Error('the pane has no place')),
          );
        }),
      show: setPopup,
      hide: () => setPopup(undefined),
    }),
    [],
  );

  // Listens only while a pop-up is shown, so that the back key closes it and the page beneath
  // stays. Returning true marks the key as handled.
  useEffect(() => {
    if (!popup) return;
    return onBackKey(() => {
      overlay.hide();
      return true;
    });
  }, [popup, overlay]);

  // `collapsable={false}` keeps the native view on Android, which `measureInWindow` needs. A
  // hidden pane stays mounted with `display: 'none'`, so its children keep their state.
  return (
    <SplitPaneContext value={split}>
      <PaneWidthContext value={isAlone ? null : split.paneWidth}>
        <PaneOverlayContext value={isAlone ? null : overlay}>
          <PaneThemeProvider>
            <View
              ref={view}
              collapsable={false}
              style={[
                isAlone ? styles.whole : [styles.pane, { width: split.paneWidth }],
                hidden && styles.hidden,
              ]}
            >
              {children}
              {popup && <View style={styles.popup}>{popup}</View>}
            </View>
          </PaneThemeProvider>
        </PaneOverlayContext>
      </PaneWidthContext>
    </SplitPaneContext>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  pane: { overflow: 'hidden' },
  hidden: { display: 'none' },
  popup: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
});
