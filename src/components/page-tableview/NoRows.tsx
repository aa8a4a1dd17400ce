import { useTranslation } from '@client/base/i18n/localization';
import { getTimeRangeItem } from '@client/vek-component/date-range-picker/timeRange';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { observer } from 'mobx-react-lite';
import type { PageTableBaseStore } from './PageTableBaseStore';

interface NoRowsProps {
  store: PageTableBaseStore<object, object>;
  onRetry(): void;
  /** Absent where the list has no filter drawer. */
  onChangeFilter?(): void;
  /** Absent where the list has no search bar with a period. */
  onChangePeriod?(): void;
}

/** What a list shows in place of rows: that they are loading, failed to load, are filtered out or do not exist. */
export const NoRows = observer(function NoRows(props: NoRowsProps) {
  const { store, onRetry, onChangeFilter, onChangePeriod } = props;
  const { t } = useTranslation();
  const { failedPage, hasLoaded, appliedFilters, appliedSearchText, appliedPeriod, emptyText } = store;
  if (failedPage === 'first') {
    return <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={onRetry} />;
  }
  if (!hasLoaded) return <LoadingRows />;

  const { start, end } = appliedPeriod ?? {};
  const period = start && getTimeRangeItem(start, end, { showDetail: true }).label;
  const limits = [
    ...appliedFilters,
    ...(period ? [t('labelValue', { label: t('date'), value: period })] : []),
  ];
  if (!limits.length) {
    return appliedSearchText ? <EmptyView emptyViewType="SEARCH" /> : <EmptyView desc={emptyText} />;
  }
  const isFiltered = appliedFilters.length > 0;
  const reason = (!appliedSearchText && emptyText) || t('nothingFound');
  return (
    <EmptyView
      emptyViewType="SEARCH"
      desc={[isFiltered ? t('nothingMatchesFilter') : reason, ...limits].join('\n')}
      actionTitle={t(isFiltered ? 'changeFilter' : 'changePeriod')}
      onActionHandler={isFiltered ? onChangeFilter : onChangePeriod}
    />
  );
});
