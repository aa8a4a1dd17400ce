import NetInfo, { type NetInfoState, NetInfoStateType } from '@react-native-community/netinfo';
import type { NetworkInfo, NetworkState } from './types';

function toState(info: NetInfoState): NetworkState {
  const { type, isInternetReachable } = info;
  const state: NetworkState = { type, isConnected: info.isConnected ?? false, isInternetReachable };
  switch (info.type) {
    case NetInfoStateType.cellular: {
      const { cellularGeneration, carrier } = info.details;
      return { ...state, cellularGeneration: cellularGeneration ?? undefined, carrier: carrier ?? undefined };
    }
    case NetInfoStateType.wifi: {
      const { ssid, strength, ipAddress } = info.details;
      const wifi = { wifiName: ssid ?? undefined, wifiStrength: strength ?? undefined };
      return { ...state, ...wifi, ipAddress: ipAddress ?? undefined };
    }
    case NetInfoStateType.ethernet:
      return { ...state, ipAddress: info.details.ipAddress ?? undefined };
    default:
      return state;
  }
}

export const networkInfo: NetworkInfo = {
  probe: (url) =>
    NetInfo.configure({
      reachabilityUrl: url,
      reachabilityTest: async (response) => response.status === 200,
      useNativeReachability: false,
    }),
  current: async () => toState(await NetInfo.fetch()),
  subscribe(listener) {
    // The library emits the current state first.
    let started = false;
    return NetInfo.addEventListener((state) => {
      if (started) listener(toState(state));
      started = true;
    });
  },
};
