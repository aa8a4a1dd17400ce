import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { balanceFields } from '@/billing/items/itemMakers';
import { amountText } from '@/billing/money/amountText';
import type { SumItem } from '@/billing/money/bottomSums';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillSettlementStore } from './BillSettlementStore';

export const SUMMARY_HEIGHT = 40;

const line = (parts: readonly (string | false | undefined)[]) => parts.filter(Boolean).join('  ·  ');

interface PriceBlockProps {
  store: BillSettlementStore;
  /** The facts stand beside the amount instead of below it. */
  isCompact: boolean;
}

/** The amount due, or on a saved bill the part that is due now, with what it is made of, and the customer. */
export const PriceBlock = observer(function PriceBlock({ store, isCompact }: PriceBlockProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bizParamsStore: params, customer, amountDue } = store;
  const [[quantity, takenAndReturned] = [], [total] = [], , , [now] = []] = store.bottomSumItems;
  const showsMoney = params.isShowMoney();
  const isRefund = amountDue < 0 && !store.isPurchase;
  const saleTitle = isRefund ? 'refundDue' : 'receivableSum';
  const due = {
    title: t(store.isPurchase ? 'amountDue' : saleTitle),
    value: isRefund ? -amountDue : amountDue,
  };
  // On a saved bill, the user has to know what is due now, without what was received before.
  const main = now ? { title: now.title.replace(/:$/, ''), value: numberOf(now.value) } : due;

  const description = line([
    quantity && punctuatePairs(`${quantity.title} ${quantity.value}`),
    showsMoney && takenAndReturned && punctuatePairs(takenAndReturned.title),
    total &&
      numberOf(total.value) !== amountDue &&
      punctuatePairs(`${total.title} ${amountText(total.value, params)}`),
  ]);
  const partner = line([
    customer.name,
    showsMoney && store.hasBalancePermission() && balanceFields(customer.balance).subTitle,
    params.isOn('usescore') &&
      numberOf(customer.score) > 0 &&
      t('labelValue', { label: t('score'), value: customer.score }),
  ]);

  return (
    <View style={[styles.block, isCompact && styles.compactBlock]}>
      <View>
        <EText style={styles.fact}>{main.title}</EText>
        <EText
          testID={now ? 'money-now' : 'amount-due'}
          style={[styles.due, showsMoney && main.value < 0 && styles.negative]}
        >
          {showsMoney ? params.moneyText(main.value) : `${params.getMoneySymbol()}******`}
        </EText>
        {now && (
          <EText testID="amount-due" style={styles.fact}>
            {t('labelValue', { label: due.title, value: amountText(due.value, params) })}
          </EText>
        )}
      </View>
      <View style={[styles.facts, isCompact && styles.compactFacts]}>
        {[description, partner].filter(Boolean).map((text) => (
          <EText key={text} style={[styles.fact, isCompact && styles.right]}>
            {text}
          </EText>
        ))}
      </View>
    </View>
  );
});

/** What is paid, and what the bill leaves over or owing. It stays in view above the save button. */
export const PaidSummary = observer(function PaidSummary({ store }: { store: BillSettlementStore }) {
  const styles = useStyles(getStyles);
  const [, , [paid] = [], [left] = []] = store.bottomSumItems;
  const sum = ({ title, value }: SumItem, isLeft: boolean) => (
    <EText style={[styles.fact, isLeft && styles.right]}>
      {punctuatePairs(`${title} `)}
      <EText style={[styles.figure, isLeft && styles.left]}>{amountText(value, store.bizParamsStore)}</EText>
    </EText>
  );
  return (
    <View style={styles.summary} testID="paid-summary">
      {paid && sum(paid, false)}
      {left && sum(left, true)}
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 14,
      gap: 2,
      backgroundColor: colors.primaryBackgroundColor,
    },
    compactBlock: { paddingVertical: 6, flexDirection: 'row', alignItems: 'center', gap: 12 },
    facts: { gap: 2 },
    compactFacts: { flex: 1 },
    fact: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    right: { textAlign: 'right' },
    due: {
      fontSize: fonts.sizeDisplayXl,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    negative: { color: colors.greenColor },
    summary: {
      minHeight: SUMMARY_HEIGHT,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    figure: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    left: { color: colors.redColor },
  });
