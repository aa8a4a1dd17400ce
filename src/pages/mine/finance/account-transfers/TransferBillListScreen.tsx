/*
 * Lists the transfers and leads on to their pages. Pressing a row opens `TransferBillAdd` with the
 * row's id as `pk`, while the add button opens `TransferBillEdit` without params, which starts a
 * new bill.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { accountTransferKind } from '@/billing/kinds/moneyBillKinds';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { BillListPage } from '@/components/page-tableview/BillListPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { TransferBillListStore } from './TransferBillListStore';

/** The transfers between settlement accounts. */
function TransferBillList({ navigation }: ScreenProps<'TransferBillList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<TransferBillListStore>();
  const load = useListLoad(store);
  // Loads the list again when a change of this bill kind is reported; otherwise the page would
  // keep the rows from its last load.
  useBillChanges(accountTransferKind, () => load(true));
  return (
    <BillListPage
      title={t('accountTransfer')}
      store={store}
      disabledText={t('voided')}
      onOpen={({ id: pk }) => navigation.navigate('TransferBillAdd', { pk })}
      onAdd={() => navigation.navigate('TransferBillEdit')}
    />
  );
}

export const TransferBillListScreen = withLocalStore(TransferBillList, TransferBillListStore);
