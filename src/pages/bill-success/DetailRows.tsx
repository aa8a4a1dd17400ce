/*
 * Draws the rows of a saved bill in blocks, from the config in the store. Most of a row is plain
 * text, but some rows get more: a date is formatted, the customer row can offer another order, and
 * the payment row shows whether a payment by code was made. The unpaid state is a button whose
 * press goes to the parent, and the row changes once the store's payment flag does.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { isIdSet } from '@client/base/util/isIdSet';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { SuccessRow } from '@/billing/save/BillSuccessConfig';
import { OrderAgain } from '@/billing/widgets/OrderAgain';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillSuccessStore } from './BillSuccessStore';

interface DetailRowsProps {
  store: BillSuccessStore;
  onCollectPayment(): void;
}

/** The facts of the saved bill, one block per section. */
export const DetailRows = observer(function DetailRows({ store, onCollectPayment }: DetailRowsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const { items, sections = [], dwid, isAggregatePay } = store.config;

  // Built once and placed by `renderRow` in the payment row. After payment it is plain text, so
  // the payment can't be started again from here.
  const payState = store.aggregatePayBillStatus ? (
    <EText style={styles.paid}>{`(${t('billPaid')})`}</EText>
  ) : (
    <Pressable role="button" hitSlop={12} onPress={onCollectPayment}>
      <EText style={styles.link}>{`(${t('collectPayment')})`}</EText>
    </Pressable>
  );

  // Date and payment rows are recognised by their translated title, so whoever builds the config
  // must use the same texts `businessDate` and `payType`; under another title the date stays
  // unformatted and the payment state is missing. The customer row is found by its `key` instead.
  // Titles also serve as React keys and must differ within a section.
  const renderRow = ({ title, value = '', subValue, key, numberOfLine }: SuccessRow, index: number) => (
    <View key={title} style={[styles.row, index > 0 && styles.divided]}>
      <EText style={styles.title}>{title}</EText>
      <View style={styles.values}>
        <EText numberOfLines={numberOfLine} style={styles.value}>
          {title === t('businessDate') ? dateUtil.formatDateCommon(value) : value}
        </EText>
        {subValue ? <EText style={styles.subValue}>{subValue}</EText> : null}
      </View>
      {key === 'customer' && isIdSet(dwid) && <OrderAgain dwid={dwid} navigation={navigation} />}
      {title === t('payType') && isAggregatePay && payState}
    </View>
  );

  // `items` wins over `sections` and becomes a single block. Even an empty `items` array does so,
  // giving one block without rows, whereas a config with neither draws nothing. Blocks are keyed
  // by their first title, so sections should start with different ones.
  return (items ? [{ items }] : sections).map((section) => (
    <View key={section.items[0]?.title} style={styles.section}>
      {section.items.map(renderRow)}
    </View>
  ));
});

/**
 * The title may take up to 38% of the width and the value fills the rest, aligned to the right.
 * The dividing line is a top border that the first row of a block doesn't get.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    section: { paddingHorizontal: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    row: { minHeight: 44, paddingVertical: 6, flexDirection: 'row', alignItems: 'center', gap: 8 },
    divided: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.divideLineColor },
    title: { maxWidth: '38%', fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    values: { flex: 1 },
    value: { textAlign: 'right', fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    subValue: { textAlign: 'right', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    paid: { fontSize: fonts.sizeBase, color: colors.greenColor },
    link: { fontSize: fonts.sizeBase, textDecorationLine: 'underline', color: colors.navKeyInfoColor },
  });
