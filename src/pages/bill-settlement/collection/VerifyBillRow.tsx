/*
 * Draws one selectable earlier bill with its number, date, goods and open amount. The row keeps no
 * state: the parent decides whether it is checked, handles the press and formats the amounts
 * through shownAmount. Signs are taken off before display, and the sign of the balance is told by
 * the label and the colour instead.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import type { VerifiableBill } from '@client/contract/billPayments';
import { ServerBillType } from '@client/contract/bills';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * Partial, so that a lookup may yield undefined and the row has to supply an icon for other types.
 */
const icons: Partial<Record<string, GlyphName>> = {
  [ServerBillType.sale]: 'bill',
  [ServerBillType.saleOrder]: 'goods',
};

/**
 * The caller supplies what the bill alone can't tell: whether it is checked, whose it is in
 * relation to the payer, and which of the two wordings applies.
 */
interface VerifyBillRowProps {
  bill: VerifiableBill;
  checked: boolean;
  /** Names the bill's customer, as it isn't the one who pays. */
  isOfOtherCustomer: boolean;
  /** Says that the goods were delivered, in place of the bill's kind, and leaves out a quantity of 0. */
  isByDate: boolean;
  /** An amount as the user may see it. */
  shownAmount(amount: number): string;
  onPress(): void;
}

/** An earlier bill, and what is open on it. */
export function VerifyBillRow({
  bill,
  checked,
  isOfOtherCustomer,
  isByDate,
  shownAmount,
  onPress,
}: VerifyBillRowProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const balance = numberOf(bill.balance);
  const num = numberOf(bill.totalnum);
  // Only a balance below 0 is a debt: -12.5 is labelled as a debt of 12.5, while 0 is labelled as
  // a balance.
  const isDebt = balance < 0;
  // Quantity and money both lose their sign, so a bill with -3 units for -45 reads as 3 units /
  // 45, with the money in the form that shownAmount gives it.
  const goods = `${Math.abs(num)} ${t('numUnit')} / ${shownAmount(Math.abs(numberOf(bill.totalmoney)))}`;
  // By date, the number is tested, and for 0 the result is false, which React draws as nothing.
  // Otherwise the raw totalnum is tested, and filter drops whichever part is missing, so that no
  // separator is left over: a bill without typename shows the goods alone.
  const facts = isByDate
    ? num !== 0 && `${t('sendGoods')} ${goods}`
    : [bill.typename, bill.totalnum && goods].filter(Boolean).join('  ');
  // orderType is used only if type is null or undefined. A kind that icons doesn't list, such as
  // the empty text used when both are absent, gets the money icon.
  const type = bill.type ?? bill.orderType ?? '';

  // The whole row acts as the checkbox, so its state is given to assistive technology here as well
  // as drawn by CheckBox.
  return (
    <Pressable role="checkbox" aria-checked={checked} style={styles.row} onPress={onPress}>
      <CheckBox checked={checked} />
      <IconFont name={icons[type] ?? 'money'} size={20} color={colors.secondaryInfoColor} />
      <View style={styles.facts}>
        {isOfOtherCustomer && Boolean(bill.dwname) && (
          <EText numberOfLines={1} style={styles.customer}>
            {bill.dwname}
          </EText>
        )}
        <View style={styles.line}>
          <EText numberOfLines={1} style={styles.name}>
            {`#${bill.billno}`}
            {bill.seller && <EText style={styles.seller}>{`  |  ${bill.seller}`}</EText>}
          </EText>
          <EText style={styles.fact}>{bill.optime?.slice(0, 10)}</EText>
        </View>
        <View style={styles.line}>
          <EText style={[styles.fact, styles.grow]}>{facts}</EText>
          <EText style={[styles.open, isDebt && styles.debt]}>
            {punctuate`${t(isDebt ? 'debt' : 'balance')}：${shownAmount(Math.abs(balance))}`}
          </EText>
        </View>
      </View>
    </Pressable>
  );
}

/**
 * In a line, the bill number starts from a basis of 0 and grows, but keeps its scaled minimum
 * width. If the date no longer fits beside that, it wraps below and flex-end sets it to the right.
 * Tabular digits have equal widths, so the amounts of several rows line up.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    facts: { flex: 1, gap: 4 },
    line: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'flex-end',
      columnGap: 8,
    },
    customer: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    name: {
      flexGrow: 1,
      flexBasis: 0,
      // Room for the bill number.
      minWidth: fontFunScaling(130),
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    seller: { fontSize: fonts.sizeAssist, fontWeight: '400', color: colors.secondaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    grow: { flex: 1 },
    open: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.blueColor,
    },
    debt: { color: colors.navKeyInfoColor },
  });
