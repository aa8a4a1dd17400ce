import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { toError } from '@client/platform/crash-report/toError';
import { countOnto } from '@client/vek-component/counting/countOnto';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { BillType } from '@/billing/BillType';
import { asCounted, countedCodes, ORDERED, withCount } from '@/billing/counting/countedLines';
import { type CountedForm, LineCounter } from '@/billing/counting/LineCounter';
import { type BillLine, getSKUKey, joinSkuKey } from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import { type LineRow, lineRowKey } from '@/billing/lines/listRows';
import type { ScanInput } from '@/billing/scan/ScanGate';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { serverAllowsCode } from '@/billing/scan/uniqueCodes';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

const GATHER_MS = 500;

/** A receipt buys the pieces in. */
const RECEIPT = { billType: BillType.Purchase, skus: [] };

interface ScannedPiece {
  /** Its SKU. */
  key: string;
  uniCode?: string;
}

/**
 * Counts received goods against their order. Warehouse scanners send several codes per second, so the pieces are
 * gathered, and change the lines together once the scanner pauses.
 */
export class ReceiptCounter extends LineCounter {
  private scanned: ScannedPiece[] = [];
  private timer?: ReturnType<typeof setTimeout>;

  /** `takesLocation` resolves with whether a code named a storage location, which it has put on the bill. */
  constructor(
    form: CountedForm,
    private readonly takesLocation: (code: string) => Promise<boolean>,
  ) {
    super(form, ORDERED);
  }

  /** Intended: a scan may exceed the order, and counts on the first line of its SKU. The service refuses a surplus. */
  async handleBarCodeByTip(code: string, input: ScanInput = 'camera'): Promise<void> {
    const reopen = () => this.scanGate.setScanEnable(true);
    try {
      if (!this.scanGate.admit(code, input)) return;
      if (await this.takesLocation(code)) return reopen();
      const goods = await container.resolve(ScanDataSvc).loadStyleResultByCode(code.trim());
      const isNew = !goods?.uniCode || (await serverAllowsCode(goods.uniCode, RECEIPT, true));
      this.requireOpen();
      const key = goods && joinSkuKey(goods.styleid, goods.colorid, goods.sizeid);
      if (!key || !this.form.skus.some((line) => getSKUKey(line) === key)) scanFeedback.unknown();
      else if (isNew && !this.hasPiece(goods.uniCode)) this.gather({ key, uniCode: goods.uniCode });
      else throw new Error(i18n.t('uniqueCodeUsed'));
      reopen();
    } catch (error) {
      scanFeedback.failed(toError(error), reopen);
    }
  }

  private hasPiece(uniCode: string | undefined): boolean {
    return Boolean(
      uniCode &&
        (this.scanned.some((piece) => piece.uniCode === uniCode) ||
          this.form.skus.some((line) => countedCodes(line, ORDERED).includes(uniCode))),
    );
  }

  private gather(piece: ScannedPiece): void {
    this.scanned.push(piece);
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.countScans(), GATHER_MS);
  }

  /** Counts the gathered pieces now. Call it before the quantities are read or changed in another way. */
  countScans(): void {
    clearTimeout(this.timer);
    const { skus } = this.form;
    const lines = [...skus];
    let last: BillLine | undefined;
    for (const { key, uniCode } of this.scanned.splice(0)) {
      const counted = lines.map((line) => asCounted(line, ORDERED));
      const result = countOnto(counted, key, true);
      if (result.outcome !== 'counted') continue;
      const { index, step } = result;
      const line = lines[index]!;
      const codes = [...countedCodes(line, ORDERED), ...(uniCode ? [uniCode] : [])];
      lines[index] = withCount(line, ORDERED, decimalMath.plus(counted[index]!.counted, step), codes);
      last = skus[index];
    }
    if (!last) return;
    const group = findGroup(this.form.spus, last.mat_propdres_styleid);
    const rowKey = lineRowKey(last.mat_propdres_styleid, group?.details.indexOf(last) ?? 0);
    const changes = new Map(skus.map((line, index) => [line, lines[index]!]));
    this.form.updateLines((line) => changes.get(line) ?? line);
    this.setScanned(rowKey);
  }

  matchAll(): void {
    this.countScans();
    super.matchAll();
  }

  handleCheckCountChanged(row: LineRow, count: number): void {
    this.countScans();
    super.handleCheckCountChanged(row, count);
  }
}
