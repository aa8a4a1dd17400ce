/*
 * Loads a bill whose goods have been sent, lets the counter raise the count of its lines, and
 * posts the counts back. requestBill turns the response into bill lines, the counter works on
 * their __checkNum, and sendBill reads the same field when the user saves. A bill that is
 * verified, or that came without a list of goods, is read only, and a draft no longer fits it.
 */
import { injectable } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { passedWarning } from '@client/base/request/passedWarning';
import type { SentBillRecord, SentGoods } from '@client/contract/pickingBills';
import { VerifyFlag } from '@client/contract/warehouse';
import { joinUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { WmsDeliverApi } from '@client/vek-wms-modules/WmsDeliverApi';
import type { LoadedBill } from '@/billing/billRecord';
import { LineCounter } from '@/billing/counting/LineCounter';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { sameValue } from '@/billing/items/billFormItem';
import type { BillLine } from '@/billing/lines/billLine';
import { tagsOf } from '@/billing/lines/lineCodes';
import { fromPlainLine } from '@/billing/lines/plainLine';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { announceCounted, SCAN_SECONDS, WarehouseCheckStore } from './WarehouseCheckStore';

/**
 * The details of the record are left out because requestBill replaces them with bill lines.
 */
type LoadedDelivery = Omit<SentBillRecord, 'details'> & LoadedBill;

/**
 * The count starts at the stored verifyNum, or at 0 if there is none. The pk is the detId, which
 * sendBill hands back to name the line.
 */
const sentLine = (line: SentGoods): BillLine => ({
  ...fromPlainLine(
    { ...line, rem: line.remark, show_colorid: line.color, show_sizeid: line.size },
    { code: line.styleCode, name: line.styleName },
  ),
  pk: line.detId,
  __checkNum: line.verifyNum ?? 0,
});

/** Counts goods that have been sent once more, and compares them with their picking bill. */
@injectable()
export class DeliverBillVerifyStore extends WarehouseCheckStore<LoadedDelivery> {
  /**
   * Field initialisers run after super() returns and before the rest of the constructor, so the
   * counter is built on a store that configureCheck hasn't configured yet.
   */
  readonly counter = new LineCounter(this, {
    counted: '__checkNum',
    scanInterval: SCAN_SECONDS,
    announce: announceCounted,
    reportUnknown: scanFeedback.unknown,
  });

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configureCheck();
  }

  get isVerified(): boolean {
    return this.getModel().verifyFlag === VerifyFlag.verified;
  }

  /**
   * Without a loaded bill there is no pk, so lacksGoods is false and doesn't lock the form.
   */
  get isReadOnly(): boolean {
    return this.isVerified || this.lacksGoods;
  }

  /**
   * The prefix differs from the one in PickingBillCheckStore, so equal base keys of the two forms
   * don't meet in one cache entry.
   */
  get realtimeCacheKey(): string {
    return `sent-${super.realtimeCacheKey}`;
  }

  fitsBill(draft: DraftRecord): boolean {
    return !this.isReadOnly && super.fitsBill(draft);
  }

  /**
   * The bill may be undefined, and the guard on the number then avoids a title such as
   * "#undefined".
   */
  protected buildItems(bill?: LoadedDelivery) {
    return [
      this.factItem('billno', 'deliveryToCheck', {
        value: bill && `#${bill.billNo}`,
        paramValue: bill?.billNo,
      }),
      this.factItem('pickingBillNo', 'pickingList', sameValue(bill?.pickingBillNo)),
      this.factItem('shopId', 'shopField', { value: bill?.shopName, paramValue: bill?.shopId }),
      this.factItem('assignStaffIds', 'pickingStaff', sameValue(bill?.assignStaffNames)),
      this.remarkFact(sameValue(bill?.remark)),
    ];
  }

  protected async requestBill(billId: string): Promise<LoadedDelivery> {
    const { data } = await WmsDeliverApi.pickingDeliveredDetail({ billId });
    if (!data) throw new Error(`sent bill ${billId} is missing`);
    // Missing details stay undefined, which lacksGoods reports and which makes the form read only.
    // An empty list stays an empty list and doesn't count as missing.
    return { ...data, pk: data.id, details: data.details?.map(sentLine) };
  }

  /** Intended: every line is sent, counted or not. */
  protected sendBill({ skipMsgIds }: SaveExtra) {
    const { pickingBillId = '' } = this.getModel();
    // A line that nobody counted goes out with 0. If one of three coats is counted on the first
    // line and none on the second, the verifyNum values are 1 and 0.
    const details = this.counter.toSent(this.skus).map((line) => ({
      detId: line.pk!,
      verifyNum: numberOf(line.__checkNum),
      uniCodes: joinUniCodes(tagsOf(line)),
    }));
    return WmsDeliverApi.verifyDeliverBill({
      jsonParam: { pickingBillId, billId: this.id, details, ...passedWarning(skipMsgIds) },
    });
  }
}
