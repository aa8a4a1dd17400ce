import { useEffect } from 'react';
import { Linking } from 'react-native';
import { openLink } from './openLink';

/** Handles the link that launched the client, and links received while it runs. */
export function useLinkingEvent(): void {
  useEffect(() => {
    Linking.getInitialURL().then((url) => url && openLink(url));
    const links = Linking.addEventListener('url', ({ url }) => openLink(url));
    return () => links.remove();
  }, []);
}
