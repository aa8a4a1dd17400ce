import type { RefusedWrites, StorageFault } from './types';

const open = () => new BroadcastChannel('refused-writes');
/** Longer than the first render takes. */
const START_MS = 1000;

let sender: BroadcastChannel | undefined;
let reported: StorageFault | undefined;

export const refusedWrites: RefusedWrites = {
  report(fault) {
    reported = fault;
    sender ??= open();
    sender.postMessage(fault);
  },
  once(listener) {
    // While the client starts, it can't show a message yet.
    if (reported) setTimeout(listener, START_MS, reported);
    else open().addEventListener('message', ({ data }) => listener(data), { once: true });
  },
};
