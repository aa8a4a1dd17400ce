/*
 * Shows a sheet with one row per SKU, lets the user set quantities for single rows or all at once,
 * and hands the chosen rows to the caller. The rows are copied into state when the sheet opens,
 * and changes replace that copy without touching the caller's goods. Confirming runs the return
 * check, drops rows that are not selected or have no quantity, and asks about merging if the bill
 * already has such a line. The sheet closes before the caller gets the result.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { batchCreatInputInfo } from '@client/vek-component/number-input/batchCreatInputInfo';
import { NumberInput } from '@client/vek-component/number-input/NumberInput';
import { NumberInputProvider } from '@client/vek-component/number-input/NumberInputProvider';
import { type NumberChange, quantityAfterChange } from '@client/vek-component/number-input/numberChange';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import {
  checkReturnGoods,
  checkSaleReturnExpire,
  type OrderedBill,
  type OrderRecord,
  repeatsBillLine,
} from './quickOrderChecks';

/**
 * A record in goods may bring a starting quantity, and starts at 0 if it has none. Its other
 * fields are required, including the selection mark, which the sheet reads but never changes.
 */
interface QuicklyOrderProps {
  store: OrderedBill;
  goods: readonly (Omit<OrderRecord, '__number'> & Partial<OrderRecord>)[];
  /** `merge`: the quantities are added to the bill's lines of the same SKUs. Called at most once. */
  onConfirm(records: OrderRecord[], merge: boolean): void;
}

/** Shows the sheet in which the styles of a picture search get their quantities. */
export function showQuicklyOrder(props: QuicklyOrderProps): void {
  // The callback refers to the sheet that is still being created, which works because it runs only
  // after show() has returned. Tapping the mask or swiping does not dismiss the sheet.
  const sheet = slideModal.show(<QuicklyOrder {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
    isSwipeable: false,
  });
}

function QuicklyOrder({ store, goods, onConfirm, onClose }: QuicklyOrderProps & { onClose(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  // Read on the first render only, so later changes to the goods prop do not reset what the user
  // has entered.
  const [records, setRecords] = useState<OrderRecord[]>(() =>
    goods.map((record) => ({ __number: 0, ...record })),
  );
  // Kept for the life of the sheet. Entries are matched to rows by index, so records must keep the
  // order and length of goods.
  const [inputs] = useState(() => batchCreatInputInfo(goods));
  const [isConfirming, setConfirming] = useState(false);
  // A ref, because a confirmation that is waiting still holds the values of an older render and
  // would not see new state.
  const isOpen = useRef(true);
  useEffect(() => {
    // Set again on mount, since React's strict mode runs the cleanup once and then the effect
    // again on the same ref.
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  // The mark is cleared before the callback, so a waiting check finds the sheet closed even if it
  // has not unmounted yet.
  function close() {
    isOpen.current = false;
    onClose();
  }

  /** Without an index the change applies to every row. */
  function changeQuantity(change: NumberChange, index?: number) {
    // A running confirmation works with the records of the render in which it was started. A
    // change made now would show on the sheet but be missing from the order.
    if (isConfirming) return;
    // Without an index, each position is compared with itself and every row matches. Index 0 still
    // means the first row only, as ?? replaces just null and undefined.
    const changed = records.map((record, at) =>
      (index ?? at) === at ? { ...record, __number: quantityAfterChange(record.__number, change) } : record,
    );
    setRecords(changed);
    // Gets the new list, as the records variable keeps its old value until the next render. The
    // result is not used, so the change stands whatever the check finds.
    checkReturnGoods(store, changed);
  }

  // The return check sees all rows, before any are filtered out. The sheet can be closed while it
  // runs, hence the second condition. Negative quantities are kept: of selected rows with 2, 0 and
  // -1, the first and last go on. If no chosen row repeats a bill line, the question is skipped
  // and merge is false.
  async function handleClickConfirm() {
    if (!(await checkSaleReturnExpire(store, records)) || !isOpen.current) return;
    const chosen = records.filter(({ __selected, __number }) => __selected && __number !== 0);
    if (!chosen.length) return toast.show(t('enterQuantityAboveZero'));
    const buttons = { confirmTitle: t('merge'), cancleTitle: t('dontMergeQuickOrder') };
    const merge = repeatsBillLine(store, chosen) && (await askToConfirm(t('mergeGoodsOnBill'), buttons));
    close();
    onConfirm(chosen, merge);
  }

  // The input in the header passes no index, so its change applies to every row, each starting
  // from its own quantity. It stands outside the provider that links the inputs of the rows.
  return (
    <ModalWrap
      title={t('quickAdd')}
      showMenuSeparate={false}
      style={{ height: 0.65 * height }}
      onClose={close}
    >
      <View style={styles.fill}>
        <View style={[pageColumn, styles.row]}>
          <EText style={[styles.fill, styles.name]}>{t('goodsColumn')}</EText>
          <NumberInput
            showValue={t('quantity')}
            valueTextStyle={styles.fact}
            testID="order_all"
            onChange={changeQuantity}
          />
        </View>
        <NumberInputProvider info={inputs}>
          <ScrollView style={styles.fill} contentContainerStyle={pageColumn}>
            {records.map((record, index) => (
              <View key={record.id} style={styles.row}>
                <ImageView mode="modal" source={{ uri: record.imgUrl }} style={styles.picture} />
                <View style={styles.fill}>
                  <EText numberOfLines={1} style={styles.name}>
                    {record.name}
                  </EText>
                  <EText numberOfLines={1} style={styles.fact}>
                    {record.code}
                  </EText>
                  <EText style={styles.fact}>
                    {t('labelValue', { label: t('stock'), value: numberOf(record.invnum) })}
                  </EText>
                </View>
                <NumberInput
                  isFastToNext
                  value={record.__number}
                  inputInfo={inputs.infoArr[index]}
                  accessibilityLabel={`${record.code} ${t('num')}`}
                  testID={`order_row_${index}`}
                  onChange={(change) => changeQuantity(change, index)}
                />
              </View>
            ))}
          </ScrollView>
        </NumberInputProvider>
        <View style={[pageColumn, styles.foot]}>
          <EText style={styles.fact}>{t('quantityForEverySku')}</EText>
          <Button
            kind="main"
            text={t('confirmQuickOrder')}
            testID="order_confirm"
            onPress={() => {
              // Blocks changes until the confirmation settles. The finally also lifts the block
              // when the check refuses, nothing was chosen or a step throws, so the user can
              // correct the quantities and try again.
              setConfirming(true);
              return handleClickConfirm().finally(() => setConfirming(false));
            }}
          />
        </View>
      </View>
    </ModalWrap>
  );
}

/**
 * The header and the rows share the row style, and their flexible part takes the spare width,
 * which keeps the quantity inputs at the same edge. A picture with its margins makes a row at
 * least 72 + 8 + 8 = 88 high.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    picture: { width: 72, height: 72, marginVertical: 8, marginRight: 10, borderRadius: radius.radiusXs },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, fontWeight: '400', color: colors.secondaryInfoColor },
    foot: { gap: 8, paddingVertical: 8, paddingHorizontal: space.hSpacingSm },
  });
