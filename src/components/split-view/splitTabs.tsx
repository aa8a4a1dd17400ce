import {
  type ComponentType,
  createContext,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useObserved } from '@/hooks/useObserved';
import { LandscapeSplitContainer } from './LandscapeSplitContainer';
import type { SplitKind } from './listSplit';
import { useLandscapeListSplitEnabled } from './useLandscapeListSplitEnabled';
import { useSplitPane } from './useSplitPane';

interface ActiveTab {
  isFirst: boolean;
  hasDetails: boolean;
}

const ActiveTabContext = createContext<(tab: ActiveTab) => void>(() => {});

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
    const [{ isFirst, hasDetails }, setActiveTab] = useState<ActiveTab>({ isFirst: true, hasDetails: true });
    return (
      <LandscapeSplitContainer enabled={enabled} collapsed={!hasDetails || (isFirst && !firstTabSplits)}>
        <ActiveTabContext value={setActiveTab}>
          <Screen {...props} />
        </ActiveTabContext>
      </LandscapeSplitContainer>
    );
  }
  WithSplitTabHost.displayName = `withSplitTabHost(${Screen.displayName || Screen.name || 'Screen'})`;
  return WithSplitTabHost;
}

/**
 * Tells the split view which tab is active, so that the detail closes when the tab changes. A tab without details has
 * the full width.
 */
export function useSplitTabSync(
  getActiveTab: () => string | number | undefined,
  firstTab: string | number,
  hasDetails = true,
): void {
  const tab = useObserved(getActiveTab) ?? firstTab;
  const { selection } = useSplitPane();
  const setActiveTab = useContext(ActiveTabContext);
  const shown = useRef(firstTab);

  useLayoutEffect(() => {
    setActiveTab({ isFirst: tab === firstTab, hasDetails });
  }, [tab, firstTab, hasDetails, setActiveTab]);

  useEffect(() => {
    if (shown.current === tab) return;
    shown.current = tab;
    selection.onFilterChanged();
  }, [tab, selection]);
}
