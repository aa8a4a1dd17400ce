/*
 * Shows the foot of a bill: a block of sums for goods taken, goods returned, other charges and
 * rounding, and below it a block for the payment. Both depend on `store.tradeSide`, and the
 * payment block also needs `store.showsAmounts`, so a bill without a side gets neither. `BillFoot`
 * and `Payment` read the figures from the shared `BillDetailStore` while rendering and print them
 * as `SumRow` lines, with `moneyText` turning amounts into text. Nothing here changes the store;
 * presses go out through the optional callbacks.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { type Amount } from '@/billing/lines/billLine';
import { packsText } from '@/billing/lines/packsText';
import { Button } from '@/components/button/Button';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillDetailStore } from './BillDetailStore';
import { billButtons } from './billButtons';

export interface BillFootProps {
  store: BillDetailStore;
  /** A link or button is shown only with its callback. */
  onDeliveriesPress?(): void;
  /**
   * Has an effect only on the sale side; with another `tradeSide` the link stays away even if the
   * callback is given.
   */
  onCollectRecordPress?(): void;
  /**
   * Needs more than the callback: the button also requires that `billButtons` returns a settle
   * entry and that the bill is not disabled.
   */
  onSettlePress?(): void;
}

/**
 * `value` is finished text, so callers format money first. An empty string means "no value", while
 * a formatted zero is still a non-empty string and is shown.
 */
interface SumRowProps {
  label: string;
  value: string;
  style?: StyleProp<TextStyle>;
  /** Stands between the label and the value. */
  children?: ReactNode;
}

/**
 * Lays out label, children and value from left to right. `style` comes after the base value style,
 * so it can override its size and colour. With an empty `value` the right-hand text is left out
 * altogether, which lets a row show just its label and children.
 */
function SumRow({ label, value, style, children }: SumRowProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <EText style={styles.label}>{label}</EText>
      {children}
      {value ? <EText style={[styles.value, style]}>{value}</EText> : null}
    </View>
  );
}

/**
 * Calls `onPress` through an arrow function so that the callback doesn't receive the press event
 * as an argument.
 */
function Link({ text, onPress }: { text: string; onPress(): void }) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable role="link" style={styles.link} onPress={() => onPress()}>
      <EText style={styles.linkText}>{text}</EText>
      <IconFont name="open" size={14} color={colors.navKeyInfoColor} />
    </Pressable>
  );
}

/**
 * Passes the amount through `numberOf` before formatting, because bill fields may be undefined,
 * for instance while the bill is still loading.
 */
const moneyText = ({ bizParamStore }: BillDetailStore, amount: Amount | undefined) =>
  bizParamStore.moneyText(numberOf(amount));

/** The goods taken and returned, the other charges and the payment. */
export const BillFoot = observer(function BillFoot(props: BillFootProps) {
  const { store, onDeliveriesPress } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // `billUnit` goes into the quantity text. `showsAmounts` gates the money in the side rows, the
  // charges, the rounding and the whole payment block, so new money rows here need the same check.
  const { sides, billUnit: unit, showsAmounts } = store;
  // Packs are added to the quantity only when both hold: the sale-group setting is on and the
  // store reports pack numbers for this bill.
  const showsGroups = store.bizParamStore.isSaleGroup() && store.isBothTakeAndReturnGroupNum;

  // Returns are counted without a sign. Goods that are no longer owed lower what was taken, also below 0.
  const sideRow = (label: string, { groups, num, amount }: typeof sides.taken, sign = 1) => {
    // `sign` flips the counts but not the amount. A returned `num` of -3 with sign -1 reads as 3,
    // while its amount keeps the sign it has in the store. For goods taken the sign is 1, so a
    // negative count stays visible.
    const quantity = t('_detail.quantity', { num: num * sign, unit });
    return (
      <SumRow label={label} value={showsAmounts ? moneyText(store, amount) : ''}>
        <EText style={styles.value}>{showsGroups ? packsText(groups * sign, quantity) : quantity}</EText>
      </SumRow>
    );
  };

  return (
    <View style={styles.foot}>
      {store.tradeSide && (
        <View style={[styles.block, styles.sums]}>
          {sideRow(t(store.tradeSide === 'sale' ? 'goodsTake' : '_table.purchase'), sides.taken)}
          {sideRow(t('goodsReturn'), sides.returned, -1)}
          {showsAmounts &&
            store.otherChargeData.map(({ pk, mat_propdres_styleid, mat_propdres_style_name, total }) => (
              <SumRow
                key={pk ?? mat_propdres_styleid}
                label={mat_propdres_style_name || t('_billing.otherCharges')}
                value={moneyText(store, total)}
              />
            ))}
          {showsAmounts && store.roundedBy !== 0 && (
            <SumRow label={t('_detail.rounding')} value={moneyText(store, store.roundedBy)} />
          )}
          {onDeliveriesPress && (
            <Link
              text={t(store.tradeSide === 'sale' ? '_customer.sendGoodsHistory' : '_detail.receipts')}
              onPress={onDeliveriesPress}
            />
          )}
        </View>
      )}
      {store.tradeSide && showsAmounts && <Payment {...props} />}
    </View>
  );
});

