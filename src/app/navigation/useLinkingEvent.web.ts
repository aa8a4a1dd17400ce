import { isServingMachine } from '@client/platform/browser/servingMachine';
import { useEffect } from 'react';
import { openAddress } from './addressedPage';
import { openLink } from './openLink';

/** Follows the browser's address. */
export function useLinkingEvent(): void {
  useEffect(() => (isServingMachine() ? openAddress : openLink)(globalThis.location.href), []);
}
