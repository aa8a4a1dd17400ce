import type { PrintType } from '@client/contract/printTypes';
import type { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useBillRowActions } from './useBillRowActions';

export type BillListStore<Row extends object> = PageTableBaseStore<Row> & {
  /** Needed with a `printType`. */
  loadSingle?(id: string): Promise<void>;
  disableBill(id: string): Promise<void>;
};

interface BillListPageProps<Row extends { id: string }> {
  title: string;
  store: BillListStore<Row>;
  /** Without it the rows offer no printing. */
  printType?: PrintType;
  /** Why the user may not disable bills. A press on "disable" then shows it. */
  disableRefusal?: string;
  /** See `useBillRowActions`. */
  askToVoid?(id: string): Promise<boolean>;
  /** Shown once a bill is disabled. */
  disabledText?: string;
  onOpen(bill: Row): void;
  onAdd(): void;
}

/** A list of bills, whose rows have the actions "disable" and, with a print type, "print". */
export function BillListPage<Row extends { id: string }>({
  store,
  printType,
  disableRefusal,
  askToVoid,
  disabledText,
  ...props
}: BillListPageProps<Row>) {
  const onSwipeItemClick = useBillRowActions<Row>({
    list: store,
    disableRefusal,
    askToVoid,
    disabledText,
    printType,
    onPrinted: (id) => store.loadSingle?.(id).catch((error) => kwlog(`单据刷新失败: ${error}`)),
  });
  return (
    <PageTableScreen
      title={props.title}
      store={store}
      onItemClick={({ originData }) => props.onOpen(originData)}
      onSwipeItemClick={onSwipeItemClick}
      onAddBtnClick={props.onAdd}
    />
  );
}
