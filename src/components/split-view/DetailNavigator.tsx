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
import { useContext, useEffect, useState } from 'react';
import { PanelPages, PanelPagesContext } from '@/components/side-panel/PanelPages';
import { leavesPages, leaveUnchanged } from '@/core/navigation/leavePages';
import { DetailStackContext, type DetailStackProps } from './DetailStackContext';

export type DetailNavigatorRef = ReturnType<typeof createNavigationContainerRef<ParamListBase>>;

const resetTo = (name: string, params?: object, key?: string) =>
  CommonActions.reset({ index: 0, routes: [{ name, params, key }] });

/** Resets a pane to one page. A page with unsaved changes may prevent this. */
export function showOnly(navigator: DetailNavigatorRef, name: string, params?: object, key?: string): void {
  if (navigator.isReady()) navigator.dispatch(resetTo(name, params, key));
}

/** Like `showOnly`, but a page with unsaved changes prevents it without a question. */
export function showOnlyIfUnchanged(navigator: DetailNavigatorRef, name: string): void {
  if (navigator.isReady()) navigator.dispatch(leaveUnchanged(resetTo(name)));
}

interface DetailNavigatorProps extends DetailStackProps {
  navigator: DetailNavigatorRef;
  visible?: boolean;
  onStateChange?(state: NavigationState | undefined): void;
}

/** The stack of a detail pane. Its history is independent of the enclosing page's. */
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

  const [openPages] = useState(() => new PanelPages());
  // Going back from the list closes the pages beside it as well.
  useEffect(
    () =>
      outer?.addListener('beforeRemove', (event) => {
        const { action } = event.data;
        const isLeft = ['GO_BACK', 'POP'].includes(action.type) || leavesPages(action);
        if (!isLeft || openPages.isEmpty) return;
        event.preventDefault();
        openPages.leave(() => outer.dispatch(action));
      }),
    [outer, openPages],
  );

  function passOn({ type, payload }: NavigationAction) {
    // Going back from the bottom page closes that page, never the list beside it.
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
          <PanelPagesContext value={openPages}>{Stack && <Stack emptyPage={emptyPage} />}</PanelPagesContext>
        </BaseNavigationContainer>
      </NavigationIndependentTree>
    </HostFocusContext>
  );
}
