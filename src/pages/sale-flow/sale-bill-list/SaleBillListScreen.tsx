import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { saleKind } from '@/billing/kinds/sale';
import { BillKindList, BillListSplit } from '@/billing/screen/BillKindList';
import { SaleBillListStore } from './SaleBillListStore';

function SaleBillList() {
  const { t } = useTranslation();
  return (
    <BillKindList title={t('saleBillTicket')} kind={saleKind} store={useLocalStore<SaleBillListStore>()} />
  );
}

const SaleBillListWithStore = withLocalStore(SaleBillList, SaleBillListStore);

export function SaleBillListScreen() {
  return (
    <BillListSplit>
      <SaleBillListWithStore />
    </BillListSplit>
  );
}
