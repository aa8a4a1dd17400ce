import { ErrorBoundary } from '@client/platform/crash-report/ErrorBoundary';
import type { PropsWithChildren } from 'react';
import { ErrorFallback } from './ErrorFallback';

/** An error boundary that prevents a blank screen. */
export function ErrorPage({ children }: PropsWithChildren) {
  return (
    <ErrorBoundary fallback={(error) => <ErrorFallback isAutoSubmmitLog error={error} />}>
      {children}
    </ErrorBoundary>
  );
}
