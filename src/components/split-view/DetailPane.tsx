/*
 * Runs a separate navigation stack inside the right pane and links it to the page around it. The
 * store supplies the navigator ref and is told which page lies at the bottom. Actions that the
 * inner stack can't handle either close the detail or go on to the outer navigation.
 */
import { onBackKey } from '@client/base/dialogs/backKey';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { HostFocusContext, useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import {
  BaseNavigationContainer,
  type NavigationAction,
  NavigationIndependentTree,
  useTheme as useNavigationTheme,
} from '@react-navigation/native';
import { type ComponentType, useEffect } from 'react';
import type { DetailStackProps } from './DetailStackContext';
import { SplitEmptyView } from './SplitEmptyView';
import { EMPTY_PAGE, type SplitSelectionStore } from './SplitSelectionStore';

const emptyPage = { name: EMPTY_PAGE, getComponent: () => SplitEmptyView };

interface DetailPaneProps {
  store: SplitSelectionStore;
  Stack: ComponentType<DetailStackProps>;
  visible: boolean;
}

/** The stack of the right pane. Its history is its own, apart from that of the page around the split. */
export function DetailPane({ store, Stack, visible }: DetailPaneProps) {
  const outer = useNavigation();
  const hasFocus = useScreenFocus() && visible;
  const theme = useNavigationTheme();
  const { navigator } = store;

  useEffect(() => {
    // While the pane is hidden or its screen lacks focus, no handler is registered, so the back
    // key can't pop pages nobody sees.
    if (!hasFocus) return;
    return onBackKey(() => {
      // `isReady` is asked first because the ref has no usable navigator until the container has
      // mounted.
      if (!navigator.isReady() || !navigator.canGoBack()) return false;
      navigator.goBack();
      return true;
    });
  }, [hasFocus, navigator]);

  // Only type and payload are passed on, as the action's source and target would refer to the
  // inner stack. With `pop: true`, a NAVIGATE returns to a matching page already in the outer
  // stack instead of pushing another.
  function passOn({ type, payload }: NavigationAction) {
    // Going back from the bottom page closes the detail, never the list beside it.
    if (['GO_BACK', 'POP', 'POP_TO_TOP'].includes(type)) store.closeDetail();
    else outer?.dispatch({ type, payload: type === 'NAVIGATE' ? { ...payload, pop: true } : payload });
  }

  return (
    <HostFocusContext value={hasFocus}>
      <NavigationIndependentTree>
        <BaseNavigationContainer
          ref={navigator}
          theme={theme}
          onStateChange={(state) => store.setBottomPage(state?.routes[0]?.key)}
          onUnhandledAction={passOn}
        >
          <Stack emptyPage={emptyPage} />
        </BaseNavigationContainer>
      </NavigationIndependentTree>
    </HostFocusContext>
  );
}
