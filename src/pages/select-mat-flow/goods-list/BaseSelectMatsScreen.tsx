/*
 * Lays out the goods list: header, controls, rows and foot bar in a column, with the colour and
 * size page drawn over them while the flow has an embedded entry. The store comes from the caller,
 * and useSelectMatsFlow joins it with the route's parameters and a navigation into the flow that
 * all parts share. Quick billing swaps the list of styles for a grid in which quantities are
 * entered directly.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import type { Navigation } from '@/core/navigation/Navigation';
import { useOptionalNavigation } from '@/core/navigation/useNavigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatsStore } from '../list/SelectMatsStore';
import { SelectFreeColorSize } from '../quick-billing/SelectFreeColorSize';
import { EmbeddedEntry } from './EmbeddedEntry';
import { GoodsListControls } from './GoodsListControls';
import { GoodsListFootBar } from './GoodsListFootBar';
import { GoodsListHeader } from './GoodsListHeader';
import { GoodsRows } from './GoodsRows';
import type { SelectMatsFlow } from './SelectMatsFlow';
import { useSelectMatsFlow } from './useSelectMatsFlow';

export interface SelectMatsProps {
  /** By default that of the enclosing screen. */
  navigation?: Navigation;
  route: { params?: SelectMatsParams };
}

/**
 * One shared object, so that a route without params passes the same reference on each render.
 */
const NO_PARAMS: SelectMatsParams = {};

/** The goods list on a given store. */
export const BaseSelectMatsScreen = observer(function BaseSelectMatsScreen({
  navigation,
  route,
  store,
}: SelectMatsProps & { store: SelectMatsStore }) {
  const styles = useStyles(getStyles);
  const enclosing = useOptionalNavigation();
  const { flow, isSetUp } = useSelectMatsFlow(store, route.params ?? NO_PARAMS, navigation ?? enclosing);
  if (!isSetUp) return null;
  // The list stays mounted under the entry and is merely hidden from screen readers. The entry's
  // key joins three ids, for example "5,2," for customer 5, price type 2 and no invid, so another
  // customer mounts a new page, while a changed maindiscount reaches the open one as a parameter.
  const entry = flow.embeddedEntry;
  return (
    <View style={styles.page}>
      <View style={styles.fill} aria-hidden={entry !== undefined}>
        <GoodsListHeader flow={flow} />
        <GoodsListControls flow={flow} />
        <View style={styles.fill}>
          <Rows flow={flow} />
        </View>
        <GoodsListFootBar flow={flow} />
      </View>
      {flow.takesCodes && <ScannerCodes flow={flow} />}
      {entry && (
        <EmbeddedEntry
          key={[entry.dwid, entry.priceTypeSid, entry.invid].join()}
          params={entry}
          onClose={flow.closeEmbeddedEntry}
          onBack={flow.leaveEmbeddedEntry}
        />
      )}
    </View>
  );
});

/**
 * A component of its own because a hook can't be called conditionally: mounting it starts the
 * listening, and unmounting it ends that.
 */
function ScannerCodes({ flow }: { flow: SelectMatsFlow }) {
  useScannerCodes(flow.takeCode);
  return null;
}

const Rows = observer(function Rows({ flow }: { flow: SelectMatsFlow }) {
  const { store } = flow;
  // In quick billing flow.refresh emits an event and loads nothing itself, which is why the grid
  // below gets store.load as getData.
  if (!flow.isQuick) return <GoodsRows flow={flow} />;
  return (
    <SelectFreeColorSize
      data={store.items}
      look={store.cellLook}
      noBeNegative={flow.params.noBeNegative}
      takesZero={store.takesZero}
      getData={(refresh) => store.load(refresh)}
      onNumChange={(entry, change) => flow.onNumChange(entry, change)}
      onMutiClick={(entry, options) => flow.openEntry(entry, options)}
    />
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    fill: { flex: 1 },
  });
