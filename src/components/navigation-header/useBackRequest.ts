import { shouldRedirectBackToLeftItem } from '@client/base/window/duoNavigation';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { isValidElement, type ReactNode, useEffect, useRef } from 'react';

type Leave = (done: (leave: boolean) => void) => void;

function pressOf(item: ReactNode): (() => void) | undefined {
  const props = isValidElement<{ onPress?: unknown }>(item) ? item.props : undefined;
  return typeof props?.onPress === 'function' ? (props.onPress as () => void) : undefined;
}

/**
 * Hands a back key or gesture to the screen that the header belongs to, which may have a draft to keep first. What
 * the screen itself does with its navigation passes.
 */
export function useBackRequest(onGoBack: Leave | undefined, leftItem: ReactNode): void {
  const navigation = useNavigation();
  const latest = useRef({ onGoBack, leftItem });
  latest.current = { onGoBack, leftItem };

  useEffect(
    () =>
      navigation?.addListener('beforeRemove', (event) => {
        const { action } = event.data;
        const { onGoBack: leave, leftItem: item } = latest.current;
        const press = pressOf(item);
        // The back key names no source; a swipe names its stack as the target.
        const fromOutside = action.source === undefined || action.target !== undefined;
        if (!shouldRedirectBackToLeftItem(Boolean(leave ?? press), fromOutside, action.type)) return;
        event.preventDefault();
        if (leave) leave((done) => done && navigation.dispatch(action));
        else press?.();
      }),
    [navigation],
  );
}
