import type { NetworkInfo, NetworkState } from './types';

const ONLINE: NetworkState = { type: 'wifi', isConnected: true, isInternetReachable: true, wifiName: 'shop' };

export class NetworkSimulator implements NetworkInfo {
  probeUrl?: string;
  private state = ONLINE;
  private readonly listeners = new Set<(state: NetworkState) => void>();

  probe(url: string): void {
    this.probeUrl = url;
  }

  async current(): Promise<NetworkState> {
    return this.state;
  }

  subscribe(listener: (state: NetworkState) => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  goOffline(): void {
    this.change({ type: 'none', isConnected: false, isInternetReachable: false });
  }

  goOnline(state: Partial<NetworkState> = {}): void {
    this.change({ ...ONLINE, ...state });
  }

  private change(state: NetworkState): void {
    this.state = state;
    for (const listener of this.listeners) listener(state);
  }
}

export const networkInfo = new NetworkSimulator();
