import { timeoutSignal } from '../browser/timeoutSignal';
import type { ConnectionType, NetworkInfo, NetworkState } from './types';

const PROBE_TIMEOUT = 5000;

interface Connection extends EventTarget {
  type?: ConnectionType;
}

const connection = (navigator as Navigator & { connection?: Connection }).connection;
let probeUrl = '';

async function isReachable(): Promise<boolean | null> {
  if (!navigator.onLine) return false;
  if (!probeUrl) return null;
  try {
    // A cross-origin response is opaque, so receiving one at all counts as reachable.
    const signal = timeoutSignal(PROBE_TIMEOUT);
    const options = { mode: 'no-cors', cache: 'no-store', signal } as const;
    const response = await fetch(probeUrl, options);
    return response.type === 'opaque' || response.status === 200;
  } catch {
    return false;
  }
}

async function current(): Promise<NetworkState> {
  const isInternetReachable = await isReachable();
  const isConnected = navigator.onLine;
  return { type: isConnected ? (connection?.type ?? 'unknown') : 'none', isConnected, isInternetReachable };
}

export const networkInfo: NetworkInfo = {
  probe(url) {
    probeUrl = url;
  },
  current,
  subscribe(listener) {
    const tell = () => void current().then(listener);
    window.addEventListener('online', tell);
    window.addEventListener('offline', tell);
    connection?.addEventListener('change', tell);
    return () => {
      window.removeEventListener('online', tell);
      window.removeEventListener('offline', tell);
      connection?.removeEventListener('change', tell);
    };
  },
};
