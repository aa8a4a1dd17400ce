import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { PrintType } from '@client/contract/printTypes';
import type { SaleBillRow } from '@client/contract/saleBills';
import { observer } from 'mobx-react-lite';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { BillListPage } from '@/components/page-tableview/BillListPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { LandscapeSplitContainer } from '@/components/split-view/LandscapeSplitContainer';
import { openListDetail } from '@/components/split-view/listSplit';
import { useLandscapeListSplitEnabled } from '@/components/split-view/useLandscapeListSplitEnabled';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useNavigation } from '@/core/navigation/useNavigation';
import { SaleBillListStore } from './SaleBillListStore';

const SPLIT_KIND = { kind: 'bill-editable' } as const;

const SaleBillList = observer(function SaleBillList() {
  const { t } = useTranslation();
  const store = useLocalStore<SaleBillListStore>();
  const navigation = useNavigation();
  const split = useSplitPane();
  const isSplit = useLandscapeListSplitEnabled(SPLIT_KIND);
  const load = useListLoad(store);

  useBillChanges(saleKind, () => load(true));

  function openBill({ id, billno }: SaleBillRow) {
    const onBtnClick = (key: string) => {
      if (key === 'discard') split.selection.onRemoved(id);
      else store.loadSingle(id).catch((error) => kwlog(`loadSingle: ${error}`));
    };
    const detail = { id, orderNo: billno, onBtnClick };
    if (store.userStore.isCanEditBill) navigation.navigate('SaleBillForm', { id });
    else if (!openListDetail(split, navigation, isSplit, 'NewBillDetail', detail, id)) {
      navigation.navigate('NewBillDetail', detail);
    }
  }

  return (
    <BillListPage
      title={t('saleBillTicket')}
      store={store}
      printType={PrintType.Sale}
      onOpen={openBill}
      onAdd={() => navigation.navigate('SaleBillForm')}
    />
  );
});

const SaleBillListWithStore = withLocalStore(SaleBillList, SaleBillListStore);

/** The saved sales bills. On a pad, a read-only bill opens beside the list. */
export function SaleBillListScreen() {
  return (
    <LandscapeSplitContainer enabled={useLandscapeListSplitEnabled(SPLIT_KIND)}>
      <SaleBillListWithStore />
    </LandscapeSplitContainer>
  );
}
