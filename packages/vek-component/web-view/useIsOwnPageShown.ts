import { originOf } from '@client/platform/web-view/originOf';
import { useState } from 'react';

/**
 * Whether the page shown belongs to the web application at `origin`. Each of its pages announces itself with a
 * message, before or after its load event. A browser does not reveal which URL has loaded, so there a load without a
 * matching announcement means a foreign page.
 */
export function useIsOwnPageShown(origin: string | undefined) {
  // `balance` is announcements minus loads, kept between -1 and 1.
  const [{ wasAnnounced, balance }, setState] = useState({ wasAnnounced: false, balance: 0 });
  return {
    isOwnPageShown: wasAnnounced && balance >= 0,
    onAnnounced: () => setState((old) => ({ wasAnnounced: true, balance: Math.min(1, old.balance + 1) })),
    onLoaded: (url?: string) =>
      setState((old) => {
        if (url) return { ...old, balance: originOf(url) === origin ? 0 : -1 };
        return { ...old, balance: Math.max(-1, old.balance - 1) };
      }),
  };
}
