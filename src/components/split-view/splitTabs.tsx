import { type ComponentType, createContext, useContext, useEffect, useRef, useState } from 'react';
import { useObserved } from '@/hooks/useObserved';
import { LandscapeSplitContainer } from './LandscapeSplitContainer';
import type { SplitKind } from './listSplit';
import { useLandscapeListSplitEnabled } from './useLandscapeListSplitEnabled';
import { useSplitPane } from './useSplitPane';

const FirstTabContext = createContext<(isFirst: boolean) => void>(() => {});

/**
 * Lets the lists in a page's tabs share one detail pane on a pad. `kind` applies to the first tab, which has
 * the full width while its rows open as separate pages.
 */
export function withSplitTabHost<Props extends object>(
  Screen: ComponentType<Props>,
  { kind }: { kind?: SplitKind } = {},
): ComponentType<Props> {
  function WithSplitTabHost(props: Props) {
    const enabled = useLandscapeListSplitEnabled();
    const firstTabSplits = useLandscapeListSplitEnabled({ kind });
    const [onFirstTab, setOnFirstTab] = useState(true);
    return (
      <LandscapeSplitContainer enabled={enabled} collapsed={onFirstTab && !firstTabSplits}>
        <FirstTabContext value={setOnFirstTab}>
          <Screen {...props} />
        </FirstTabContext>
      </LandscapeSplitContainer>
    );
  }
  WithSplitTabHost.displayName = `withSplitTabHost(${Screen.displayName || Screen.name || 'Screen'})`;
  return WithSplitTabHost;
}

/** Tells the split view which tab is active, so that the detail closes when the tab changes. */
export function useSplitTabSync(
  getActiveTab: () => string | number | undefined,
  firstTab: string | number,
): void {
  const tab = useObserved(getActiveTab) ?? firstTab;
  const { selection } = useSplitPane();
  const setOnFirstTab = useContext(FirstTabContext);
  const shown = useRef(firstTab);

  useEffect(() => {
    setOnFirstTab(tab === firstTab);
    if (shown.current === tab) return;
    shown.current = tab;
    selection.onFilterChanged();
  }, [tab, firstTab, selection, setOnFirstTab]);
}
