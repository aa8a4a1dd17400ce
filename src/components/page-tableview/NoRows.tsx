import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { observer } from 'mobx-react-lite';
import type { PageTableBaseStore } from './PageTableBaseStore';

interface NoRowsProps {
  store: PageTableBaseStore<object, object>;
  onRetry(): void;
  /** Absent where the list has no filter drawer. */
  onChangeFilter?(): void;
}

/** What a list shows in place of rows: that they are loading, failed to load, are filtered out or do not exist. */
export const NoRows = observer(function NoRows({ store, onRetry, onChangeFilter }: NoRowsProps) {
  const { t } = useTranslation();
  const { failedPage, hasLoaded, appliedFilters, appliedSearchText } = store;
  if (failedPage === 'first') {
    return <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={onRetry} />;
  }
  if (!hasLoaded) return <LoadingRows />;
  if (!appliedFilters.length) {
    return appliedSearchText ? <EmptyView emptyViewType="SEARCH" /> : <EmptyView desc={store.emptyText} />;
  }
  return (
    <EmptyView
      emptyViewType="SEARCH"
      desc={[t('nothingMatchesFilter'), ...appliedFilters].join('\n')}
      actionTitle={t('changeFilter')}
      onActionHandler={onChangeFilter}
    />
  );
});
