import { useEffect } from 'react';
import { openAddress } from './addressedPage';
import { openLink } from './openLink';

/** Only a client that runs on this very machine, for the work on it, lets its address say more than a link. */
const ON_THIS_MACHINE = ['localhost', '127.0.0.1'];

/** Follows the browser's address. */
export function useLinkingEvent(): void {
  useEffect(() => {
    const { hostname, href } = globalThis.location;
    (ON_THIS_MACHINE.includes(hostname) ? openAddress : openLink)(href);
  }, []);
}
