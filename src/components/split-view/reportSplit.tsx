import { observer } from 'mobx-react-lite';
import { type ComponentType, useCallback } from 'react';
import { LandscapeSplitContainer } from './LandscapeSplitContainer';
import type { PageNavigation } from './listSplit';
import { useLandscapeListSplitEnabled } from './useLandscapeListSplitEnabled';
import { useSplitPane } from './useSplitPane';

type OpenDetail = (route: string, params?: object, key?: string | number) => boolean;

function keyOf(route: string, params: object | undefined): string {
  try {
    return `${route}:${JSON.stringify(params)}`;
  } catch {
    return route;
  }
}

/** Opens a page beside the calling report; false when the caller has to navigate by itself. */
export function useReportSplitOpen(): OpenDetail {
  const { pane, openDetail } = useSplitPane();
  const isSplit = useLandscapeListSplitEnabled() && pane === 'left';

  return useCallback(
    (route, params, key) => {
      if (isSplit) openDetail(route, params, key === undefined ? keyOf(route, params) : String(key));
      return isSplit;
    },
    [isSplit, openDetail],
  );
}

/** Opens a report's page beside it where that is possible, else on the page's own stack. */
export function useReportNavigate(
  navigation: PageNavigation,
): (route: string, params?: object, key?: string | number) => void {
  const open = useReportSplitOpen();
  return useCallback(
    (route, params, key) => {
      if (!params || !open(route, params, key)) navigation.navigate(route, params);
    },
    [open, navigation],
  );
}

/** Lets a list or report open its details beside it on a pad. */
export function withReportSplit<Props extends object>(Screen: ComponentType<Props>): ComponentType<Props> {
  const WithReportSplit = observer(function WithReportSplit(props: Props) {
    return (
      <LandscapeSplitContainer enabled={useLandscapeListSplitEnabled()}>
        <Screen {...props} />
      </LandscapeSplitContainer>
    );
  });
  WithReportSplit.displayName = `withReportSplit(${Screen.displayName || Screen.name || 'Screen'})`;
  return WithReportSplit;
}
