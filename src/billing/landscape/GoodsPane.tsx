/*
 * Shows the goods list beside the bill, in a split pane of its own. `GoodsPane` decides on width,
 * visibility and the number keys, and `GoodsList` renders the page that the context provides, with
 * the picker's current parameters.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { useKeyboardState } from '@client/vek-component/number-keys/KeyboardState';
import { observer } from 'mobx-react-lite';
import { useContext, useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { Pane } from '@/components/split-view/Pane';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatsParams } from '../goods/pickingParams';
import { EmbeddedGoodsListContext } from './EmbeddedGoodsListContext';
import { getStyles } from './landscapeBillFormStyles';

const LEAST_WIDTH = 375;
const SHARE_OF_WINDOW = 0.3;

interface GoodsListProps {
  getPickerParams(): SelectMatsParams;
}

/** The right pane. Once shown it stays mounted, so that turning the pad keeps a search or unconfirmed quantities. */
export function GoodsPane({ isShown, getPickerParams }: GoodsListProps & { isShown: boolean }) {
  const styles = useStyles(getStyles);
  // A window 1400 wide gives 420; one 1000 wide would give 300, so the minimum of 375 applies.
  const paneWidth = Math.max(LEAST_WIDTH, Math.round(SHARE_OF_WINDOW * useWindowDimensions().width));
  const outside = useSplitPane();
  const split = useMemo(
    () => ({ ...outside, pane: 'right' as const, paneWidth, collapsed: true }),
    [outside, paneWidth],
  );
  const [wasShown, setWasShown] = useState(isShown);
  // Setting state while rendering makes React render again at once, before the children. The check
  // on `wasShown` ends this after one round.
  if (isShown && !wasShown) setWasShown(true);
  const numberKeys = useKeyboardState();
  // Number keys would stay open over the bill, and type into a hidden quantity.
  useEffect(() => {
    // A pane that was never shown leaves the keys alone, as they may belong to the bill.
    if (wasShown && !isShown) numberKeys.close();
  }, [wasShown, isShown, numberKeys]);
  // Has to stay below the hooks, which must run in the same order at each render.
  if (!wasShown) return null;
  return (
    <View testID="bill_goods_pane" style={isShown ? styles.rightPane : styles.hidden}>
      <Pane split={split}>
        <GoodsList getPickerParams={getPickerParams} />
      </Pane>
    </View>
  );
}

/**
 * A separate observer, so that what `getPickerParams` reads is tracked here and a change renders
 * the list again without the pane around it.
 */
const GoodsList = observer(function GoodsList({ getPickerParams }: GoodsListProps) {
  const List = useContext(EmbeddedGoodsListContext);
  const navigation = useNavigation();
  // Without a provider `List` is null and the pane stays empty. `mode` comes last, so it overrides
  // one from the parameters.
  return (
    List && <List navigation={navigation} route={{ params: { ...getPickerParams(), mode: 'tablet' } }} />
  );
});
