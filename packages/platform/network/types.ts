export type ConnectionType =
  'none' | 'wifi' | 'cellular' | 'ethernet' | 'bluetooth' | 'vpn' | 'wimax' | 'other' | 'unknown';

export interface NetworkState {
  type: ConnectionType;
  isConnected: boolean;
  /** `null` while it is not known. */
  isInternetReachable: boolean | null;
  /** "2g" to "5g", of a cellular connection. */
  cellularGeneration?: string;
  carrier?: string;
  /** The Wi-Fi fields are only present with location permission. */
  wifiName?: string;
  /** From 0 to 100. */
  wifiStrength?: number;
  ipAddress?: string;
}

export interface NetworkInfo {
  /** Sets the URL for reachability checks. Status 200 counts as reachable. */
  probe(url: string): void;
  current(): Promise<NetworkState>;
  /** Calls `listener` on each later change. Returns an unsubscribe function. */
  subscribe(listener: (state: NetworkState) => void): () => void;
}
