/*
 * Renders a header word that names the current app mode and, when pressed, puts the mode switcher
 * into the modal portal. Both parts read the same `AppStore`, so the word follows a switch without
 * any callback between them.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useInsets } from '@client/base/window/useInsets';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { AppStore } from '@/core/app/AppStore';
import { AppModeList } from './AppModeList';
import { SwitchAppMode } from './SwitchAppMode';
import { switchPanelTop } from './switchPanelTop';

const HEADER = 44;

/** Shows the current mode in a home page's header and opens the mode switcher. Hidden for users with one mode. */
export const AppModeButton = observer(function AppModeButton({ color }: { color?: string }) {
  const { accessModes, currentMode } = useGlobalData(AppStore);
  const { top } = useInsets();
  // Stays below the hooks, since React needs the same hooks on each render even if the number of
  // modes changes.
  if (accessModes.length < 2) return null;
  // With a status bar of 20 this gives 20 + 44 + 10 = 74; no tall bar is reported, so none is
  // added.
  const paddingTop = switchPanelTop(top, HEADER);
  const containerStyle = {
    justifyContent: 'flex-start',
    alignItems: 'flex-end',
    paddingTop,
    paddingRight: 10,
  } as const;
  return (
    <HeaderWord
      style={{ textAlign: 'right', ...(color && { color }) }}
      text={AppModeList.find(({ appMode }) => appMode === currentMode)?.title ?? ''}
      onPress={() => modalPortal.show(<SwitchAppMode />, { containerStyle })}
    />
  );
});
