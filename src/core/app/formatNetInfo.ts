/*
 * Joins connection, network type, cellular details and internet access into one translated text.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { NetworkState } from '@client/platform/network/types';

const { t } = i18n;

/** The state of the network as one line of the log. */
export function formatNetInfo(state: NetworkState): string {
  // These defaults replace only `undefined`. A null would be printed as "null".
  const { isConnected, type, isInternetReachable, cellularGeneration = '', carrier = '' } = state;
  const cellular =
    type === 'cellular'
      ? `${t('mobileNetwork')}：${cellularGeneration} / ${t('networkCarrierPrefix')}${carrier}`
      : '';
  // Null has to be tested first, since a plain truth test would report an undetermined state as
  // "No".
  const reachable = isInternetReachable === null ? 'unknown' : isInternetReachable ? 'Yes' : 'No';
  return `${t(isConnected ? 'connected' : 'notConnected')} / ${t('networkType')}：${type}${cellular} / ${t('internetWorking')}：${t(reachable)}`;
}
