import { onBackKey } from '@client/base/dialogs/backKey';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { HostFocusContext, useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import {
  BaseNavigationContainer,
  CommonActions,
  type createNavigationContainerRef,
  type NavigationAction,
  NavigationIndependentTree,
  type NavigationState,
  type ParamListBase,
  useTheme as useNavigationTheme,
} from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { DetailStackContext, type DetailStackProps } from './DetailStackContext';

export type DetailNavigatorRef = ReturnType<typeof createNavigationContainerRef<ParamListBase>>;

/** Leaves one page in a pane; a page with something unsaved may keep itself. */
export function showOnly(navigator: DetailNavigatorRef, name: string, params?: object, key?: string): void {
  if (!navigator.isReady()) return;
  navigator.dispatch(CommonActions.reset({ index: 0, routes: [{ name, params, key }] }));
}

interface DetailNavigatorProps extends DetailStackProps {
  navigator: DetailNavigatorRef;
  visible?: boolean;
  onStateChange?(state: NavigationState | undefined): void;
}

/** The stack of pages beside another page. Its history is its own, apart from that of the page around it. */
export function DetailNavigator({
  navigator,
  emptyPage,
  visible = true,
  onStateChange,
}: DetailNavigatorProps) {
  const outer = useNavigation();
  const hasFocus = useScreenFocus() && visible;
  const theme = useNavigationTheme();
  const Stack = useContext(DetailStackContext);

  useEffect(() => {
    if (!hasFocus) return;
    return onBackKey(() => {
      if (!navigator.isReady() || !navigator.canGoBack()) return false;
      navigator.goBack();
      return true;
    });
  }, [hasFocus, navigator]);

  function passOn({ type, payload }: NavigationAction) {
    // Going back from the bottom page closes it, never the page beside it.
    if (['GO_BACK', 'POP', 'POP_TO_TOP'].includes(type)) showOnly(navigator, emptyPage.name);
    else outer?.dispatch({ type, payload: type === 'NAVIGATE' ? { ...payload, pop: true } : payload });
  }

  return (
    <HostFocusContext value={hasFocus}>
      <NavigationIndependentTree>
        <BaseNavigationContainer
          ref={navigator}
          theme={theme}
          onStateChange={onStateChange}
          onUnhandledAction={passOn}
        >
          {Stack && <Stack emptyPage={emptyPage} />}
        </BaseNavigationContainer>
      </NavigationIndependentTree>
    </HostFocusContext>
  );
}
