import { shouldRedirectBackToLeftItem } from '@client/base/window/duoNavigation';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { isValidElement, type ReactNode, useContext, useEffect, useRef } from 'react';
import { PanelPagesContext } from '@/components/side-panel/PanelPages';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { leavesOnlyUnchanged, leavesPages } from '@/core/navigation/leavePages';

/**
 * Calls `done(true)` if the page may be closed. If it has unsaved input, it asks the user first, or calls `done(false)` when
 * `quietly` is set.
 */
export type AskToLeave = (done: (leave: boolean) => void, quietly?: boolean) => void;

function pressOf(item: ReactNode): (() => void) | undefined {
  const props = isValidElement<{ onPress?: unknown }>(item) ? item.props : undefined;
  return typeof props?.onPress === 'function' ? (props.onPress as () => void) : undefined;
}

/**
 * Intercepts the back key and gesture, and actions made with `leavePages`, for the header's screen, which may need to
 * ask or to save a draft first. The screen's own navigation calls are not intercepted.
 */
export function useBackRequest(onGoBack: AskToLeave | undefined, leftItem: ReactNode): void {
  const navigation = useNavigation();
  const { pane } = useSplitPane();
  const latest = useRef({ onGoBack, leftItem });
  latest.current = { onGoBack, leftItem };

  const panelPages = useContext(PanelPagesContext);
  const asks = onGoBack !== undefined;
  useEffect(
    () => (asks ? panelPages?.add((done) => latest.current.onGoBack?.(done)) : undefined),
    [asks, panelPages],
  );

  useEffect(
    () =>
      navigation?.addListener('beforeRemove', (event) => {
        const { action } = event.data;
        const { onGoBack: leave, leftItem: item } = latest.current;
        const press = pressOf(item);
        // A back key action has no source; a swipe has its stack as the target.
        const fromOutside = action.source === undefined || action.target !== undefined;
        // Choosing another row of the list replaces the page beside it.
        const isReplaced = pane === 'right' && action.type === 'RESET' && leave !== undefined;
        const isLeft = leave !== undefined && leavesPages(action);
        const isBack = shouldRedirectBackToLeftItem(Boolean(leave ?? press), fromOutside, action.type);
        if (!isReplaced && !isLeft && !isBack) return;
        event.preventDefault();
        if (leave) leave((done) => done && navigation.dispatch(action), leavesOnlyUnchanged(action));
        else press?.();
      }),
    [navigation, pane],
  );
}
