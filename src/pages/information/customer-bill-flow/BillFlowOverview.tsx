/*
 * Draws the head of a customer's statement: the name with the current balance, the totals of the
 * period, their breakdown and the share button. The totals come from `flow`, while the breakdown,
 * the shop names and the money format come from the store. Balances carry a sign, which is shown
 * as a word, debt or balance, beside the bare amount.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { BillFlow } from '@client/contract/statements';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Fragment } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/button/Button';
import { useStyles } from '@/theme/withPropsStyles';
import type { CustomerBillFlowStore } from './CustomerBillFlowStore';
import { getCustomerBillFlowStyles } from './getCustomerBillFlowStyles';

interface BillFlowOverviewProps {
  store: CustomerBillFlowStore;
  flow: BillFlow;
  dwName: string;
}

/**
 * Below zero the customer owes. A missing balance becomes NaN, which is not below zero, so it
 * counts as a balance and not as a debt.
 */
const isDebt = (balance?: string) => Number(balance) < 0;

/** The customer, the period's totals and the share button. */
export const BillFlowOverview = observer(function BillFlowOverview({
  store,
  flow,
  dwName,
}: BillFlowOverviewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getCustomerBillFlowStyles);
  const money = (amount?: string) => store.bizParamsStore.moneyText(amount);
  // Takes the sign off as text, without a detour through a number: '-120.50' is labelled as debt
  // and formatted from '120.50'. A missing balance is formatted from '0'.
  const unsigned = (balance = '0') => money(balance.replace('-', ''));
  const { openingBalance, receivable, received, closingBalance } = flow.summary;
  // A figure of 0 may be missing, but if all are, the service doesn't send them.
  const hasTotals = [openingBalance, receivable, received, closingBalance].some(
    (total) => total !== undefined,
  );
  // Stays `false` when the service sent no balance, which leaves the line out. A balance of '0' is
  // still shown, as the test is for undefined.
  const balance =
    flow.balance !== undefined && `${t(isDebt(flow.balance) ? 'debt' : 'balance')} ${unsigned(flow.balance)}`;
  // The balance covers all shops but the totals cover the chosen ones, so with several shops each
  // gets a label that says so.
  const hasShopChoice = store.shopCandidates.length > 1;
  const share = () => runWithLoading(() => store.share(dwName), { failure: 'toast' });

  const renderAmount = (label: string, value: string, isLarge = false) => (
    <View style={styles.line}>
      <EText style={styles.label}>{label}</EText>
      <EText style={isLarge ? styles.largeAmount : styles.value}>{value}</EText>
    </View>
  );

  // The label is also the key, so the names within one `subItems` list must differ, as must the
  // labels in `summaryList`.
  const renderDetails = (label: string, value: string, isSubItem = false) => (
    <View key={label} style={[styles.line, isSubItem && styles.subLine]}>
      <EText style={styles.label}>{label}</EText>
      <View style={styles.leader} />
      <EText style={isSubItem ? styles.fact : styles.value}>{value}</EText>
    </View>
  );

  return (
    <View style={styles.overview}>
      <View style={styles.customer}>
        <EText style={styles.customerName}>{dwName}</EText>
        {balance && (
          <EText style={styles.label}>{hasShopChoice ? `${t('allShops')} · ${balance}` : balance}</EText>
        )}
      </View>
      {hasTotals && (
        <View style={styles.mainBlock}>
          {hasShopChoice && <EText style={styles.label}>{store.shopNames}</EText>}
          {renderAmount(
            t(isDebt(closingBalance) ? '_billFlow.closingDebt' : '_billFlow.closingBalance'),
            unsigned(closingBalance),
            true,
          )}
          {renderAmount(
            t(isDebt(openingBalance) ? '_billFlow.openingDebt' : '_billFlow.openingBalance'),
            unsigned(openingBalance),
          )}
          {renderAmount(t('receivable'), money(receivable))}
          {renderAmount(t('realReceive'), money(received))}
        </View>
      )}
      {store.summaryList.map(({ label, value, subItems }) => (
        <Fragment key={label}>
          {renderDetails(label, value)}
          {subItems?.map(({ name, totalSum }) => renderDetails(name, money(totalSum), true))}
        </Fragment>
      ))}
      <Button text={t('shareWithCustomer')} onPress={share} />
    </View>
  );
});
