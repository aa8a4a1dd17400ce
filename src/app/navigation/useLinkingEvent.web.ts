import { isServingMachine } from '@client/platform/browser/servingMachine';
import { useEffect } from 'react';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { openAddress } from './addressedPage';
import { openLink } from './openLink';

/** Opens the page named in the browser URL. */
export function useLinkingEvent(): void {
  useEffect(() => {
    const { href } = globalThis.location;
    if (!isServingMachine()) {
      openLink(href);
      return;
    }
    openAddress(href);
    // Browser tests navigate through this, which saves a page load per route.
    Object.assign(globalThis, { masterNavigator });
  }, []);
}
