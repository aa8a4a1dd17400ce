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
  /** The Wi-Fi fields are only there when the user has granted the location permission. */
  wifiName?: string;
  /** From 0 to 100. */
  wifiStrength?: number;
  ipAddress?: string;
}

export interface NetworkInfo {
  /** From now on the internet counts as reachable when this page answers with status 200. */
  probe(url: string): void;
  current(): Promise<NetworkState>;
  /** Tells each later change; returns the function that ends it. */
  subscribe(listener: (state: NetworkState) => void): () => void;
}
