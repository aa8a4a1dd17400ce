/*
 * Lets the user divide what is received of one SKU over its order lines, in a sheet that slides
 * in. The sheet works on its own copy of the quantities: steps and typed numbers change only that
 * copy, and confirming hands the whole list to the caller. Closing it otherwise drops the changes.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import type { SkuToReceive, StyleToReceive } from '@client/contract/mergedReceipts';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { SkuListItem } from '@client/vek-component/line-choice/SkuListItem';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface StockInDetailProps {
  style: StyleToReceive;
  /** The SKU whose order lines are shown. */
  data: SkuToReceive;
  /** What is received of each line. */
  nums: readonly number[];
  /**
   * Gets one number for each entry of data.details, in that order and with the zeros, because the
   * store matches them to the order lines by index.
   */
  onChangeDetails(nums: readonly number[]): void;
}

/** The order lines of one SKU, each with the quantity that is received of it. */
function StockInDetailModal({ style, data, onChangeDetails, ...start }: StockInDetailProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The passed quantities are only the start value; later changes of the prop do not reach an open
  // sheet.
  const [nums, setNums] = useState(start.nums);
  const close = () => void slideModal.hide();
  // Ignores a negative number, and NaN too, as NaN >= 0 is false. With [2, 5], setNum(1, 4) gives
  // [2, 4], while a step of -1 on a 0 changes nothing. There is no upper limit here, so more than
  // what is still to come can be entered.
  const setNum = (index: number, num: number) =>
    num >= 0 && setNums(nums.map((old, at) => (at === index ? num : old)));

  function confirm() {
    close();
    onChangeDetails(nums);
  }

  return (
    <TallSheet
      title={joinTexts([style.styleName, data.colorName, data.sizeName]) + t('ordersSuffix')}
      onClose={close}
    >
      <View style={styles.head}>
        <View style={styles.style}>
          <StyleHead
            picture={{ docIDs: style.fileid, isFetch: true }}
            code={style.styleCode}
            name={style.styleName}
            facts={[joinTexts([data.colorName, data.sizeName], ' / ')]}
          />
        </View>
        <EText style={styles.owed}>{data.restNum}</EText>
      </View>
      <SkuListItem isHeader canEdit textAttr={{ colorName: t('billNo'), num: t('num') }} />
      <RefreshListView
        hasNumberInputs
        data={data.details}
        extraData={nums}
        keyExtractor={({ detId }) => String(detId)}
        renderItem={({ item, index }) => (
          <SkuListItem
            canEdit
            rowKey={`order_${item.detId}`}
            textAttr={{
              colorName: item.billno && `#${item.billno}`,
              sizeName: item.prodate,
              num: item.restNum,
            }}
            valueChangeOptions={{
              value: nums[index],
              // A step is a difference and is added to the quantity; typed text below replaces it.
              onChange: (step) => setNum(index, decimalMath.plus(nums[index]!, step)),
              // Text that is not a number leaves the last quantity in place; a number is first
              // rounded to the digits that getNumRound() gives.
              onValueTyped: (text) =>
                numberUtil.isNumber(text) && setNum(index, numberUtil.toFixed(text, getNumRound())),
            }}
          />
        )}
      />
      <Button kind="main" text={t('confirm').trim()} style={styles.confirm} onPress={confirm} />
    </TallSheet>
  );
}

/** Only its close button and a confirmation close the sheet, so that a stray tap loses nothing. */
export const showStockInDetail = (props: StockInDetailProps) =>
  slideModal.show(<StockInDetailModal {...props} />, { maskClosable: false });

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: space.hSpacingSm },
    style: { flex: 1 },
    owed: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.dangerColor },
    confirm: { margin: space.hSpacingSm },
  });
