import type { LayerHandle } from '@client/base/dialogs/layers';
import { type ModalOptions, modalPortal } from '@client/base/dialogs/modalPortal';
import { Keyboard } from 'react-native';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { SidePanelPage } from './SidePanelPagesContext';
import { SidePanelStack } from './SidePanelStack';

interface SidePanelOptions extends Pick<ModalOptions, 'onModalDidHidden'> {
  /** Pages that need initial parameters when they are pushed inside the panel. */
  morePages?: readonly SidePanelPage[];
}

/** Shows a page in a panel at the right edge. The handle, `modalPortal.hide` and a tap outside close it. */
export function showSidePanel<Name extends RouteName>(
  page: SidePanelPage<Name>,
  { morePages = [], onModalDidHidden }: SidePanelOptions = {},
): LayerHandle {
  Keyboard.dismiss();
  const panel = modalPortal.show(
    <SidePanelStack pages={[page, ...morePages]} onClose={() => panel.hide()} />,
    {
      containerStyle: { alignItems: 'flex-end', height: '100%' },
      animationIn: 'slideInRight',
      animationOut: 'slideOutRight',
      onModalDidHidden,
    },
  );
  return panel;
}
