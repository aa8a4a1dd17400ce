import { i18n } from '@client/base/i18n/i18n';
import type { ServerResult } from '@client/contract/operation';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useEffect, useState } from 'react';
import { ActivityIndicator } from 'react-native';

type Request<Row> = (epcs: readonly string[]) => Promise<ServerResult<{ rows?: Row[] }>>;

/** The server's rows for some tags. Until they are there, `placeholder` is a spinner or the failure with a retry. */
export function useTagRows<Row>(epcs: readonly string[], request: Request<Row>) {
  const [{ rows, error }, setOutcome] = useState<{ rows?: Row[]; error?: Error }>({});
  const hasFailed = error !== undefined;

  useEffect(() => {
    if (hasFailed) return;
    if (!epcs.length) return setOutcome({ rows: [] });
    let isCurrent = true;
    request(epcs).then(
      ({ data }) => isCurrent && setOutcome({ rows: data?.rows ?? [] }),
      (failure: Error) => isCurrent && setOutcome({ error: failure }),
    );
    return () => {
      isCurrent = false;
    };
  }, [epcs, request, hasFailed]);

  const placeholder = error ? (
    <EmptyView
      emptyViewType="FAILED"
      desc={error.message}
      actionTitle={i18n.t('retry')}
      onActionHandler={() => setOutcome({})}
    />
  ) : (
    <ActivityIndicator style={{ flex: 1 }} />
  );
  return { rows, placeholder };
}
