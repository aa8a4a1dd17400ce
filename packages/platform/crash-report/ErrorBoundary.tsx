/*
 * A value thrown while the children render is kept in the state as an `Error`, so that the next
 * render shows the fallback.
 */
import { Component, type ErrorInfo, type PropsWithChildren, type ReactNode } from 'react';
import { toError } from './toError';

interface ErrorBoundaryProps {
  /** Rendered instead of the children after a render error. */
  fallback: (error: Error) => ReactNode;
  onError?: (error: Error, info: ErrorInfo) => void;
}

export class ErrorBoundary extends Component<PropsWithChildren<ErrorBoundaryProps>, { error?: Error }> {
  override state: { error?: Error } = {};

  static getDerivedStateFromError(thrown: unknown) {
    return { error: toError(thrown) };
  }

  override componentDidCatch(error: Error, info: ErrorInfo) {
    this.props.onError?.(error, info);
  }

  override render() {
    const { error } = this.state;
    // The state is not cleared here, so the fallback stays until the boundary is mounted anew.
    return error ? this.props.fallback(error) : this.props.children;
  }
}
