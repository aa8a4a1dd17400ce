import { i18n } from '@client/base/i18n/i18n';
import { toError } from '@client/platform/crash-report/toError';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, computed, makeObservable, observable } from 'mobx';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import type { BillLine } from '@/billing/lines/billLine';
import { findRepeats } from '@/billing/lines/mergeLines';
import { type ScanAmount, scanFeedback } from '@/billing/scan/scanFeedback';
import { RETURNING_TAB, type ScanBillingStore, type ScannedSku } from './ScanBillingStore';

/** Opens the colour and size page, and resolves when the scanner may take codes again. */
export type OpenEntryPage = (params: SelectMatDetailParams) => Promise<void> | void;

/** Queues the page's scans, gives each its message and sound, and hands the lines back. */
export class ScanBillingFlow {
  /** Queued scans, and alerts that are open. */
  @observable private holds = 0;
  private queue: Promise<void> = Promise.resolve();
  private isFinished = false;
  private readonly startLines: readonly BillLine[];

  constructor(
    private readonly store: ScanBillingStore,
    private readonly openEntryPage: OpenEntryPage,
  ) {
    this.startLines = store.skus;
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

  /** Only the first call counts. A scan that is still being handled is dropped without a success sound. */
  finish(): void {
    if (this.isFinished) return;
    this.isFinished = true;
    const { billingParam } = this.store;
    if (billingParam.skus && billingParam.skus !== this.startLines)
      billingParam.completeHanlder?.([...billingParam.skus]);
  }

  private async handle(code: string, isReturn: boolean): Promise<void> {
    const { store } = this;
    if (this.isFinished) return;
    if (store.billingParam.isAddGoodsDirectory !== false) {
      return this.announce(await store.setupSKUFormCode(code, isReturn));
    }
    const scanned = await store.lookUp(code, isReturn);
    // A unique code is exactly one piece, so there is nothing to enter.
    if (scanned.uniCode) await this.announce(await store.handleSKUByMat(scanned, isReturn));
    else await this.enterQuantities(scanned, isReturn);
  }

  private async enterQuantities({ matModel, color }: ScannedSku, isReturn: boolean): Promise<void> {
    if (this.isFinished) return;
    const { store } = this;
    const { billType, dwxxId, maindiscount, priceTypeSid, hasRepeatSKU } = store.billingParam;
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    await this.openEntryPage({
      styleid: matModel.id,
      colorId: color.sid,
      originModel: matModel,
      billType,
      dwid: dwxxId,
      maindiscount,
      priceTypeSid,
      isOnlyReturnGoods: isReturn,
      hasRepeatSKU(lines) {
        const onBill = hasRepeatSKU?.(lines);
        return onBill?.flag ? onBill : findRepeats(store.skus, lines);
      },
      completeHanlder: (lines, isDisableMerge) => store.batchUpdateGoods(isDisableMerge, lines),
    });
  }

  private async announce(line: BillLine): Promise<void> {
    // The line is in: a failed check must not look like a failed scan.
    const excess = await this.store.checkReturnNumBySku(line).catch(() => undefined);
    if (this.isFinished) return;
    const warnings = [
      excess?.trim(),
      line.isBeyondBackLimit && i18n.t('_scan.overdueReturn', { days: line.beyondBackLimitDays }),
    ].filter(Boolean);
    if (warnings.length > 0) scanFeedback.warning(warnings.join('\n'));
    else scanFeedback.added(line, this.amountOf(line));
  }

  private amountOf(line: BillLine): ScanAmount {
    if (this.store.billingParam.isScanByGroup) return 'color';
    return line.groupnum ? 'hand' : 'piece';
  }

  private report(error: unknown): void {
    if (this.isFinished) return;
    this.hold(1);
    scanFeedback.failed(toError(error), () => this.hold(-1));
  }

  @action private hold(change: number) {
    this.holds += change;
  }
}
