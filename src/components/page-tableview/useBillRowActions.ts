import { useGlobalData } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { PrintType } from '@client/contract/printTypes';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';

interface BillRowActions {
  /** Needed for the action "disable". */
  list?: {
    /** Disables the bill and removes its row. */
    disableBill(id: string): Promise<void>;
  };
  /** Why the user may not disable bills; shown in place of the question. */
  disableRefusal?: string;
  /** Replaces the question, for bills with payments. Resolves with whether to disable the bill. */
  askToVoid?(id: string): Promise<boolean>;
  /** Translated; shown once the bill is disabled. */
  disabledText?: string;
  printType?: PrintType;
  onPrinted?(id: string): void;
  share?(id: string): void;
}

/** Lists of purchase bills call it "invalid". */
const DISABLE_KEYS = ['disable', 'invalid'];

/** The `onSwipeItemClick` of a list of bills, for the actions "disable", "print" and "share". */
export function useBillRowActions<Row extends { id: string }>(actions: BillRowActions) {
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  const split = useSplitPane();
  const { list, disabledText: success = i18n.t('operateSuccess'), printType } = actions;

  async function disable(id: string) {
    if (!(await (actions.askToVoid?.(id) ?? askToConfirm(i18n.t('confirmVoidBill'))))) return;
    const { ok } = await runWithLoading(async () => list?.disableBill(id), { success });
    if (ok) split.selection.onRemoved(id);
  }

  return ({ originData: bill }: TableListCellItem<Row>, { key = '' }: CellAction) => {
    const { id } = bill;
    if (key === 'share') actions.share?.(id);
    else if (DISABLE_KEYS.includes(key)) {
      if (actions.disableRefusal) toast.show(actions.disableRefusal);
      else void disable(id);
    } else if (key === 'print' && printType !== undefined) {
      const callback = () => actions.onPrinted?.(id);
      printSvc.printBill({ printType, param: { pk: id }, callback }, navigation);
    }
  };
}
