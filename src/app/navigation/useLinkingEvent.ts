import { useEffect } from 'react';
import { Linking } from 'react-native';
import { openLink } from './openLink';

/** Follows the link that started the client, and those that come while it runs. */
export function useLinkingEvent(): void {
  useEffect(() => {
    Linking.getInitialURL().then((url) => url && openLink(url));
    const links = Linking.addEventListener('url', ({ url }) => openLink(url));
    return () => links.remove();
  }, []);
}
