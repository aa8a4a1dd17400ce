import type { RefusedWrites } from './types';

const open = () => new BroadcastChannel('refused-writes');
let sender: BroadcastChannel | undefined;

export const refusedWrites: RefusedWrites = {
  report() {
    sender ??= open();
    sender.postMessage(undefined);
  },
  once: (listener) => open().addEventListener('message', listener, { once: true }),
};
