import { numberOf } from '@client/base/math/numberOf';
import { toError } from '@client/platform/crash-report/toError';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, computed, makeObservable, observable } from 'mobx';
import { contextOf, type SelectMatDetailParams } from '@/billing/goods/pickingParams';
import type { BillLine } from '@/billing/lines/billLine';
import { findRepeats } from '@/billing/lines/mergeLines';
import { type SkuRecords, scanQuantity } from '@/billing/scan/configSku';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { RETURNING_TAB, type ScanBillingStore } from './ScanBillingStore';

/** Opens the colour and size page, and resolves when the scanner may take codes again. */
export type OpenEntryPage = (params: SelectMatDetailParams) => Promise<void> | void;

/** Queues the page's scans, and hands the lines back to a caller without a form. */
export class ScanBillingFlow {
  /** Queued scans, and alerts that are open. */
  @observable private holds = 0;
  private queue: Promise<void> = Promise.resolve();
  private isFinished = false;

  constructor(
    private readonly store: ScanBillingStore,
    private readonly openEntryPage: OpenEntryPage,
  ) {
    makeObservable(this);
  }

  /** Whether the camera takes codes. Hardware scans are always queued, so that quick ones all count. */
  @computed get enable(): boolean {
    return this.holds === 0;
  }

  takeCode(code: string): Promise<void> {
    const isReturn = this.store.tabIndex === RETURNING_TAB;
    this.hold(1);
    this.queue = this.queue
      .then(() => this.handle(code.trim(), isReturn))
      .catch((error) => this.report(error))
      .finally(() => this.hold(-1));
    return this.queue;
  }

  /** Resolves when every scan so far is handled. */
  settled(): Promise<void> {
    return this.queue;
  }

  /** Only the first call counts. The scans that are still being handled go on the bill, too. */
  async finish(): Promise<void> {
    if (this.isFinished) return;
    this.isFinished = true;
    await this.settled();
    const { billingParam, hasScans, skus } = this.store;
    if (hasScans) billingParam.completeHanlder?.([...skus]);
  }

  private async handle(code: string, isReturn: boolean): Promise<void> {
    const addsDirectly = this.store.billingParam.isAddGoodsDirectory !== false;
    const enter = (goods: SkuRecords) => this.enterQuantities(goods, isReturn);
    await this.store.setupSKUFormCode(code, isReturn, addsDirectly ? undefined : enter);
  }

  private async enterQuantities(goods: SkuRecords, isReturn: boolean): Promise<void> {
    if (this.isFinished) return;
    const { matModel, color, size } = goods;
    const scanned: BillLine = {
      mat_propdres_styleid: matModel.id,
      mat_propdres_colorid: color.sid,
      mat_propdres_sizeid: size.sid,
      ...scanQuantity(goods, { isReturn }),
    };
    const { store } = this;
    const { dwxxId: dwid, hasRepeatSKU, ...context } = store.billingParam;
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    await this.openEntryPage({
      ...contextOf({ ...context, dwid }),
      unitItemMap: store.form.unitItemsMap,
      getLines: () => store.skus,
      isOnlyReturnGoods: isReturn,
      styleid: matModel.id,
      colorId: color.sid,
      originModel: matModel,
      entered: { lines: [scanned], opened: [], unaddedNum: numberOf(scanned.num) },
      hasRepeatSKU(lines) {
        const onBill = hasRepeatSKU?.(lines);
        return onBill?.flag ? onBill : findRepeats(store.skus, lines);
      },
      completeHanlder: (lines, isDisableMerge) => store.batchUpdateGoods(isDisableMerge, lines),
    });
  }

  private report(error: unknown): void {
    this.hold(1);
    scanFeedback.failed(toError(error), () => this.hold(-1));
  }

  @action private hold(change: number) {
    this.holds += change;
  }
}
