import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BillCenterItemType } from './BillCenterItemType';
import type { BillCenterKind } from './BillCenterKind';
import { BillCenterKindView } from './BillCenterKindView';
import type { BillCenterParams } from './BillCenterParams';
import { BillCenterStore } from './BillCenterStore';
import type { BillCenterTabKey } from './BillCenterTab';
import { billCenterKinds } from './billCenterKinds';
import { KindTitle } from './KindTitle';
import { mayOpenTab } from './mayOpenTab';

const mayList = ({ tabs }: BillCenterKind) => tabs.some(mayOpenTab);

const BillCenter = observer(function BillCenter({ params }: { params: BillCenterParams }) {
  const { t } = useTranslation();
  const store = useLocalStore<BillCenterStore>();
  const choices = billCenterKinds.filter(mayList);
  const { type: openedType = choices[0]?.type ?? BillCenterItemType.sale } = params;
  useState(() => store.setType(openedType));

  const kind = billCenterKinds.find(({ type }) => type === store.type)!;
  // Another kind has other filters.
  const { tab, filterParams } = kind.type === openedType ? params : {};
  return (
    <BillCenterKindView
      key={kind.type}
      kind={kind}
      containerStore={store}
      tab={tab}
      filterParams={filterParams}
      hideTabs={params.hideTabs}
      titleItem={
        choices.length > 1 && !params.hideSwitch ? (
          <KindTitle kinds={choices} chosen={kind} onChoose={(type) => store.setType(type)} />
        ) : (
          t(params.hideSwitch ? kind.title : '_billCenter.title')
        )
      }
    />
  );
});

const BillCenterWithStore = withLocalStore(BillCenter, BillCenterStore);

/** A tab of the deliveries as a page of its own. */
const Deliveries = ({ tab }: { tab: BillCenterTabKey }) => (
  <BillCenterWithStore
    params={{ type: BillCenterItemType.saleDeliver, tab, hideSwitch: true, hideTabs: true }}
  />
);

export const SaleDeliverHistoryScreen = () => <Deliveries tab="byBill" />;
export const SaleDeliverHistoryDetailsScreen = () => <Deliveries tab="byDetails" />;

/** All bills of one kind, by bill, by line or pending. The page starts anew when it is opened with other parameters. */
export function BillCenterScreen({ route: { params = {} } }: ScreenProps<'BillCenter'>) {
  return <BillCenterWithStore key={JSON.stringify(params)} params={params} />;
}
