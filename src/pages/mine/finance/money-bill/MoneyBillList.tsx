import { useTranslation } from '@client/base/i18n/localization';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { BillListPage } from '@/components/page-tableview/BillListPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ListedBill, MoneyBillListStore } from './MoneyBillListStore';

interface MoneyBillListProps<Row extends ListedBill> {
  title: string;
  store: MoneyBillListStore<Row>;
  disableRefusal?: string;
  /** See `useBillRowActions`. */
  askToVoid?(id: string): Promise<boolean>;
  /** Opens the form of a bill, or of a new one. */
  onOpen(params: { id?: string }): void;
}

/** The list page of a kind of bill without goods. */
export function MoneyBillList<Row extends ListedBill>({ store, onOpen, ...props }: MoneyBillListProps<Row>) {
  const { t } = useTranslation();
  const load = useListLoad(store);
  useBillChanges(store.listed.kind, () => load(true));
  return (
    <BillListPage
      {...props}
      store={store}
      disabledText={t('voided')}
      onOpen={({ id }) => onOpen({ id })}
      onAdd={() => onOpen({})}
    />
  );
}
