/*
 * Adapts the base goods store to a sent bill: it fetches the bill, takes `num` as the quantity of
 * a line and turns the loaded `formModel` into titled facts. The system parameters have a say in
 * whether facts about the verification join them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SentBillRecord, SentGoods } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { SystemParamsStore } from '@client/vek-component/params/SystemParamsStore';
import { getVerifyInfoRows } from '../verifyInfo';
import { WmsDeliverApi } from '../WmsDeliverApi';
import { type DetailFact, GoodsDetailStore } from './GoodsDetailStore';

/** A bill that sent picked goods. */
@injectable()
export class SendGoodsDetailStore extends GoodsDetailStore<SentGoods, SentBillRecord> {
  /**
   * Public, because the page also reads `useSaleSeparate` from it when the ticket is shared.
   */
  constructor(readonly systemParamsStore: SystemParamsStore) {
    super();
  }

  protected async fetchBill(billId: Id) {
    return (await WmsDeliverApi.pickingDeliveredDetail({ billId })).data;
  }

  numOf({ num }: SentGoods): number {
    return num;
  }

  get basicItems(): readonly DetailFact[] {
    const bill = this.formModel;
    // Empty before the load. Afterwards the fact about voiding appears just for an invalidFlag of
    // 1, be it a number or text.
    if (!bill) return [];
    const { wmsDeliverVerifyStep: verifyStep, hasSendScanVerifyEnabled } = this.systemParamsStore;
    // Depends on the verify step, the scan setting and the bill. A falsy result drops both the
    // time and the staff below.
    const verifyInfo = getVerifyInfoRows({ verifyStep, hasSendScanVerifyEnabled, item: bill });
    return [
      { title: i18n.t('deliveryNo'), value: `#${bill.billNo}` },
      ...(Number(bill.invalidFlag) === 1 ? [{ title: i18n.t('isVoided'), value: i18n.t('yesOption') }] : []),
      { title: i18n.t('pickingList'), value: bill.pickingBillNo },
      { title: i18n.t('recipient'), value: bill.bizOwnerName },
      { title: i18n.t('shopField'), value: bill.shopName },
      { title: i18n.t('address'), value: bill.address, needCopy: true },
      { title: i18n.t('pickingStaff'), value: bill.assignStaffNames },
      ...(verifyInfo
        ? [
            { title: i18n.t('hasSendVerifyTime'), value: verifyInfo.verifyTime },
            { title: i18n.t('hasSendVerifyStaff'), value: verifyInfo.verifyStaff },
          ]
        : []),
      { title: i18n.t('remark'), value: bill.remark, needCopy: true },
    ];
  }
}
