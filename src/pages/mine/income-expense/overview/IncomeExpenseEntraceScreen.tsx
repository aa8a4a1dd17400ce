import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { Fragment } from 'react';
import { ScrollView } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';

const { flow, sum, bills } = permissionMap.finance.incomeExpense;

const entries = [
  { title: 'accountStatement', screen: 'IncomeExpenseFlow', right: flow },
  { title: 'juv91i1', screen: 'IncomeExpenseSumList', right: sum },
  { title: 'vlidv26', screen: 'IncomeExpenseTableList', right: bills },
] as const;

/** The lists of income and expenses that the user may see. */
export function IncomeExpenseEntraceScreen({ navigation }: ScreenProps<'IncomeExpenseEntrace'>) {
  const { t } = useTranslation();
  const permissionSvc = useGlobalData(PermissionSvc);
  return (
    <HeaderPage titleItem={t('incomeAndExpenses')}>
      <ScrollView contentContainerStyle={[pageColumn, { paddingVertical: 8 }]}>
        {entries
          .filter(({ right }) => permissionSvc.hasPermission(right.id))
          .map(({ title, screen }) => (
            <Fragment key={screen}>
              <FormEditCell
                title={t(title)}
                titleBoxStyle={{ width: '80%' }}
                onItemClick={() => navigation.navigate(screen)}
              />
              <DividerLineH />
            </Fragment>
          ))}
      </ScrollView>
    </HeaderPage>
  );
}
