import { alertHelper } from '@client/base/dialogs/alertHelper';
import type { PrintType } from '@client/contract/printTypes';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { BillListPage, type BillListStore } from '@/components/page-tableview/BillListPage';
import { LandscapeSplitContainer } from '@/components/split-view/LandscapeSplitContainer';
import { useLandscapeListSplitEnabled } from '@/components/split-view/useLandscapeListSplitEnabled';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { UserStore } from '@/core/session/UserStore';
import type { BillFormRoute, BillKind } from '../kinds/defineKind';
import { useBillChanges } from '../kinds/useBillChanges';
import { askToVoid } from '../save/askToVoid';

const SPLIT_KIND = { kind: 'bill-editable' } as const;

type ListedBill = { id: string; billno: string };

interface BillKindListProps<Row extends ListedBill> {
  title: string;
  kind: BillKind & { routes: { form: BillFormRoute }; printType: PrintType };
  store: BillListStore<Row> & { userStore: UserStore };
}

/**
 * The saved bills of one kind. A press opens the bill's form for users who edit bills at once, else its detail, which
 * on a pad is beside the list.
 */
export const BillKindList = observer(function BillKindList<Row extends ListedBill>({
  title,
  kind,
  store,
}: BillKindListProps<Row>) {
  const navigation = useNavigation();
  const split = useSplitPane();
  const openDetail = useOpenRowDetail();
  const { form } = kind.routes;
  // A change may also concern other bills, such as those that a voided bill had offset.
  useBillChanges(kind, () => void store.reloadShown().catch(alertHelper.alert));

  function openBill({ id, billno }: Row) {
    const onBtnClick = (key: string) => {
      if (key === 'discard') split.selection.onRemoved(id);
    };
    if (store.userStore.isCanEditBill) navigation.navigate(form, { id });
    else openDetail('NewBillDetail', { id, orderNo: billno, billType: kind.type, onBtnClick }, id);
  }

  return (
    <BillListPage
      title={title}
      store={store}
      printType={kind.printType}
      askToVoid={(id) => askToVoid(kind, id)}
      onOpen={openBill}
      onAdd={() => navigation.navigate(form)}
    />
  );
});

/** The place for the list and the detail beside it. */
export function BillListSplit({ children }: { children: ReactNode }) {
  return (
    <LandscapeSplitContainer enabled={useLandscapeListSplitEnabled(SPLIT_KIND)}>
      {children}
    </LandscapeSplitContainer>
  );
}
