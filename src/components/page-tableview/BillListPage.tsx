import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { PrintType } from '@client/contract/printTypes';
import type { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';

export type BillListStore<Row extends object> = PageTableBaseStore<Row> & {
  loadSingle(id: string): Promise<void>;
  disableBill(id: string): Promise<void>;
};

interface BillListPageProps<Row extends { id: string }> {
  title: string;
  store: BillListStore<Row>;
  printType: PrintType;
  onOpen(bill: Row): void;
  onAdd(): void;
}

/** A list of bills, whose rows have the actions "disable" and "print". */
export function BillListPage<Row extends { id: string }>({
  store,
  printType,
  ...props
}: BillListPageProps<Row>) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  const split = useSplitPane();

  async function disable(id: string) {
    const { ok } = await runWithLoading(() => store.disableBill(id), { success: t('operateSuccess') });
    if (ok) split.selection.onRemoved(id);
  }

  function print(pk: string) {
    const markPrinted = () => store.loadSingle(pk).catch((error) => kwlog(`单据刷新失败: ${error}`));
    printSvc.printBill({ printType, param: { pk }, callback: markPrinted }, navigation);
  }

  return (
    <PageTableScreen
      title={props.title}
      store={store}
      onItemClick={({ originData }) => props.onOpen(originData)}
      onSwipeItemClick={({ originData: { id } }, { key }) =>
        key === 'print' ? print(id) : alertHelper.alertConfirm(t('fCUzEA'), () => disable(id))
      }
      onAddBtnClick={props.onAdd}
    />
  );
}
