import { observer } from 'mobx-react-lite';
import { type ComponentType, useCallback } from 'react';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { LandscapeSplitContainer } from './LandscapeSplitContainer';
import { useLandscapeListSplitEnabled } from './useLandscapeListSplitEnabled';
import { useSplitPane } from './useSplitPane';

type OpenDetail<Result> = <Name extends RouteName>(
  route: Name,
  params: RouteParams<Name>,
  key?: string | number,
) => Result;

function keyOf(route: string, params: object | undefined): string {
  try {
    return `${route}:${JSON.stringify(params)}`;
  } catch {
    return route;
  }
}

/** Opens a page beside the calling report. Returns false if the caller must navigate itself. */
export function useReportSplitOpen(): OpenDetail<boolean> {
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

/** Opens a page beside the report if possible, and otherwise on the report's stack. */
export function useReportNavigate(navigation: Pick<Navigation, 'navigate'>): OpenDetail<void> {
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
