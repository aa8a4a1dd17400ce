import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { observer } from 'mobx-react-lite';
import { type PropsWithChildren, useContext, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { DetailPane } from './DetailPane';
import { DetailStackContext } from './DetailStackContext';
import { Pane } from './Pane';
import { SplitSelectionStore } from './SplitSelectionStore';
import { calcSplitPaneWidths } from './splitLayout';
import { getSplitStyles } from './splitStyles';
import type { SplitPane } from './useSplitPane';

/** A detail with less room than a narrow phone is better opened as a page of its own. */
const LEAST_DETAIL_WIDTH = 320;

/** A list with the detail of its chosen row beside it. While collapsed, the list has the whole width. */
export const SplitView = observer(function SplitView({
  collapsed,
  children,
}: PropsWithChildren<{ collapsed: boolean }>) {
  const { width } = useWindowDimensions();
  const styles = getSplitStyles(useTheme());
  const DetailStack = useContext(DetailStackContext);
  const [store] = useState(() => new SplitSelectionStore());

  const widths = calcSplitPaneWidths(width);
  const isAlone = collapsed || !DetailStack || widths.right < LEAST_DETAIL_WIDTH;
  // A detail that was opened once outlives a rotation that leaves it no room.
  const hasDetail = useRef(false);
  hasDetail.current ||= !isAlone;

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
      {DetailStack && hasDetail.current && (
        <Pane split={panes.right} hidden={isAlone}>
          <DetailPane store={store} Stack={DetailStack} visible={!isAlone} />
        </Pane>
      )}
    </View>
  );
});
