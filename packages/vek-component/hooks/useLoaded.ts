import { useEffect, useState } from 'react';

interface Result<Value> {
  value?: Value;
  error?: Error;
}

/**
 * Runs `load` on mount and whenever `key` changes, and ignores outdated results. `reload` keeps the old value until
 * the new one has arrived.
 */
export function useLoaded<Value>(load: () => Promise<Value>, key = '') {
  const [result, setResult] = useState<Result<Value> & { key: string }>();
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    let isCurrent = true;
    load().then(
      (value) => isCurrent && setResult({ key, value }),
      (error) => isCurrent && setResult({ key, error }),
    );
    return () => {
      isCurrent = false;
    };
  }, [key, attempt]);

  const { value, error }: Result<Value> = result?.key === key ? result : {};
  function reload() {
    setResult((old) => old && { ...old, error: undefined });
    setAttempt((count) => count + 1);
  }
  return { value, error, reload };
}
