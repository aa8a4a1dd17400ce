import { ownKey, takeOver } from './tabKeys';
import type { OtherTabs, TabMessage } from './types';

const channel = new BroadcastChannel('client-tabs');

export const otherTabs: OtherTabs = {
  send: (message) => channel.postMessage(message),
  subscribe(listener) {
    const receive = ({ data }: MessageEvent<TabMessage>) => listener(data);
    channel.addEventListener('message', receive);
    return () => channel.removeEventListener('message', receive);
  },
  ownKey,
  takeOver,
};
