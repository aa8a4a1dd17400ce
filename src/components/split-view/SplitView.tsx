import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { observer } from 'mobx-react-lite';
import { type PropsWithChildren, useContext, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { DetailNavigator } from './DetailNavigator';
import { DetailStackContext } from './DetailStackContext';
import { Pane } from './Pane';
import { SplitEmptyView } from './SplitEmptyView';
import { EMPTY_PAGE, SplitSelectionStore } from './SplitSelectionStore';
import { calcSplitPaneWidths } from './splitLayout';
import { getSplitStyles } from './splitStyles';
import type { SplitPane } from './useSplitPane';

/** A detail narrower than a small phone opens as a separate page instead. */
const LEAST_DETAIL_WIDTH = 320;

const emptyPage = { name: EMPTY_PAGE, getComponent: () => SplitEmptyView };

/** A list with the detail of its selected row beside it. While collapsed, the list has the full width. */
export const SplitView = observer(function SplitView({
  collapsed,
  children,
}: PropsWithChildren<{ collapsed: boolean }>) {
  const { width } = useWindowDimensions();
  const styles = getSplitStyles(useTheme());
  const hasDetails = useContext(DetailStackContext) !== null;
  const [store] = useState(() => new SplitSelectionStore());

  const widths = calcSplitPaneWidths(width);
  const isAlone = collapsed || !hasDetails || widths.right < LEAST_DETAIL_WIDTH;
  // An open detail stays mounted after a rotation that leaves no space for it.
  const wasBeside = useRef(false);
  wasBeside.current ||= !isAlone;

  const { selectedKey } = store;
  const panes = useMemo(() => {
    const shared = { collapsed: isAlone, selection: store, openDetail: store.openDetail };
    const left: SplitPane = isAlone
      ? { ...shared, pane: null, paneWidth: width }
      : { ...shared, pane: 'left', paneWidth: widths.left, selectedKey };
    const right: SplitPane = { ...shared, pane: 'right', paneWidth: widths.right, selectedKey };
    return { left, right };
  }, [store, selectedKey, isAlone, width, widths.left, widths.right]);

  return (
    <View style={styles.splitRow}>
      <Pane split={panes.left}>{children}</Pane>
      {!isAlone && <View style={styles.splitDivider} />}
      {wasBeside.current && (
        <Pane split={panes.right} hidden={isAlone}>
          <DetailNavigator
            navigator={store.navigator}
            emptyPage={emptyPage}
            visible={!isAlone}
            onStateChange={(state) => store.setBottomPage(state?.routes[0]?.key)}
          />
        </Pane>
      )}
    </View>
  );
});
