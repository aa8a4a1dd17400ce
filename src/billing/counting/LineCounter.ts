import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { sumField } from '@client/base/math/sumField';
import { getNumRound } from '@client/base/util/appUtils';
import { isIdSet } from '@client/base/util/isIdSet';
import { toError } from '@client/platform/crash-report/toError';
import { countOnto } from '@client/vek-component/counting/countOnto';
import { action, computed, makeObservable, observable } from 'mobx';
import { skuNames } from '@/billing/lines/lineText';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { ScanDataSvc, type StyleCodeResult } from '@/core/scan/ScanDataSvc';
import { type BillLine, getSKUKey, joinSkuKey, type StyleGroup } from '../lines/billLine';
import { findGroup } from '../lines/groups';
import { type LineRow, lineRowKey } from '../lines/listRows';
import { BillClosedError } from '../scan/BillClosedError';
import { codeError } from '../scan/codeError';
import { ScanGate, type ScanInput } from '../scan/ScanGate';
import { scanFeedback } from '../scan/scanFeedback';
import {
  asCounted,
  type CountFields,
  countedCodes,
  countReads,
  type ReadLine,
  withCount,
} from './countedLines';
import { receivedLines } from './sentLines';

/** What counting needs of its form. */
export interface CountedForm {
  readonly isSaving?: boolean;
  readonly spus: readonly StyleGroup[];
  readonly skus: readonly BillLine[];
  updateLines(change: (line: BillLine, group: StyleGroup) => BillLine): void;
}

export interface CountOptions extends Partial<CountFields> {
  /** The least time between two camera scans, in seconds. */
  scanInterval?: number;
  /** A piece that doesn't fit the bill is reported in an alert, which the user has to close. */
  confirmsMisfits?(): boolean;
  /** In the strict mode of unique codes, a piece that has been sold is refused. */
  refusesSold?: boolean;
  /** The quantity of a line that is still to come, for `matchAll`. Default: the planned one. */
  openOf?(line: BillLine): number;
  /** Tells the user that a piece was counted onto this line, which has its new count. Default: the usual message. */
  announce?(line: BillLine): void;
  /** Tells the user that a code names no goods. Default: an alert, which the user has to close. */
  reportUnknown?(): void;
}

/** A piece to count. Its colour and size are for messages. */
export type CountedPiece = Pick<StyleCodeResult, 'styleid' | 'colorid' | 'sizeid'> &
  Pick<Partial<StyleCodeResult>, 'uniCode' | 'color' | 'size'>;

/**
 * Counts the goods of a loaded bill against its quantities: by scans, by RFID reads and by typed counts. Nothing adds a
 * line or changes the planned quantity.
 */
export class LineCounter {
  /** An RFID read has been counted. */
  @observable hasScan = false;
  /** The list row of the line that was scanned last. Each scan sets a new object. */
  @observable.ref scannedRow?: { rowKey: string };

  /** The goods list shows only lines whose count differs from the plan. */
  @observable showDiffOnly = false;

  readonly scanGate: ScanGate;
  readonly fields: CountFields;

  constructor(
    protected readonly form: CountedForm,
    private readonly options: CountOptions = {},
  ) {
    this.fields = { counted: options.counted ?? 'recvnum', planned: options.planned ?? 'num' };
    this.scanGate = new ScanGate(options.scanInterval);
    makeObservable(this);
  }

  /** The sum of all counts. */
  @computed get totalReceiveNum(): number {
    return this.sumOf(this.fields.counted);
  }

  /** The sum of all quantities to reach. */
  @computed get shouldCheckCount(): number {
    return this.sumOf(this.fields.planned);
  }

  get hasCounts(): boolean {
    return this.form.skus.some((line) => this.countsOf(line).counted !== 0);
  }

  countsOf(line: BillLine) {
    const { planned, counted } = asCounted(line, this.fields);
    return { planned, counted };
  }

  private isChecked(line: BillLine): boolean {
    const { planned, counted } = this.countsOf(line);
    return planned === counted;
  }

  isAllChecked(lines: readonly BillLine[]): boolean {
    return lines.every((line) => this.isChecked(line));
  }

  isShown(line: BillLine): boolean {
    return !this.showDiffOnly || !this.isChecked(line);
  }

  @action setShowDiffOnly(isOn: boolean): void {
    this.showDiffOnly = isOn;
  }

  /** Counts the piece of a code and tells the user the outcome. Never rejects. */
  async handleBarCodeByTip(code: string, input: ScanInput = 'camera'): Promise<void> {
    const reopen = () => this.scanGate.setScanEnable(true);
    try {
      if (!this.scanGate.admit(code, input)) return;
      await this.handleBarCode(code.trim());
      reopen();
    } catch (error) {
      scanFeedback.failed(toError(error), reopen);
    }
  }

