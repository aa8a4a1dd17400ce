import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useCallback, useEffect, useState } from 'react';

/** Loads the kinds of charges on mount. A failure is shown in an alert. */
export function useKindsLoad(store: { load(): Promise<void> }) {
  const [outcome, setOutcome] = useState<'loaded' | 'failed'>();
  const load = useCallback(async () => {
    try {
      await store.load();
      setOutcome('loaded');
    } catch (error) {
      setOutcome('failed');
      alertHelper.alert(error as Error);
    }
  }, [store]);
  useEffect(() => void load(), [load]);
  return { load, isLoaded: outcome === 'loaded', hasFailed: outcome === 'failed' };
}
