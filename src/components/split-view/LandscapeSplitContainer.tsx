import type { PropsWithChildren } from 'react';
import { SplitView } from './SplitView';
import { useSplitPane } from './useSplitPane';

interface LandscapeSplitContainerProps {
  enabled: boolean;
  /** Leaves the list the whole width for now, with its state. */
  collapsed?: boolean;
}

/** Puts a list beside the detail of its chosen row. A split never opens inside another. */
export function LandscapeSplitContainer({
  enabled,
  collapsed = false,
  children,
}: PropsWithChildren<LandscapeSplitContainerProps>) {
  const outer = useSplitPane();
  if (!enabled || outer.pane || outer.collapsed) return children;
  return <SplitView collapsed={collapsed}>{children}</SplitView>;
}
