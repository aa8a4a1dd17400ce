import { EText } from '@client/vek-component/text/EText';
import type { ComponentType } from 'react';
import { useDemoSession } from './useDemoSession';

/** Renders a demo once the sample user is logged in. */
export const withDemoSession = (Demo: ComponentType) =>
  function WithDemoSession() {
    const session = useDemoSession();
    if (session instanceof Error) return <EText>{session.message}</EText>;
    return session && <Demo />;
  };
