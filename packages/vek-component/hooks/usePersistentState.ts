import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useEffect, useRef, useState } from 'react';

/**
 * State that is kept in the key-value store. It is `initialValue` until the value under `key` has loaded, and if that
 * is of another type.
 */
export function usePersistentState<Value>(initialValue: Value, key: string): [Value, (value: Value) => void] {
  const [held, setHeld] = useState<{ key: string; value: Value }>();
  const type = typeof initialValue;
  const loading = useRef<Promise<unknown>>(Promise.resolve());

  useEffect(() => {
    let isCurrent = true;
    const isValue = (value: unknown): value is Value => typeof value === type;
    loading.current = loadStored(key, isValue).then((value) => {
      if (!isCurrent || value === undefined) return;
      // A value that was set during the load is newer than the stored one.
      setHeld((old) => (old?.key === key ? old : { key, value }));
    });
    return () => {
      isCurrent = false;
    };
  }, [key, type]);

  const setValue = useLatestCallback((value: Value) => {
    setHeld({ key, value });
    loading.current.then(() => localStorage.save({ key, data: value })).catch(() => {});
  });

  return [held?.key === key ? held.value : initialValue, setValue];
}
