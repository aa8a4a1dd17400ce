/*
 * Fills in what the base store leaves open for a picking bill: how to fetch it, which lines are
 * listed, which number of a line is its quantity, and which facts describe it. The facts are
 * derived from the loaded `formModel`; this class keeps no state of its own.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PickingBillRecord, PickingLine } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { mergeOrderAndWaveRemark } from '../send-goods/mergeOrderAndWaveRemark';
import { WmsApi } from '../WmsApi';
import { type DetailFact, GoodsDetailStore } from './GoodsDetailStore';

/** A picking bill with the goods that were picked. */
@injectable()
export class PickingOrderDetailStore extends GoodsDetailStore<PickingLine, PickingBillRecord> {
  protected async fetchBill(id: Id) {
    return (await WmsApi.pickingBillDetail({ id })).data;
  }

  /**
   * A line of which nothing was picked is left out: of two lines with actualNum 2 and 0, just the
   * first is listed.
   */
  protected override isListed({ actualNum }: PickingLine): boolean {
    return actualNum > 0;
  }

  numOf({ actualNum }: PickingLine): number {
    return actualNum;
  }

  get basicItems(): readonly DetailFact[] {
    const bill = this.formModel;
    // There are no facts until the bill has loaded, so the getter can be read before that.
    if (!bill) return [];
    return [
      { title: i18n.t('pickingList'), value: `#${bill.billNo}` },
      { title: i18n.t('recipient'), value: bill.bizOwnerName },
      { title: i18n.t('warehouse'), value: bill.invName },
      { title: i18n.t('address'), value: bill.address, needCopy: true },
      { title: i18n.t('pickingStaff'), value: bill.assignStaffName },
      {
        title: i18n.t('remark'),
        value: mergeOrderAndWaveRemark(bill.remark, bill.waveRemark),
        needCopy: true,
      },
    ];
  }
}
