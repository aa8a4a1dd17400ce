import { openChannel } from '../browser/openChannel';
import type { RefusedWrites, StorageFault } from './types';

const open = () => openChannel<StorageFault>('refused-writes');
/** Longer than the first render takes. */
const START_MS = 1000;

let sender: ReturnType<typeof open> | undefined;
let reported: StorageFault | undefined;

export const refusedWrites: RefusedWrites = {
  report(fault) {
    reported = fault;
    sender ??= open();
    sender.send(fault);
  },
  once(listener) {
    // While the client starts, it can't show a message yet.
    const tell = (fault: StorageFault) => setTimeout(listener, START_MS, fault);
    if (reported) return void tell(reported);
    const unsubscribe = open().subscribe((fault) => {
      unsubscribe();
      tell(fault);
    });
  },
};
