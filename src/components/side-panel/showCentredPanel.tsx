import type { LayerHandle } from '@client/base/dialogs/layers';
import { type ModalOptions, modalPortal } from '@client/base/dialogs/modalPortal';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { SidePanelPage } from './SidePanelPagesContext';
import { SidePanelStack } from './SidePanelStack';

interface CentredPanelOptions extends Pick<ModalOptions, 'maskClosable'> {
  width: number;
  height: number;
}

/** Shows a page in a panel in the middle of the window, in place of such a panel that is open. */
export function showCentredPanel<Name extends RouteName>(
  page: SidePanelPage<Name>,
  { width, height, maskClosable }: CentredPanelOptions,
): LayerHandle {
  Keyboard.dismiss();
  const panel = modalPortal.show(
    <View style={[styles.panel, { width, height }]}>
      <SidePanelStack width={width} pages={[page]} onClose={() => panel.hide()} />
    </View>,
    { unique: true, maskClosable },
  );
  return panel;
}

const styles = StyleSheet.create({
  // Shrinks before the space for the keyboard does.
  panel: { flexShrink: 100, maxHeight: '100%', borderRadius: 8, overflow: 'hidden' },
});
