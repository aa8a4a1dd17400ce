/*
 * Renders its children alone and ignores the refresh props.
 */
import type { PropsWithChildren } from 'react';
import type { RefreshControlProps } from 'react-native';

export function PullControl({ children }: PropsWithChildren<RefreshControlProps>) {
  return children;
}
