import { i18n } from '@client/base/i18n/i18n';
import { LoadingRows } from '../refresh-list/LoadingRows';
import { EmptyView } from './EmptyView';

/** The placeholder of content that has not loaded: grey rows, or the error with a retry button. */
export function LoadStatus({ error, onRetry }: { error?: Error; onRetry(): void }) {
  if (!error) return <LoadingRows />;
  return (
    <EmptyView
      emptyViewType="FAILED"
      desc={error.message || undefined}
      actionTitle={i18n.t('retry')}
      onActionHandler={onRetry}
    />
  );
}
