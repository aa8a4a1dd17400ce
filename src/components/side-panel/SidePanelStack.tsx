import { onBackKey } from '@client/base/dialogs/backKey';
import { layers } from '@client/base/dialogs/layers';
import { topLayerId, useLayerGuard } from '@client/base/dialogs/useLayerGuard';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import {
  BaseNavigationContainer,
  type NavigationAction,
  NavigationIndependentTree,
  useNavigationContainerRef,
  useTheme as useNavigationTheme,
} from '@react-navigation/native';
import { useContext, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pane } from '@/components/split-view/Pane';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { master_dispatch } from '@/core/navigation/masterDetailNav';
import { InSidePanelContext } from './InSidePanelContext';
import { PanelPages, PanelPagesContext } from './PanelPages';
import { SidePanelPagesContext, type SidePanelStackProps } from './SidePanelPagesContext';

const SIDE_PANEL_WIDTH = 375;

const BACK_ACTIONS = ['GO_BACK', 'POP', 'POP_TO_TOP'];

interface Props extends SidePanelStackProps {
  /** Default: a phone's width. A narrower window limits it. */
  width?: number;
  onClose(): void;
}

/** A column with a navigation stack of its own. Open it with `showSidePanel`. */
export function SidePanelStack({ pages, width = SIDE_PANEL_WIDTH, onClose }: Props) {
  const Pages = useContext(SidePanelPagesContext);
  const navigator = useNavigationContainerRef();
  const theme = useNavigationTheme();
  const outside = useSplitPane();
  const paneWidth = Math.min(width, useWindowDimensions().width);
  const split = useMemo(
    () => ({ ...outside, pane: 'right' as const, paneWidth, collapsed: true }),
    [outside, paneWidth],
  );
  const [openPages] = useState(() => new PanelPages());
  const ownLayerId = useLayerGuard((close) => openPages.leave(close));
  const isOnTop = useSyncExternalStore(layers.subscribe, topLayerId) === ownLayerId;

  // Subscribed again after each dialog above the panel, so that it is asked before the layer stack closes the panel.
  useEffect(() => {
    if (!isOnTop) return;
    return onBackKey(() => {
      if (!navigator.isReady() || !navigator.canGoBack()) return false;
      navigator.goBack();
      return true;
    });
  }, [isOnTop, navigator]);

  /** Going back from the first page closes the panel. So does a route outside the main stack, which it would cover. */
  function leave({ type, payload }: NavigationAction) {
    onClose();
    if (!BACK_ACTIONS.includes(type)) master_dispatch({ type, payload });
  }

  return (
    <View style={styles.panel} testID="side-panel">
      <Pane split={split}>
        <NavigationIndependentTree>
          <BaseNavigationContainer ref={navigator} theme={theme} onUnhandledAction={leave}>
            <InSidePanelContext value>
              <PanelPagesContext value={openPages}>{Pages && <Pages pages={pages} />}</PanelPagesContext>
            </InSidePanelContext>
          </BaseNavigationContainer>
        </NavigationIndependentTree>
      </Pane>
    </View>
  );
}

const styles = StyleSheet.create({ panel: { flex: 1, flexDirection: 'row' } });
