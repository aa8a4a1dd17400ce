import { i18n } from '@client/base/i18n/i18n';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { type ReactElement, type ReactNode, useState } from 'react';

/** Call `onChanged` when picking bills were combined, so that the other tab loads them again. */
type TabBody = (onChanged: () => void) => ReactElement;

interface CombineSheetProps {
  title: string;
  byOrder: TabBody;
  byCustomer: TabBody;
  /** Above the tabs' content. */
  children?: ReactNode;
  onClose(): void;
}

/** A sheet with two ways to choose picking bills: by order and by customer. */
export function CombineSheet({ title, byOrder, byCustomer, children, onClose }: CombineSheetProps) {
  const [index, setIndex] = useState(0);
  // A tab whose key has changed is mounted, and thereby loaded, again.
  const [rounds, setRounds] = useState([0, 0]);
  const reloadOthers = (changed: number) =>
    setRounds((old) => old.map((round, tab) => (tab === changed ? round : round + 1)));
  return (
    <TallSheet title={title} onClose={onClose}>
      <TabsView
        activeItemIndex={index}
        items={[
          { key: 'byOrder', item: { title: i18n.t('pre_pick_merge_tab_by_order') } },
          { key: 'byCustomer', item: { title: i18n.t('pre_pick_merge_tab_by_customer') } },
        ]}
        onTabItemClick={setIndex}
      />
      {children}
      <LazyShowView
        currentIndex={index}
        components={[byOrder, byCustomer].map((body, tab) => ({
          key: `${tab}_${rounds[tab]}`,
          getComponent: () => body(() => reloadOthers(tab)),
        }))}
      />
    </TallSheet>
  );
}
