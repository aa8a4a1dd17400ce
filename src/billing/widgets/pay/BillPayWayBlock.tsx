/*
 * Lays out a bill's pay items as rows, below a head with the total text and the unpaid button, and
 * below the earlier payments if there are some. For each item `accountsOf` picks the accounts of
 * its pay way, and `PayAccountChooser` reports a choice as an index in that list. The block keeps
 * no amounts or accounts of its own: presses go to the form through the callbacks, and the new
 * values come back with the items.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import type { SettlementAccount } from '@client/contract/session';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillFormItem } from '../../items/billFormItem';
import { BankUse, banksFor } from '../../money/AccountBanksSvc';
import { findPayWay } from '../../money/payWays';
import { type EarlierPaymentForm, EarlierPayments } from './EarlierPayments';
import { PayAccountChooser, useAccountNaming } from './PayAccountChooser';
import { PayAmountButton, PayRow } from './PayRow';
import { UnpaidButton } from './UnpaidButton';

type Accounts = readonly SettlementAccount[];

/** With `banks` alone, every pay way that has accounts offers all of them. */
interface AccountLists {
  banks?: Accounts;
  wxBanks?: Accounts;
  alipayBanks?: Accounts;
  mobilePayBanks?: Accounts;
}

export interface BillPayWayBlockProps extends AccountLists {
  payItems: readonly BillFormItem[];
  /** The customer's stored value; shown last. */
  balancePayItem?: BillFormItem;
  /** What the bill has received before. Default: nothing. */
  earlier?: EarlierPaymentForm;
  /** Ready text for the head. */
  paywayTotal?: string;
  /**
   * `index` counts in the list that `accountsOf` gave for this item, so the receiver must look it
   * up in a list with the same order.
   */
  selectFormItemAccountAtIndex?(item: BillFormItem, index: number): void;
  onFormItemValueClick?(item: BillFormItem): void;
  onFormItemTitleClick?(item: BillFormItem): void;
  /** Without it there is no unpaid button. */
  handleUnPay?(): void;
  /**
   * Called when the user switches between full and short names, not when the stored choice is
   * loaded.
   */
  onFullNameChange?(): void;
}

/** The same lists, in the same order, as `AccountBanksSvc.accountsFor`. */
function accountsOf(payKey: string, { banks = [], ...lists }: AccountLists): Accounts {
  const list = findPayWay(payKey)?.accounts;
  // An unknown pay way and one without accounts both end here. Its chooser can then show no more
  // than the item's own `subTitle`.
  if (!list) return [];
  // What counts is whether a list was passed, not whether it holds anything. With `wxBanks` as an
  // empty array and no other list, a pay way on `alipayBanks` gets no accounts instead of falling
  // back to `banks`.
  if (!lists.wxBanks && !lists.alipayBanks && !lists.mobilePayBanks) return banks;
  if (list === 'cardBanks') return banksFor(banks, BankUse.card);
  return list === 'remitBanks' ? banksFor(banks, BankUse.remit) : (lists[list] ?? []);
}

/** The pay items of a bill with their accounts and amounts. */
export const BillPayWayBlock = observer(function BillPayWayBlock(props: BillPayWayBlockProps) {
  const { payItems, balancePayItem } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Called here and not in each row, so a switch made in one row renames the accounts in all of
  // them.
  const naming = useAccountNaming(props.onFullNameChange);
  // The stored value is taken out by its key and then put at the end, so it cannot appear twice if
  // `payItems` holds it too. A hidden one is left out entirely.
  const items = [
    ...payItems.filter(({ key }) => key !== balancePayItem?.key),
    ...(balancePayItem && !balancePayItem.hidden ? [balancePayItem] : []),
  ];

  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <View style={styles.captions}>
          <EText role="heading" style={styles.heading}>
            {t('payType')}
          </EText>
          {props.paywayTotal && <EText style={styles.caption}>{punctuatePairs(props.paywayTotal)}</EText>}
        </View>
        {props.handleUnPay && <UnpaidButton onPress={props.handleUnPay} />}
      </View>
      {props.earlier && <EarlierPayments form={props.earlier} />}
      {items.map((item) => (
        <PayRow
          key={item.key}
          title={item.title}
          onTitlePress={item.disabled ? undefined : () => props.onFormItemTitleClick?.(item)}
          amount={<PayAmountButton item={item} onPress={() => props.onFormItemValueClick?.(item)} />}
        >
          <PayAccountChooser
            item={item}
            accounts={accountsOf(item.key, props)}
            naming={naming}
            onSelect={(index) => props.selectFormItemAccountAtIndex?.(item, index)}
          />
        </PayRow>
      ))}
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: { paddingHorizontal: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    head: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
    captions: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
    heading: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
