/*
 * Runs `load` in an effect and chooses between a spinner, the children and a failure view with a
 * retry button. All three follow from one state value, which records the outcome and the `load` it
 * belongs to.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import type { PropsWithChildren } from 'react';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

/** Renders its children once `load` has resolved, and offers another try if it fails. `load` must be memoised. */
export function WhenLoaded({ load, children }: PropsWithChildren<{ load(): Promise<unknown> }>) {
  const { t } = useTranslation();
  const [result, setResult] = useState<{ load: typeof load; error?: Error }>();
  // A new `load` is pending in the very render that brings it, so children never appear on the
  // strength of an older result. Retry clears the result, which makes the same `load` pending
  // again.
  const isPending = result?.load !== load;

  useEffect(() => {
    if (!isPending) return undefined;
    let isCurrent = true;
    const settle = (error?: Error) => isCurrent && setResult({ load, error });
    load().then(() => settle(), settle);
    return () => {
      // Drops the outcome of a `load` that was replaced or whose component is gone.
      isCurrent = false;
    };
  }, [load, isPending]);

  if (isPending) return <ActivityIndicator style={styles.notice} />;
  if (!result?.error) return children;
  return (
    <EmptyView
      emptyViewType="FAILED"
      desc={result.error.message}
      actionTitle={t('retry')}
      onActionHandler={() => setResult(undefined)}
      style={styles.notice}
    />
  );
}

const styles = StyleSheet.create({ notice: { marginVertical: 40 } });
