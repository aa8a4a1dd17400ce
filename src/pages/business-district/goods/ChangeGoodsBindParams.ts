import type { Identity, PartnerStyle } from '@client/contract/partners';

export interface ChangeGoodsBindParams {
  isProvider: Identity;
  partnerId: string;
  partnerGoodsInfo: PartnerStyle;
  /** The own style bound so far; its texts are empty without one. */
  myGoodsInfo: PartnerStyle;
  /** Called after a save. */
  onRefresh?(): void;
}
