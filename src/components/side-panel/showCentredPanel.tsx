import type { LayerHandle } from '@client/base/dialogs/layers';
import { type ModalOptions, modalPortal } from '@client/base/dialogs/modalPortal';
import { useInsets } from '@client/base/window/useInsets';
import type { PropsWithChildren } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { SidePanelPage } from './SidePanelPagesContext';
import { SidePanelStack } from './SidePanelStack';

interface PanelSize {
  width: number;
  height: number;
}

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/** Stays between the system bars, or above the keyboard, so that its page needs no insets. */
function CentredPanel({ width, height, children }: PropsWithChildren<PanelSize>) {
  const { top, bottom } = useInsets();
  return (
    <View style={[styles.panel, { width, height, marginTop: top, marginBottom: bottom }]}>
      <SafeAreaInsetsContext value={NO_INSETS}>{children}</SafeAreaInsetsContext>
    </View>
  );
}

/** Shows a page in a panel in the middle of the window, in place of such a panel that is open. */
export function showCentredPanel<Name extends RouteName>(
  page: SidePanelPage<Name>,
  { width, height, maskClosable }: PanelSize & Pick<ModalOptions, 'maskClosable'>,
): LayerHandle {
  Keyboard.dismiss();
  const panel = modalPortal.show(
    <CentredPanel width={width} height={height}>
      <SidePanelStack width={width} pages={[page]} onClose={() => panel.hide()} />
    </CentredPanel>,
    { unique: true, maskClosable },
  );
  return panel;
}

const styles = StyleSheet.create({
  panel: { flexShrink: 1, borderRadius: 8, overflow: 'hidden' },
});
