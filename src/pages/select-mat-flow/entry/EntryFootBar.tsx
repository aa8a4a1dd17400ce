/*
 * Draws the foot of the entry page: the sum and the piece count, with the buttons that add the
 * goods or finish. The figures are read from `store` inside an observer, so they can follow the
 * quantities as they are entered. While the number keys are open, the same figures are drawn once
 * more in a strip directly above the keys. The buttons all go through `onConfimClick` and differ
 * only in the hand-over they pass.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useKeyboardBarHeight } from '@client/vek-component/number-keys/GlobalSingleKeyboard';
import { useKeyboardState } from '@client/vek-component/number-keys/KeyboardState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { isStockKind, isTransferKind } from '@/billing/goods/billKinds';
import { BillFormBottomBar } from '@/billing/widgets/BillFormBottomBar';
import { DATA_AUTH_MASK } from '@/components/color-size-table/dataAuthMask';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { Navigation } from '@/core/navigation/Navigation';
import { usePadLayout } from '@/hooks/usePadLayout';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatDetailStore } from '../detail/SelectMatDetailStore';
import { onConfimClick } from './confirmEntry';
import { handOversOf } from './handOver';

/** Of the bar that shows the sums above the number keys. */
export const SUMS_HEIGHT = 40;

interface EntryFootBarProps {
  store: SelectMatDetailStore;
  navigation: Navigation;
  fixedFontsSize: boolean;
}

export const EntryFootBar = observer(function EntryFootBar({
  store,
  navigation,
  fixedFontsSize,
}: EntryFootBarProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const keyboard = useKeyboardState();
  const keysHeight = useKeyboardBarHeight();
  const isPad = usePadLayout() || fixedFontsSize;
  const { isMatToModify, isFromHome, isFromBill, needSecond, hideAddBottomBtn } = store.routeParam;
  // Finishing is offered only while all four flags are off. A page opened from a bill has
  // `isFromBill` set, so this is false, and the second finish title is passed as an empty text
  // too.
  const mayFinish = !fixedFontsSize && !isFromHome && !isFromBill && !isMatToModify;
  // `useSplitPane` is a hook, so it has to run here on each render and not inside a press handler.
  const handOvers = handOversOf(store, navigation, useSplitPane().pane !== null);

  const { billType } = store.bill;
  // Stock kinds show no money, but a transfer does even if it counts as a stock kind: the first
  // test then gives false and the second true.
  const hasAmount = !isStockKind(billType) || isTransferKind(billType);
  // The mask replaces the sum in both places where it is drawn, because both read this one value.
  const amount = store.getPermission()
    ? store.bizParamsStore.moneyText(store.totalSumOfCheckedItems)
    : DATA_AUTH_MASK;

  // `trim` removes the space that `join` leaves at the end when `groupNumDesc` is empty.
  const total = {
    title: hasAmount ? amount : '',
    titleTextStyle: styles.sum,
    value: [t('hasSelect'), store.totalNumOfCheckedItems, store.showUnit, store.groupNumDesc]
      .join(' ')
      .trim(),
    valueTextStyle: styles.pieces,
  };

  // The fragment adds no view of its own, so the strip is positioned against the parent of this
  // component and `bottom` lifts it by the height of the keys.
  return (
    <>
      <BillFormBottomBar
        items={[[total]]}
        isPad={isPad}
        confirmTitle={t(isMatToModify ? 'modify' : 'addButton')}
        isShowAdd={!hideAddBottomBtn}
        isShowFinished={mayFinish}
        finishTitle={store.finishTitle}
        secondFinishTitle={mayFinish && needSecond ? store.secondfinishTitle : ''}
        onConfimClick={() => onConfimClick(store, handOvers.add)}
        onFinishConfimClick={() => onConfimClick(store, handOvers.finish)}
        onsecondFinishConfimClick={() => onConfimClick(store, handOvers.secondFinish)}
      />
      {keyboard.isOpen && (
        <View style={[styles.aboveKeys, { bottom: keysHeight }]}>
          {hasAmount && <EText style={styles.sum}>{amount}</EText>}
          <EText numberOfLines={1} style={[styles.pieces, styles.cut]}>
            {total.value}
          </EText>
        </View>
      )}
    </>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    sum: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryThemeColor, marginRight: 4 },
    pieces: { fontSize: fonts.sizeAssist, fontWeight: '400', color: colors.secondaryInfoColor },
    // A second line would cover the field.
    cut: { flexShrink: 1 },
    aboveKeys: {
      position: 'absolute',
      left: 0,
      right: 0,
      height: SUMS_HEIGHT,
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.borderColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
