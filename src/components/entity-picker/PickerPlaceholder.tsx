/*
 * Chooses one of several views from the state of the picker's store; being an observer, it
 * switches by itself as loading or searching goes on.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { observer } from 'mobx-react-lite';
import type { EntitysSelectBaseStore } from './EntitysSelectBaseStore';

interface PickerPlaceholderProps {
  store: Pick<EntitysSelectBaseStore, 'failedPage' | 'hasLoaded' | 'searchText' | 'emptyHidden' | 'addItem'>;
  onRetry(): void;
  onClearSearch(): void;
  onAdd?(): void;
}

/** Shown in place of a picker's rows: why there are none, and what to do next. */
export const PickerPlaceholder = observer(function PickerPlaceholder(props: PickerPlaceholderProps) {
  const { store, onRetry, onClearSearch, onAdd } = props;
  const { t } = useTranslation();
  // The order of these checks matters. A failure comes first, since a failed first load may also
  // leave `hasLoaded` false and would otherwise look like endless loading.
  if (store.failedPage) {
    return <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={onRetry} />;
  }
  if (!store.hasLoaded) return <LoadingRows />;
  // An active search is a likelier reason for an empty list than missing data, so clearing is
  // offered before adding.
  if (store.searchText) {
    return <EmptyView emptyViewType="SEARCH" actionTitle={t('clear')} onActionHandler={onClearSearch} />;
  }
  return store.emptyHidden ? null : <EmptyView actionTitle={store.addItem?.title} onActionHandler={onAdd} />;
});
