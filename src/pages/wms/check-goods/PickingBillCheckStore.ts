/*
 * Loads a picking bill, lets the user count what was picked, then stores the counts and delivers
 * the goods. requestBill keeps the raw lines in pickedLines beside the bill lines that the form
 * shows, and the later steps look them up by pk to find the earlier count and the goods that were
 * first ordered. sendBill makes two requests in a fixed order, the counts before the delivery. The
 * rule on which quantity the warehouse delivers is loaded on the side and only informs the user.
 */
import { injectable } from '@client/base/container/storeContainer';
import { logFailure } from '@client/base/log/logFailure';
import { numberOf } from '@client/base/math/numberOf';
import { isRefusal } from '@client/base/request/KWError';
import { passedWarning } from '@client/base/request/passedWarning';
import { isIdSet } from '@client/base/util/isIdSet';
import type { PassedWarning } from '@client/contract/operation';
import type { PickingBillRecord, PickingLine } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { PickingBillFlag } from '@client/contract/warehouse';
import { joinUniCodes, shouldSubmitCheckItem } from '@client/vek-component/counting/uniCodeUtil';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { loadParams } from '@client/vek-wms-modules/loadParams';
import { announceSent } from '@client/vek-wms-modules/send-goods/announceSent';
import { mergeOrderAndWaveRemark } from '@client/vek-wms-modules/send-goods/mergeOrderAndWaveRemark';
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
import { PickingApi } from '../picking/PickingApi';
import { announceCounted, SCAN_SECONDS, WarehouseCheckStore } from './WarehouseCheckStore';

/**
 * The value '1' means that the checked quantities are delivered. Any other loaded value is read as
 * the picked ones.
 */
const DELIVERS_CHECKED = 'wms_deliver_by_verify_num';

type LoadedPicking = Omit<PickingBillRecord, 'details'> & LoadedBill;

/** A picked line. The quantity to count is what was picked, not what was planned. */
const pickedLine = (line: PickingLine): BillLine => ({
  ...fromPlainLine(
    { ...line, num: line.actualNum, rem: line.remark, show_colorid: line.color, show_sizeid: line.size },
    { code: line.styleCode, name: line.styleName },
  ),
  pk: line.detId,
  __checkNum: line.verifyNum ?? 0,
  countedCodes: joinUniCodes(line.verifyUniCodes),
});

/** Checks picked goods against their picking bill, and sends them. */
@injectable()
export class PickingBillCheckStore extends WarehouseCheckStore<LoadedPicking> {
  readonly counter = new LineCounter(this, {
    counted: '__checkNum',
    planned: 'actualNum',
    scanInterval: SCAN_SECONDS,
    refusesSold: true,
    reportUnknown: scanFeedback.unknown,
    // pickedLines is initialised after this field, so it may be read in this callback, which runs
    // on a count, but not while the counter is being built. Passing undefined as the sound lets
    // announceCounted use its default one.
    announce: (line) =>
      announceCounted(line, this.isChangedSku(line) ? scanSound.CHANGE_COLOR_SIZE_FILE : undefined),
  });
  /** Whether the warehouse delivers what was checked, or else what was picked. Undefined until that is known. */
  deliversChecked?: boolean;
  /**
   * The lines as the server sent them, by detId. The map is replaced on each load and not updated
   * by a save, so its verifyNum is the count at the time of loading.
   */
  private pickedLines = new Map<unknown, PickingLine>();

