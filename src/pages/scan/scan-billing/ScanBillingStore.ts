import { injectable } from '@client/base/container/storeContainer';
import { groupBy } from '@client/base/util/groupBy';
import { action, computed, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { type BillLine, getSKUKey, getSkuKey, hasUniqueCode, type MatModel } from '@/billing/lines/billLine';
import { tagsOf } from '@/billing/lines/lineCodes';
import type { ScanOptions } from '@/billing/scan/BillScanner';
import type { SkuRecords } from '@/billing/scan/configSku';
import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import { LineListStore } from './LineListStore';

export const TAKING_TAB = 0;
export const RETURNING_TAB = 1;

/** The bill line that a scanned line went into. Its direction differs where a return cancels a sale. */
function lineOf(scanned: BillLine, ofSku: readonly BillLine[]): BillLine | undefined {
  const codes = tagsOf(scanned);
  const isSameWay = (line: BillLine) => getSkuKey(line) === getSkuKey(scanned);
  return (
    ofSku.find((line) =>
      codes.length
        ? tagsOf(line).some((code) => codes.includes(code))
        : isSameWay(line) && !hasUniqueCode(line),
    ) ??
    ofSku.find(isSameWay) ??
    ofSku[0]
  );
}

/** Puts codes into a bill through the scanner of its form, and shows what came of them. */
@injectable()
export class ScanBillingStore {
  @observable.ref billingParam: ScanBillingParams = {};
  /** The lines of all scans, the latest first, as they were added. */
  @observable.ref private scanned: readonly BillLine[] = [];
  @observable tabIndex = TAKING_TAB;

  constructor(private readonly lineList: LineListStore) {
    makeObservable(this);
  }

  @action setBillingParam(billingParam: ScanBillingParams = {}) {
    this.billingParam = billingParam;
    this.scanned = [];
    this.tabIndex = billingParam.isOnlyReturnGoods ? RETURNING_TAB : TAKING_TAB;
    if (!billingParam.form) this.lineList.open(billingParam);
  }

  @action setTabIndex(tabIndex: number) {
    this.tabIndex = tabIndex;
  }

  get form(): CoreBillFormStore {
    return this.billingParam.form ?? this.lineList;
  }
  get skus(): readonly BillLine[] {
    return this.form.skus;
  }
  get hasScans(): boolean {
    return this.scanned.length > 0;
  }
  /** In pieces. */
  get totalNum(): number {
    return this.form.totalnum;
  }

  /** The bill's lines that were scanned or entered on this page, the latest first. */
  @computed get scannedLines(): readonly BillLine[] {
    const bySku = groupBy(this.skus, getSKUKey);
    return [...new Set(this.scanned.flatMap((line) => lineOf(line, bySku.get(getSKUKey(line)) ?? []) ?? []))];
  }

  /** Whether the user chooses between taking and returning. */
  get hasTabs(): boolean {
    const { isOnlyReturnGoods, billType } = this.billingParam;
    const hasReturns = [BillType.Sale, BillType.Purchase, BillType.PurchaseBatch].some(
      (kind) => kind === billType,
    );
    return !isOnlyReturnGoods && hasReturns && this.form.isAllowReturnGoods;
  }

  /** Adds the goods of a code and resolves with the first new line. A rejection leaves the lines unchanged. */
  async setupSKUFormCode(
    code: string,
    isReturn = false,
    onBarcode?: ScanOptions['onBarcode'],
  ): Promise<BillLine | undefined> {
    const lines = await this.form.scanner.add(code, { isReturn, onBarcode });
    this.addScanned(lines);
    return lines[0];
  }

  /** Adds the lines of the colour and size page. With `append` none is merged. */
  batchUpdateGoods(append: boolean, lines: readonly BillLine[]): void {
    const [first] = lines;
    if (!first) return;
    const { form } = this;
    const merging = { isDisableMerge: append, isSaleGroup: form.bizParamStore.isSaleGroup() };
    void form.setSkus(form.addStyleLines(first.mat_propdres_styleid, lines, merging));
    form.handleTotalSumToPayway();
    this.addScanned(lines);
  }

  /** The line of a code, which is not added. */
  async getSkuInfoByCode(code: string, isReturn = false): Promise<BillLine> {
    return (await this.form.buildSKUByCode(code, isReturn)).sku;
  }
  async handleSKUByMat({ matModel, color, size }: SkuRecords, isReturn = false): Promise<BillLine> {
    const line = await this.form.configSKU(matModel, color, size, isReturn);
    this.saveSKU(line, matModel);
    return line;
  }
  saveSKU(line: BillLine, goods: MatModel): void {
    this.form.saveSKU(line, goods);
    this.addScanned([line]);
  }
  uniCodeValid(code: string, isReturn = this.tabIndex === RETURNING_TAB): Promise<boolean> {
    return this.form.scanner.allowsCode(code, isReturn);
  }
  billHasSameUniCodeSku(code: string): boolean {
    return this.form.billHasSameUniCodeSku(code);
  }
  checkReturnNumBySku(line: BillLine): Promise<string | undefined> {
    return this.form.checkReturnNumBySku(line);
  }

  @action private addScanned(lines: readonly BillLine[]) {
    this.scanned = [...lines, ...this.scanned];
  }
}
