import { showCentredPanel } from '@/components/side-panel/showCentredPanel';
import type { BillSettlementParams } from './settlementParams';

export interface SettlementRouteParams extends BillSettlementParams {
  /** Set when the page is shown in the pad's panel. */
  closePanel?(): void;
}

/** Shows the settlement page in a centred panel, in place of one that is open. It closes itself when the user saves. */
export function showSettlementPanel(params: BillSettlementParams): void {
  const closePanel = () => void panel.hide();
  const panel = showCentredPanel(
    { route: 'BillSettlement', params: { ...params, closePanel } },
    { width: 490, height: 539 },
  );
}
