/*
 * Draws one owed style as a folding card, whose open state, lines and bills are kept in the
 * `OwedStyle` passed in. A press on the head calls `onToggleClick`, and the card draws again as
 * observable fields change. In the open card the colour and size rows come from `detailRows`, the
 * pages loaded so far, but their quantities come from `owedOf`, which adds up the lines of the
 * bills. Loading more can therefore add rows, while a row already shown keeps its quantity. A
 * press on a bill opens a page that depends on the user's right to edit and on the mode.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { Button } from '@/components/button/Button';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { StyleLabel } from '../provider-info/StyleLabel';
import type { OwedStyle } from './OwedStyle';
import { type BillGroup, classification, groupsBy } from './oweDetailPaging';
import { useSplitMasterNavigate } from './useSplitMasterNavigate';

/** One owed style. It unfolds to its quantities by colour and size, and the bills that owe them. */
export const OweGoodsItem = observer(function OweGoodsItem({ item }: { item: OwedStyle }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const bizParamsStore = useGlobalData(BizParamsStore);
  // On the first opening `expanded` turns true only after both requests have succeeded, so until
  // then the spinner stands in for the arrow. A further page also sets `loading`, but the arrow
  // stays as long as the card is open.
  const { data, expanded } = item;
  // `restDays` is used only if `owingDays` is undefined, as a default does not replace null. The
  // number check below then leaves out the line of days for a value that is not a number.
  const { owingDays: days = data.restDays } = data;
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        aria-expanded={expanded}
        style={styles.head}
        onPress={() => item.onToggleClick()}
      >
        <View style={styles.grow}>
          <StyleLabel code={data.styleCode} name={data.styleName} fileid={data.styleFileId} />
        </View>
        <View style={styles.figures}>
          <EText style={styles.owed}>{data.restNum}</EText>
          {numberUtil.isNumber(days) && (
            <EText style={styles.note}>{t('_customerInfo.owedDays', { days })}</EText>
          )}
        </View>
        {item.loading && !expanded ? (
          <ActivityIndicator size={18} color={colors.blueColor} />
        ) : (
          <IconFont name={expanded ? 'unfold' : 'open'} size={18} color={colors.blueColor} />
        )}
      </Pressable>
      {expanded && (
        <>
          <ColorSizeTable
            dataList={colorGroupsOf(item)}
            tabData={[
              { key: 'propdresColorName', title: bizParamsStore.getColorName() },
              { key: 'size', title: bizParamsStore.getSizeName() },
              { key: 'restNum', title: t('oweNum') },
            ]}
            keyFields="restNum"
            containerStyle={styles.table}
          />
          {item.hasMore && (
            <Button kind="word" text={t('_customerInfo.loadMore')} onPress={() => item.loadMoreDetail()} />
          )}
          <View style={styles.bills}>
            <EText style={styles.note}>{t('_customerInfo.owingBills')}</EText>
            {item.bills.map((bill) => (
              <OwingBill key={bill.billNo} {...bill} />
            ))}
          </View>
        </>
      )}
    </View>
  );
});

/** A size that several bills owe is one row, with the quantity of all bills. */
const colorGroupsOf = (item: OwedStyle) =>
  classification(item.detailRows).map(({ color, children }) => ({
    colorid: children[0].colorId,
    propdresColorName: color,
    children: groupsBy(children, 'size').map(([{ size }]) => ({ size, restNum: item.owedOf(color, size) })),
  }));

/**
 * The card spreads a `BillGroup` into the props, so `children` is the array of the bill's lines
 * and not React elements. Elements nested inside `OwingBill` would replace that array and break
 * the `map` below.
 */
function OwingBill({ billId: id, billNo, proDate, children }: BillGroup) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const userStore = useGlobalData(UserStore);
  const bizParamsStore = useGlobalData(BizParamsStore);
  const navigate = useSplitMasterNavigate();
  const { isSeparateMode } = bizParamsStore;
  // Names what `totalNum` counts in the lines below: goods sold in separate mode, goods ordered
  // otherwise. It has to follow the same switch as `open`, so that the label fits the kind of bill
  // that a press leads to.
  const totalLabel = isSeparateMode ? t('_list._tag.sale').trim() : t('goodsOrder');

  // The right to edit is checked first. Without it the user gets the detail page, which needs a
  // `billType` for a sale order but is given the `id` alone in separate mode. With it the bill
  // opens in its form, the sale form in separate mode and the order form otherwise. The two cases
  // also navigate differently: the detail page through the hook's function, the forms through
  // `master_navigate`.
  function open() {
    if (!userStore.isCanEditBill)
      navigate('NewBillDetail', isSeparateMode ? { id } : { id, billType: BillType.SaleOrder });
    else if (isSeparateMode) master_navigate('SaleBillForm', { id });
    else master_navigate('SaleOrderBillForm', { id });
  }

  // The date loses its century and its time: a `proDate` that starts with '2024-03-05' is shown as
  // '24-03-05', and a bill without one shows no date. Missing quantities are shown as 0.
  return (
    <Pressable role="button" style={styles.bill} onPress={open}>
      <View style={styles.line}>
        <EText style={styles.billNo}>{`#${billNo}`}</EText>
        <EText style={styles.note}>{proDate?.slice(2, 10)}</EText>
      </View>
      {children.map(({ detId, color, size, totalNum, restNum }) => (
        <View key={detId} style={styles.line}>
          <EText style={[styles.note, styles.grow]}>{joinTexts([color, size], ',')}</EText>
          <EText style={[styles.note, styles.count]}>{`${totalLabel} ${totalNum || 0}`}</EText>
          <EText
            style={[styles.note, styles.count, styles.accent]}
          >{`${t('_list._tag.owe')} ${restNum || 0}`}</EText>
        </View>
      ))}
    </Pressable>
  );
}

/**
 * The least width, the right alignment and the digits of equal width in `count` keep the two
 * quantity columns in line from one row to the next, while `grow` gives the remaining width to the
 * colour and size.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { backgroundColor: colors.primaryBackgroundColor },
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    grow: { flex: 1 },
    figures: { alignItems: 'flex-end' },
    owed: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.navKeyInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    table: { marginHorizontal: space.hSpacingSm },
    bills: { gap: 8, padding: space.hSpacingSm },
    bill: {
      gap: 4,
      padding: 10,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    billNo: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    count: { minWidth: 64, textAlign: 'right', fontVariant: ['tabular-nums'] },
    accent: { color: colors.navKeyInfoColor },
  });
