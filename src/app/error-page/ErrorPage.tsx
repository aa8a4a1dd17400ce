import { ErrorBoundary } from '@client/platform/crash-report/ErrorBoundary';
import type { PropsWithChildren } from 'react';
import { ErrorFallback } from './ErrorFallback';

/** An error while its children are drawn leaves no blank client. */
export function ErrorPage({ children }: PropsWithChildren) {
  return (
    <ErrorBoundary fallback={(error) => <ErrorFallback isAutoSubmmitLog error={error} />}>
      {children}
    </ErrorBoundary>
  );
}
