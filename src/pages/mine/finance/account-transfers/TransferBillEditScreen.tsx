/*
 * Shows the money bill form for a transfer: the bill under the route's `pk`, or a new one if the
 * params or the `pk` are missing. The export names the store class for `withModuleStore`, and the
 * component gets the instance through `useModuleStore`.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { MoneyBillForm } from '../money-bill/MoneyBillForm';
import { TransferBillAddStore } from './TransferBillAddStore';

function TransferBillEdit({ route: { params } }: ScreenProps<'TransferBillEdit'>) {
  const { t } = useTranslation();
  const store = useModuleStore<TransferBillAddStore>();
  return <MoneyBillForm title={t('accountTransfer')} store={store} id={params?.pk} />;
}

export const TransferBillEditScreen = withModuleStore(TransferBillEdit, TransferBillAddStore);
