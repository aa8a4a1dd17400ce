import { shouldRedirectBackToLeftItem } from '@client/base/window/duoNavigation';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { isValidElement, type ReactNode, useEffect, useRef } from 'react';
import { useSplitPane } from '@/components/split-view/useSplitPane';

type Leave = (done: (leave: boolean) => void) => void;

function pressOf(item: ReactNode): (() => void) | undefined {
  const props = isValidElement<{ onPress?: unknown }>(item) ? item.props : undefined;
  return typeof props?.onPress === 'function' ? (props.onPress as () => void) : undefined;
}

/**
 * Intercepts the back key and gesture for the header's screen, which may need to save a draft first. The
 * screen's own navigation calls are not intercepted.
 */
export function useBackRequest(onGoBack: Leave | undefined, leftItem: ReactNode): void {
  const navigation = useNavigation();
  const { pane } = useSplitPane();
  const latest = useRef({ onGoBack, leftItem });
  latest.current = { onGoBack, leftItem };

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
        if (!isReplaced && !shouldRedirectBackToLeftItem(Boolean(leave ?? press), fromOutside, action.type))
          return;
        event.preventDefault();
        if (leave) leave((done) => done && navigation.dispatch(action));
        else press?.();
      }),
    [navigation, pane],
  );
}
