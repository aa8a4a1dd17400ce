/*
 * Draws one return order as a card, with its number, customer, state, address and details. A tap
 * calls onClick, while a long press opens a bottom menu built from the two show flags, whose
 * choice runs the matching callback. The card changes nothing itself; what the actions do is up to
 * the list that passes them in.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import type { ReturnOrderRow } from '@client/contract/customerReturnOrders';
import { ReturnNoticeState } from '@client/contract/returnNotices';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { Tag } from '@client/vek-component/controls/Tag';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';

interface ReturnGoodsListCellProps {
  data: ReturnOrderRow;
  onClick(): void;
  /**
   * Reached through the long-press menu alone, as is onShare, so each needs its show flag to be
   * true.
   */
  onPrintBarcode(): void;
  onShare(): void;
  showShare: boolean;
  showPrint: boolean;
}

/** A return order in the list. A long press offers what can be done with it. */
export function ReturnGoodsListCell(props: ReturnGoodsListCellProps) {
  const { data, onClick, onPrintBarcode, onShare, showShare, showPrint } = props;
  const { t } = i18n;
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // One array holds both the titles and the callbacks of the menu, so the two can't get out of
  // step when an entry is left out.
  const actions = [
    ...(showShare ? [{ key: 'share', title: t('shareReceivedReturn'), run: onShare }] : []),
    ...(showPrint ? [{ key: 'printBarCode', title: t('printBarcodes'), run: onPrintBarcode }] : []),
  ];
  // The menu reports the index of the chosen title, which is also the index in actions. Without
  // sharing, printing moves to index 0 and is still found correctly. An index outside the array
  // does nothing.
  const showActions = () =>
    showBottomModalMenus({ options: actions.map(({ title }) => title) }, (index) => actions[index]?.run());

  // With no actions the long press gets no handler, so an empty menu can't open. Completed and
  // voided orders get a tag; an order in another state shows none. The remark row is left out when
  // empty, while the address prefix stays even without an address.
  return (
    <Pressable
      role="button"
      testID={`return_${data.id}`}
      style={styles.card}
      onPress={onClick}
      onLongPress={actions.length ? showActions : undefined}
    >
      <View style={styles.head}>
        <EText style={styles.billNo}>
          {`#${data.billno} `}
          <EText style={styles.customer}>{data.dwname}</EText>
        </EText>
        {data.flag === ReturnNoticeState.completed && (
          <Tag size="small" title={t('receivedIntoStock')} color={colors.greenColor} />
        )}
        {data.flag === ReturnNoticeState.voided && (
          <Tag size="small" title={t('voided')} color={colors.dangerColor} />
        )}
      </View>
      <EText style={styles.address}>{`${t('addressPrefix')}${data.receiverAddress ?? ''}`}</EText>
      <InfoRow
        infos={[
          { title: t('warehouse'), value: data.invname, width: 'full' },
          { title: t('shopField'), value: data.shopname, width: 'full' },
          ...(data.remark ? [{ title: t('note'), value: data.remark, width: 'full' as const }] : []),
          { title: t('operator'), value: data.opname, width: 'full' },
          { title: t('recordedAt'), value: data.optime, width: 'full' },
        ]}
      />
    </Pressable>
  );
}

/**
 * The theme is a parameter, so colours and sizes follow the one in use. The number and customer
 * may shrink, which leaves room for the tag beside a long name.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      paddingVertical: 10,
      paddingHorizontal: space.hSpacingSm,
      gap: 4,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    billNo: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    customer: { fontSize: fonts.sizeAssist, fontWeight: '400', color: colors.secondaryInfoColor },
    address: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
