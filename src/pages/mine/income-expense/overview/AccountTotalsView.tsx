/*
 * Draws a table with one row per account: its icon, name, income and expenses. It keeps no state
 * and calculates nothing. The amounts pass as text through amountText, and a press hands the whole
 * account to onOpen, so the caller decides both what may be seen and where a row leads.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { AccountTotals } from '@client/contract/incomeExpense';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { accountTypeIcon } from '../../finance/accounts/accountTypeIcon';
import { useOverviewStyles } from './useOverviewStyles';

interface AccountTotalsViewProps {
  /**
   * Shown in the given order. The ids must differ across the whole list, also when it spans
   * several shops, because they are the React keys of the rows.
   */
  accounts: readonly AccountTotals[];
  /** For the accounts of several shops, which may have the same names. */
  showsShop: boolean;
  /**
   * Gets the raw amount of the contract. The overview screen passes a function that hides the
   * figure when the user may not see money.
   */
  amountText(amount: string): string;
  onOpen(account: AccountTotals): void;
}

/** The income and expenses of each account. */
export function AccountTotalsView({ accounts, showsShop, amountText, onOpen }: AccountTotalsViewProps) {
  const { t } = useTranslation();
  const { colors, fontFunScaling } = useTheme();
  const styles = useOverviewStyles();
  // The header ends with an empty view where the rows have their arrow icon, which keeps the
  // captions above their columns. An empty list leaves the header alone.
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <EText style={[styles.caption, styles.grow]}>{t('account')}</EText>
        <EText style={[styles.caption, styles.figure, styles.captionRight]}>{t('income')}</EText>
        <EText style={[styles.caption, styles.figure, styles.captionRight]}>{t('expenditure')}</EText>
        <View style={styles.arrow} />
      </View>
      {accounts.map((account) => (
        <Pressable key={account.id} role="button" style={styles.row} onPress={() => onOpen(account)}>
          <IconFont
            name={accountTypeIcon(account.typeid)}
            size={fontFunScaling(20)}
            color={colors.secondaryInfoColor}
          />
          <View style={styles.grow}>
            <EText numberOfLines={2} style={styles.name}>
              {account.name}
            </EText>
            {showsShop && (
              <EText numberOfLines={1} style={styles.caption}>
                {account.invname}
              </EText>
            )}
          </View>
          <EText style={[styles.amount, styles.figure]}>{amountText(account.inTotalMoney)}</EText>
          <EText style={[styles.amount, styles.figure]}>{amountText(account.outTotalMoney)}</EText>
          <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
        </Pressable>
      ))}
    </View>
  );
}
