import { i18n } from '@client/base/i18n/i18n';
import type { NetworkState } from '@client/platform/network/types';

const { t } = i18n;

/** The state of the network as one line of the log. */
export function formatNetInfo(state: NetworkState): string {
  const { isConnected, type, isInternetReachable, cellularGeneration = '', carrier = '' } = state;
  const cellular =
    type === 'cellular' ? `${t('SCtbwQ')}：${cellularGeneration} / ${t('v+BG1g')}${carrier}` : '';
  const reachable = isInternetReachable === null ? 'y0ef6bh' : isInternetReachable ? 'Yes' : 'No';
  return `${t(isConnected ? '1npgizb' : 'u3yo9fs')} / ${t('VSyYvg')}：${type}${cellular} / ${t('vNR+xg')}：${t(reachable)}`;
}
