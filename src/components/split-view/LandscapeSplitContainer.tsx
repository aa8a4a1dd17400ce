import { isDuoHardware } from '@client/base/window/duoHardware';
import type { PropsWithChildren } from 'react';
import { SplitView } from './SplitView';
import { useSplitPane } from './useSplitPane';

interface LandscapeSplitContainerProps {
  enabled: boolean;
  /** Temporarily gives the list the full width, keeping its state. */
  collapsed?: boolean;
}

/** Shows a list beside the detail of its selected row. Split views are never nested. */
export function LandscapeSplitContainer({
  enabled,
  collapsed = false,
  children,
}: PropsWithChildren<LandscapeSplitContainerProps>) {
  const outer = useSplitPane();
  // Folding turns the split on and off. Collapsing it instead of removing it keeps the list mounted.
  const isMounted = enabled || isDuoHardware();
  if (!isMounted || outer.pane || outer.collapsed) return children;
  return <SplitView collapsed={collapsed || !enabled}>{children}</SplitView>;
}