  /**
   * The bill type is read when the callback runs, because no bill is loaded yet in the
   * constructor.
   */
  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configureCheck(() => {
      const { billType } = this.getModel();
      if (billType) announceSent(billType);
    });
  }

  /** Goods are checked between their picking and their delivery. */
  get isReadOnly(): boolean {
    // A missing flag differs from Picked as well, so the form is locked until a bill with that
    // flag is there.
    return this.getModel().flag !== PickingBillFlag.Picked || this.lacksGoods;
  }

  get realtimeCacheKey(): string {
    return `picked-${super.realtimeCacheKey}`;
  }

  /**
   * Once the goods have left, the flag is no longer Picked, so an old draft can't bring its counts
   * back.
   */
  fitsBill(draft: DraftRecord): boolean {
    return !this.isReadOnly && super.fitsBill(draft);
  }

  protected buildItems(bill?: LoadedPicking) {
    return [
      this.factItem('billno', 'pickingList', { value: bill && `#${bill.billNo}`, paramValue: bill?.billNo }),
      this.factItem('dwid', 'recipient', { value: bill?.bizOwnerName, paramValue: bill?.bizOwnerId }),
      this.factItem('storage', 'warehouse', sameValue(bill?.invName)),
      this.factItem('staff', 'pickingStaff', sameValue(bill?.assignStaffName)),
      // Intended: the remark of the picking task is shown, but sent only with an edited remark.
      this.remarkFact({
        value: mergeOrderAndWaveRemark(bill?.remark, bill?.waveRemark),
        paramValue: bill?.remark,
        disabled: this.isReadOnly,
      }),
    ];
  }

  protected async requestBill(id: string): Promise<LoadedPicking> {
    const { data } = await PickingApi.pickingBillDetail({ id });
    if (!data) throw new Error(`picking bill ${id} is missing`);
    // Not awaited, so the goods appear without waiting for the rule, and a failure to load it
    // doesn't keep the bill from opening.
    void this.loadDeliveryRule(data.invId);
    // A line of which nothing was picked is dropped here, so it is neither shown nor counted nor
    // sent. If the response has no details, picked is undefined, the map is empty and lacksGoods
    // locks the form.
    const picked = data.details?.filter(({ actualNum }) => actualNum > 0);
    this.pickedLines = new Map(picked?.map((line) => [line.detId, line]));
    return { ...data, pk: data.id, details: picked?.map(pickedLine) };
  }

  private async loadDeliveryRule(invId?: Id) {
    // A bill without a usable warehouse id falls back to the warehouse of the user.
    const shopId = isIdSet(invId) ? invId : this.usertStore.user?.invid;
    const params = await loadParams([DELIVERS_CHECKED], shopId).catch(logFailure('loadDeliveryRule'));
    // After a failed request deliversChecked keeps its value, which is undefined on a first load.
    // The question before the delivery then leaves the rule out.
    if (params) this.deliversChecked = params[DELIVERS_CHECKED] === '1';
  }

  /** The line as it was loaded. */
  loadedLine({ pk }: BillLine): PickingLine | undefined {
    return this.pickedLines.get(pk);
  }

  /** Whether another colour or size was picked than the one that was ordered. */
  private isChangedSku(line: BillLine): boolean {
    // A missing origMatId becomes 0, which means that the ordered goods themselves were picked.
    return numberOf(this.loadedLine(line)?.origMatId) > 0;
  }

  /**
   * For typed counts. A scanned piece already gets this sound through the announce callback of the
   * counter.
   */
  showNoticeByChgColorSize(line: BillLine) {
    if (this.isChangedSku(line)) scanSound.playSound(scanSound.CHANGE_COLOR_SIZE_FILE);
  }

  /** Intended: lines that were never checked are always sent. */
  async verifyPickingBill(passed: PassedWarning = {}): Promise<void> {
    // The current count is set beside the one from loading, and shouldSubmitCheckItem decides from
    // both and from the unique codes whether the line goes out. The pk becomes pickingDetId, the
    // id under which the server knows the line.
    const items = this.counter
      .toSent(this.skus)
      .map((line) => ({ ...line, verifyNum: this.loadedLine(line)?.verifyNum }))
      .filter((line) =>
        shouldSubmitCheckItem({
          __checkNum: numberOf(line.__checkNum),
          verifyNum: line.verifyNum,
          uniCode: tagsOf(line),
        }),
      )
      .map((line) => ({
        pickingDetId: line.pk!,
        verifyNum: numberOf(line.__checkNum),
        uniCodes: joinUniCodes(tagsOf(line)),
      }));
    // With nothing to store the request is skipped, and sendBill goes straight on to the delivery.
    if (!items.length) return;
    await PickingApi.verifyPickingBill({ jsonParam: { pickingBillId: this.id, items, ...passed } });
  }

  /** Stores the counts, and sends the goods. */
  protected async sendBill({ skipMsgIds }: SaveExtra) {
    // The delivery request carries no counts, so they must be stored first. If storing them fails,
    // the error leaves before the try block: nothing is delivered and no change is announced. A
    // repeat with accepted warnings runs both requests again.
    const passed = passedWarning(skipMsgIds);
    await this.verifyPickingBill(passed);
    const remark = String(this.items.get('remark')?.paramValue ?? '');
    try {
      return await PickingApi.pickingBillConfirmDeliver({ pickingBillId: this.id, remark, ...passed });
    } catch (error) {
      // The goods may have been sent although the response was lost.
      if (!isRefusal(error)) this.emitChanged();
      // Passed on in both cases, so that the save still counts as failed. A refusal means that the
      // server answered no and the lists needn't reload.
      throw error;
    }
  }
}