  private async handleBarCode(code: string): Promise<void> {
    const scanDataSvc = container.resolve(ScanDataSvc);
    const piece = await scanDataSvc.loadStyleResultByCode(code);
    if (!piece && this.options.reportUnknown) return this.options.reportUnknown();
    if (!piece) throw codeError('noGoodsForCode', code);
    if (this.options.refusesSold && piece.uniCode && (await scanDataSvc.isUniCodeOccupied(piece.uniCode)))
      throw new Error(i18n.t('dres_uni_code_occupied'));
    // Checked after the requests, so that of two quick scans of one piece only the first counts.
    if (piece.uniCode && this.form.skus.some((line) => countedCodes(line, this.fields).includes(code)))
      throw new Error(i18n.t('uniqueCodeUsed'));
    this.requireOpen();
    await this.handleAddGoods(piece);
  }

  /** A save may have started while the code was looked up. It would not include the piece. */
  protected requireOpen(): void {
    if (this.form.isSaving) throw new BillClosedError();
  }

  /** Counts one piece onto the first line of its SKU that has room. */
  async handleAddGoods(piece: CountedPiece): Promise<void> {
    const { skus } = this.form;
    const key = joinSkuKey(piece.styleid, piece.colorid, piece.sizeid);
    const result = countOnto(
      skus.map((line) => asCounted(line, this.fields)),
      key,
    );
    if (result.outcome !== 'counted') return this.refuse(piece, result.outcome);
    const line = skus[result.index]!;
    const group = findGroup(this.form.spus, line.mat_propdres_styleid);
    const codes = [...countedCodes(line, this.fields), ...(piece.uniCode ? [piece.uniCode] : [])];
    const count = decimalMath.plus(this.countsOf(line).counted, result.step);
    const counted = withCount(line, this.fields, count, codes);
    this.replace(line, counted);
    this.setScanned(lineRowKey(line.mat_propdres_styleid, group?.details.indexOf(line) ?? 0));
    (this.options.announce ?? scanFeedback.added)(counted);
  }

  /** Replaces the counts of all goods that were read. Returns a message for each line with a surplus. */
  @action checkRFIdGoods(reads: readonly ReadLine[]): string[] {
    this.hasScan = true;
    const { skus } = this.form;
    const { lines, misfits } = countReads(skus, reads, this.fields);
    const counted = new Map(skus.map((line, index) => [line, lines[index]!]));
    this.form.updateLines((line) => counted.get(line) ?? line);
    return misfits.flatMap(({ surplusOn: line }) =>
      line
        ? joinTexts([line.show_mat_propdres_styleid, skuNames(line, '-'), i18n.t('overQuantityAllowed')])
        : [],
    );
  }

  /** Counts every line as planned, or what is still open of it. */
  matchAll(): void {
    const { openOf = (line: BillLine) => this.countsOf(line).planned } = this.options;
    this.form.updateLines((line) => withCount(line, this.fields, openOf(line)));
  }

  /**
   * Puts the counts and codes of the lines that a reload has replaced back on those that are still there. A line that was
   * entered anew is recognised by its SKU.
   */
  takeCounts(replaced: readonly BillLine[]): void {
    const rest = new Set(replaced);
    const keyOf = (line: BillLine) => `${isIdSet(line.billid) ? line.billid : line.pk}-${getSKUKey(line)}`;
    const current = new Set(this.form.skus.map(keyOf));
    this.form.updateLines((line) => {
      const ofSku = [...rest].filter((each) => getSKUKey(each) === getSKUKey(line));
      const old =
        ofSku.find((each) => keyOf(each) === keyOf(line)) ?? ofSku.find((each) => !current.has(keyOf(each)));
      if (!old) return line;
      rest.delete(old);
      const { counted } = this.countsOf(old);
      return counted ? withCount(line, this.fields, counted, countedCodes(old, this.fields)) : line;
    });
  }

  /** The lines as a save sends them that books what was counted: see `receivedLines`. */
  toSent(lines: readonly BillLine[], piecesOf?: (line: BillLine) => number): BillLine[] {
    return receivedLines(lines, this.fields, piecesOf);
  }

  /** Takes a typed count. */
  handleCheckCountChanged(row: LineRow, count: number): void {
    const line = findGroup(this.form.spus, row.mat_propdres_styleid)?.details[row.skuIndex];
    if (line) this.replace(line, withCount(line, this.fields, count));
  }

  private replace(line: BillLine, counted: BillLine): void {
    this.form.updateLines((each) => (each === line ? counted : each));
  }

  private async refuse(piece: CountedPiece, outcome: 'full' | 'absent'): Promise<void> {
    const report = outcome === 'full' ? scanFeedback.full : scanFeedback.notOnBill;
    if (!this.options.confirmsMisfits?.()) return report();
    const goods = await container.resolve(GoodsDao).getGoodsWithID(piece.styleid);
    report([goods?.name, piece.color?.name, piece.size?.name].filter(Boolean).join('/'));
  }

  @action protected setScanned(rowKey: string): void {
    this.scannedRow = { rowKey };
  }

  private sumOf(field: keyof BillLine): number {
    return numberUtil.toFixed(sumField(this.form.skus, field), getNumRound());
  }
}
