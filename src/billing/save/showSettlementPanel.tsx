import { modalPortal } from '@client/base/dialogs/modalPortal';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SidePanelStack } from '@/components/side-panel/SidePanelStack';
import type { BillSettlementParams } from './settlementParams';

export interface SettlementRouteParams extends BillSettlementParams {
  /** Set when the page is shown in the pad's panel. */
  closePanel?(): void;
}

const WIDTH = 490;

function SettlementPanel({ params }: { params: SettlementRouteParams & { closePanel(): void } }) {
  return (
    <View style={styles.panel}>
      <SidePanelStack
        width={WIDTH}
        pages={[{ route: 'BillSettlement', params }]}
        onClose={params.closePanel}
      />
    </View>
  );
}

/** Shows the settlement page in a centred panel, in place of one that is open. It closes itself when the user saves. */
export function showSettlementPanel(params: BillSettlementParams): void {
  Keyboard.dismiss();
  const closePanel = () => void panel.hide();
  const panel = modalPortal.show(<SettlementPanel params={{ ...params, closePanel }} />, { unique: true });
}

const styles = StyleSheet.create({
  panel: { width: WIDTH, height: 539, maxHeight: '100%', borderRadius: 8, overflow: 'hidden' },
});