/**
 * Lists what is due, what was paid and how, what was offset, and what remains. `BillFoot` renders
 * it only when amounts may be shown, which is why the rows here print money without checking
 * `showsAmounts` again. It can be declared below `BillFoot` because the constant is read at render
 * time, after the module has been evaluated.
 */
const Payment = observer(function Payment({ store, onCollectRecordPress, onSettlePress }: BillFootProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The default covers a bill that is not loaded yet: its fields are then undefined and
  // `moneyText` still gets a number from `numberOf`.
  const { data: bill = {}, verifybillInfo } = store;
  const isSale = store.tradeSide === 'sale';
  // The sign selects the label and colour, and the amount is printed without it. A balance of -50
  // gives the debt label and 50 in the owing colour; 50 gives the balance label in blue. At 0 the
  // row says that everything is paid, unless `settledOtherwise` is above 0, when the zero is
  // printed as money.
  const balance = numberOf(bill.finpay_balance);
  // A negative `settledOtherwise` counts as deposit used only if the bill carries `unbilledsum`.
  // Then -30 is shown as 30 under the deposit label; without that field it stays -30 under the
  // general label.
  const usesDeposit = bill.unbilledsum !== undefined && store.settledOtherwise < 0;
  // Asks for the one button this block can show. `settle` is undefined when the list comes back
  // empty, hence the check before its title is read.
  const [settle] = billButtons(store, ['settle']);
  // Also serves as the condition for the offset row: with no bill numbers the text is empty, and
  // both the offset amount and the numbers are left out.
  const verifiedNumbers = verifybillInfo.billinfos.map(({ billNo }) => billNo).join(punctuate`、`);

  return (
    <View style={styles.block}>
      <View style={styles.heading}>
        <EText role="heading" style={styles.title}>
          {t('_billing._detail.payInfo')}
        </EText>
        {isSale && onCollectRecordPress && <Link text={t('collectRecord')} onPress={onCollectRecordPress} />}
      </View>
      <SumRow label={t(isSale ? 'receivable' : 'toPay')} value={moneyText(store, bill.totalsum)} />
      {store.billedSum !== 0 && (
        <SumRow label={t('_collect.billed')} value={moneyText(store, store.billedSum)} />
      )}
      <SumRow
        label={t(isSale ? 'realReceive' : 'actuallyPay')}
        value={moneyText(store, bill.finpay_paysum)}
      />
      {store.payments.length > 0 && (
        <EText style={styles.note}>
          {store.payments
            .map(
              ({ title, amount, state }) =>
                `${title} ${moneyText(store, amount)}${state ? ` (${state})` : ''}`,
            )
            .join(' · ')}
        </EText>
      )}
      {verifiedNumbers ? (
        <>
          <SumRow label={t('offsetAmount')} value={moneyText(store, -numberOf(verifybillInfo.verifysum))} />
          <EText style={styles.note}>{verifiedNumbers}</EText>
        </>
      ) : null}
      {store.settledOtherwise !== 0 && (
        <SumRow
          label={t(usesDeposit ? '_collect.depositUsed' : '_collect.otherwise')}
          value={moneyText(store, usesDeposit ? -store.settledOtherwise : store.settledOtherwise)}
        />
      )}
      {!store.isDisabled && (
        <SumRow
          label={t(balance < 0 ? 'debt' : 'balance')}
          // What was offset may still be owed on the later bill.
          value={balance || store.settledOtherwise > 0 ? moneyText(store, Math.abs(balance)) : t('payAll')}
          style={balance !== 0 && [styles.balance, balance < 0 && styles.owing]}
        >
          {settle && onSettlePress && (
            <Button
              text={settle.title}
              sizes={[15, 13]}
              style={styles.settle}
              testID="bill_detail_settle_btn"
              onPress={onSettlePress}
            />
          )}
        </SumRow>
      )}
    </View>
  );
});

/**
 * `owing` must follow `balance` in the style array, since both set a colour and the later one
 * wins. `minWidth` and tabular digits on `value` keep the figures of neighbouring rows in line.
 * `title` grows to fill the heading, which pushes the link to the right edge.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    foot: { gap: 8, paddingBottom: 8 },
    block: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 4,
      backgroundColor: colors.primaryBackgroundColor,
    },
    sums: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.divideLineColor },
    heading: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: {
      flexGrow: 1,
      flexShrink: 1,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 8 },
    label: { flex: 1, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    value: {
      minWidth: 76,
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    note: { paddingBottom: 4, textAlign: 'right', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    balance: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.blueColor },
    owing: { color: colors.redColor },
    settle: { minHeight: 36, marginVertical: 4, borderRadius: 18 },
    link: {
      minHeight: 40,
      flexShrink: 1,
      alignSelf: 'flex-end',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 2,
    },
    linkText: {
      flexShrink: 1,
      textAlign: 'right',
      fontSize: fonts.sizeAssist,
      color: colors.navKeyInfoColor,
    },
  });
