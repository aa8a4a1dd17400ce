/*
 * Shows a settings page with one row for each list of income and expenses that the user has the
 * right to open. The rows come from a fixed table, are filtered by permission and lead to their
 * screens.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';

const { flow, sum, bills } = permissionMap.finance.incomeExpense;

/**
 * The order here is the order on the page. The titles are translation keys, and "as const" keeps
 * them and the screen names as literal types, so t and navigate can check them.
 */
const entries = [
  { title: 'accountStatement', screen: 'IncomeExpenseFlow', right: flow },
  { title: 'incomeExpenseSummary', screen: 'IncomeExpenseSumList', right: sum },
  { title: 'incomeExpenseBill', screen: 'IncomeExpenseTableList', right: bills },
] as const;

/** The lists of income and expenses that the user may see. */
export function IncomeExpenseEntraceScreen({ navigation }: ScreenProps<'IncomeExpenseEntrace'>) {
  const { t } = useTranslation();
  // A row without its right is left out, not disabled. Without any right the card is empty.
  const permissionSvc = useGlobalData(PermissionSvc);
  return (
    <SettingsPage title={t('incomeAndExpenses')}>
      <SettingCard>
        {entries
          .filter(({ right }) => permissionSvc.hasPermission(right.id))
          .map(({ title, screen }) => (
            <SettingRow key={screen} label={t(title)} onPress={() => navigation.navigate(screen)} />
          ))}
      </SettingCard>
    </SettingsPage>
  );
}
