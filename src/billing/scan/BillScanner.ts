import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { action, makeObservable, observable } from 'mobx';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import type { UserStore } from '@/core/session/UserStore';
import { BillType } from '../BillType';
import type { BillPartner } from '../billRecord';
import { countOrdered } from '../counting/countedLines';
import type { GoodsRecords } from '../goods/GoodsRecords';
import type { MatSvc } from '../goods/MatSvc';
import { isReturnedQuantity } from '../goods/returnCheck';
import { kindOf } from '../kinds/allKinds';
import type { LineChange } from '../lines/BillLines';
import type { BillLine, MatModel, StyleGroup } from '../lines/billLine';
import { findGroup, sameFields } from '../lines/groups';
import { tagsOf } from '../lines/lineCodes';
import { lineRowKey } from '../lines/listRows';
import { inBaseUnit } from '../lines/units';
import type { Pricing } from '../money/pricing';
import { BillClosedError } from './BillClosedError';
import { codeError } from './codeError';
import { configSku, type NewLineOptions, priceScannedLine, type SkuRecords } from './configSku';
import { LOCATION_CODE_HANDLED } from './locationScan';
import { lookUpCode, type ScannedGoods } from './lookUpCode';
import { type CodeClaim, ScanGate } from './ScanGate';
import { scanFeedback } from './scanFeedback';
import { checksUniqueCodes, holdsPiece, serverAllowsCode } from './uniqueCodes';

/** What scanning needs of its form: its settings, its lines, and the steps that a form may override. */
export interface ScanForm {
  readonly isSaving: boolean;
  readonly billType: BillType;
  readonly customer?: BillPartner;
  readonly customerItemValue: string;
  readonly pricing: Pricing;
  /** False while returns are scanned. */
  readonly goodsWanted: boolean;
  readonly isAllowReturnGoods: boolean;
  readonly isScanByGroup: boolean;
  readonly useByGroup: boolean;
  readonly requiresPackSize: boolean;
  /** Unique codes stay on their lines, and are checked only against those. */
  readonly keepsCodes: boolean;
  /** The saved bill that the form changes. */
  readonly savedId?: Id;
  /** Return limit in days; 0 means none. */
  readonly salesBackExpire: number;
  readonly matSvc: MatSvc;
  readonly scanDataSvc: ScanDataSvc;
  readonly usertStore: Pick<UserStore, 'showScanRetrnNumTip'>;
  readonly skus: readonly BillLine[];
  spus: StyleGroup[];
  changeLine(line: BillLine, change: LineChange): void;
  updateLines(change: (line: BillLine) => BillLine): void;

  /** Opens the page of a code that names no goods. Returns whether the form takes the code so. */
  openPageOf?(code: string): boolean;
  tryHandleLocationCode(code: string): Promise<boolean>;
  saveCustomerItem(customer: BillPartner): void;
  completeScannedLines(lines: readonly BillLine[]): Promise<void>;
  batchSaveSKU(lines: readonly BillLine[], matModel: MatModel): StyleGroup[];
  handleTotalSumToPayway(): void;
  loadSecondSaleGoodsData(): void;
}

export interface ScanOptions {
  /** Default: the direction that the form's scanner is set to. */
  isReturn?: boolean;
  /** Takes the goods of a barcode, in place of the bill. A unique code is one piece, and always goes on the bill. */
  onBarcode?(goods: ScannedGoods): Promise<void> | void;
}

/** The priced lines of a code. */
interface NewLines {
  lines: BillLine[];
  /** Settles when they are on the bill. Rejects when they may not be. */
  added: Promise<void>;
}

export interface BuiltLines {
  /** The first line. */
  sku: BillLine;
  /** All lines of a group scan. */
  skus?: BillLine[];
  matModel: MatModel;
}

/** Turns scanned codes into lines of a bill: what a code names, whether it may go on the bill, and which line it makes. */
export class BillScanner {
  readonly gate = new ScanGate();
  /** The list row of the line that the last scan has changed. Each scan sets a new object. */
  @observable.ref scannedRow?: { rowKey: string };
  /** Identifies the bill in the form. */
  @observable.ref bill = {};

  constructor(
    private readonly form: ScanForm,
    private readonly goods: GoodsRecords,
  ) {
    makeObservable(this);
  }

  /** The form holds another bill from now on. Codes that are still being looked up were scanned for the last one. */
  startBill() {
    this.bill = {};
  }

  private requireOpen(bill: object) {
    if (bill !== this.bill || this.form.isSaving) throw new BillClosedError();
  }

  // The ways in

  /** Handles a code, tells the user the outcome and opens the gate again. Never rejects. */
  async handleWithFeedback(code: string): Promise<void> {
    try {
      await this.handle(code);
      this.form.handleTotalSumToPayway();
      this.gate.setScanEnable(true);
    } catch (error) {
      scanFeedback.failed(toError(error), () => this.gate.setScanEnable(true));
    }
  }

  /** Resolves with the first new line, which may still be on its way into the bill. */
  async handle(code: string): Promise<BillLine | typeof LOCATION_CODE_HANDLED> {
    const start = Date.now();
    const scanned = await this.scan(code);
    if (!scanned) return LOCATION_CODE_HANDLED;
    scanned.added.catch(scanFeedback.refused);
    kwlog(`pda debug -- handleBarCode end time diff:  ${Date.now() - start}`);
    return scanned.lines[0]!;
  }

  /** Resolves with the new lines once they are on the bill; without any when the code was not for lines. */
  async add(code: string, options?: ScanOptions): Promise<BillLine[]> {
    const scanned = await this.scan(code, options);
    await scanned?.added;
    return scanned?.lines ?? [];
  }

  /** The lines of a code, which are not added to the bill. */
  async buildLines(code: string, isReturn: boolean): Promise<BuiltLines> {
    const { bill } = this;
    const claim = this.gate.newClaim();
    try {
      const goods = await this.findGoods(code, isReturn, claim);
      const lines = await this.linesOf(goods, code, isReturn);
      this.requireOpen(bill);
      return { sku: lines[0]!, ...(this.form.isScanByGroup && { skus: lines }), matModel: goods.matModel };
    } finally {
      claim.release();
    }
  }

  // From a code to its lines on the bill

  /** Resolves with nothing for a code that names no goods. Rejects with a message for the user. */
  private async scan(
    code: string,
    { isReturn = !this.form.goodsWanted, onBarcode }: ScanOptions = {},
  ): Promise<NewLines | undefined> {
    const { form, bill } = this;
    if (form.openPageOf?.(code) || (await form.tryHandleLocationCode(code))) return undefined;
    const returns = isReturn && form.isAllowReturnGoods;
    const pricedFor = form.customerItemValue;
    const claim = this.gate.newClaim();
    try {
      const goods = await this.findGoods(code, returns, claim);
      if (onBarcode && !goods.uniCode) return { lines: [], added: Promise.resolve(onBarcode(goods)) };
      const lines = await this.linesOf(goods, code, returns);
      await form.completeScannedLines(lines);
      this.goods.remember(goods.matModel);
      const added = this.addForCustomer(lines, goods.matModel, pricedFor, bill).finally(claim.release);
      return { lines, added };
    } catch (error) {
      claim.release();
      throw error;
    }
  }

  /** The goods of a code, if they may go on the bill. */
  private async findGoods(code: string, isReturn: boolean, claim: CodeClaim): Promise<ScannedGoods> {
    const goods = await lookUpCode(code, this.form.billType !== BillType.check);
    // Intended: an ordinary barcode is checked but not reserved. Two quick scans of it are two pieces.
    const [isAllowed] = await Promise.all([
      this.allowsCode(code, isReturn, goods.uniCode ? claim : undefined),
      this.refreshCustomer(),
    ]);
    if (!isAllowed) throw new Error(i18n.t('uniqueCodeUsed'));
    return goods;
  }

  /** Whether lines carry the unique codes of their pieces. */
  private get tracksPieces(): boolean {
    const { keepsCodes, billType } = this.form;
    return container.resolve(BizParamsStore).isEnableUinCode() && (keepsCodes || checksUniqueCodes(billType));
  }

  /**
   * False for a piece that is on the bill already, or that its earlier bills rule out. With a `claim` the code is
   * reserved from now on, so that a second scan of it is refused.
   */
  async allowsCode(code: string, isReturn: boolean, claim?: CodeClaim): Promise<boolean> {
    if (!this.tracksPieces) return true;
    if (this.gate._pendingUniCodes.has(code) || holdsPiece(this.form, code, isReturn)) return false;
    claim?.reserve(code);
    return serverAllowsCode(code, this.form, !isReturn);
  }

  /** Whether a piece with this code is on the bill, or on its way there. */
  hasUniCode(code: string): boolean {
    const { scanDataSvc, skus, keepsCodes } = this.form;
    if (this.gate._pendingUniCodes.has(code)) return true;
    // A piece of the saved bill can come back on it.
    return keepsCodes
      ? skus.some((line) => tagsOf(line).includes(code))
      : scanDataSvc.billHasSameUniCodeSku(skus, code);
  }

  /** The partner's record may have been synchronised since it was chosen. */
  private async refreshCustomer() {
    const id = this.form.customer?.id;
    const record = isIdSet(id) && (await container.resolve(CustomerDao).getCustomerWithID(id));
    const { customer } = this.form;
    if (!record || !customer || !sameId(customer.id, id)) return;
    const fresh = { ...customer, ...record };
    if (!sameFields(fresh, customer)) this.form.saveCustomerItem(fresh);
  }

  /** One line or, in group mode, one line for each size of the colour. */
  private async linesOf({ matModel, color, size, uniCode }: ScannedGoods, code: string, isReturn: boolean) {
    const { billType, customer, isScanByGroup, salesBackExpire, matSvc } = this.form;
    const sizes = isScanByGroup ? (matModel.sizeItems ?? []) : [size];
    if (!sizes.length) throw codeError('goodsMissingOnDevice', code);
    const lines = await Promise.all(
      sizes.map((each) =>
        // A unique code names one piece, so only the line of its own size carries it.
        this.buildLine(
          { matModel, color, size: each },
          { isReturn, uniCode: each.sid === size.sid ? uniCode : undefined },
        ),
      ),
    );
    if (billType === BillType.Sale && isReturn && isIdSet(customer?.id) && salesBackExpire)
      await matSvc.handleSkusForBackExpire(lines, customer.id, salesBackExpire, { billType });
    return lines;
  }

  /** A priced line, which is not added to the bill. */
  async buildLine(sku: SkuRecords, options: Pick<NewLineOptions, 'isReturn' | 'uniCode'>): Promise<BillLine> {
    const { pricing, requiresPackSize } = this.form;
    const held = this.linesOfStyle(sku.matModel);
    const line = await configSku(sku, pricing, { ...options, held, requiresPackSize });
    return line._fromUniCode && !this.tracksPieces ? { ...line, _fromUniCode: undefined } : line;
  }

  /**
   * Adds lines of one style. Rejects when area control forbids it for the customer. They are priced again if the bill's
   * customer is no longer `pricedFor`, and refused once the form's `bill` is being saved or has left it.
   */
  async addForCustomer(
    lines: readonly BillLine[],
    matModel: MatModel,
    pricedFor: string,
    bill = this.bill,
  ): Promise<void> {
    const { form } = this;
    if (kindOf(form.billType)?.hasAreaControl && isIdSet(form.customerItemValue))
      await form.matSvc.validateStyleSelection(Number(form.customerItemValue), [Number(matModel.id)]);
    this.requireOpen(bill);
    const { customerItemValue, pricing } = form;
    if (customerItemValue === pricedFor) return this.addLines(lines, matModel);
    const held = this.linesOfStyle(matModel);
    const repriced = await Promise.all(lines.map((line) => priceScannedLine(line, matModel, pricing, held)));
    return this.addForCustomer(repriced, matModel, customerItemValue, bill);
  }

  /** Adds lines of one style and announces the first. */
  @action addLines(lines: readonly BillLine[], matModel: MatModel) {
    const { form } = this;
    const before = new Set(form.skus);
    const groups = form.batchSaveSKU(lines, matModel);
    const styleId = lines[0]?.mat_propdres_styleid;
    if (styleId !== undefined)
      this.markScanned(
        styleId,
        findGroup(groups, styleId)?.details.findIndex((line) => !before.has(line)),
      );
    form.spus = groups;
    form.handleTotalSumToPayway();
    if (lines[0]) this.announce(lines[0]).catch(logFailure('showBarCodeSuccess'));
    form.loadSecondSaleGoodsData();
  }

  private markScanned(styleId: Id, skuIndex = -1) {
    this.scannedRow = { rowKey: lineRowKey(styleId, skuIndex) };
  }

  // What the user hears and sees

  async announce(line: BillLine): Promise<void> {
    const warning = await this.returnWarning(line);
    if (warning) scanFeedback.warning(warning);
    else scanFeedback.added(line, this.form.isScanByGroup ? 'color' : line.groupnum ? 'hand' : 'piece');
    kwlog(`pda debug -- showBarCodeSuccess playSound: ${Date.now()}`);
  }

  /** The warning when the returns of the line's style exceed what the partner bought. */
  async returnWarning(line: BillLine): Promise<string | undefined> {
    const { billType, customerItemValue, matSvc, usertStore } = this.form;
    if (!isReturnedQuantity(line.num, billType) || !usertStore.showScanRetrnNumTip) return undefined;
    const ofStyle = findGroup(this.form.spus, line.mat_propdres_styleid)?.details ?? [];
    return matSvc.checkReturnQuantities(ofStyle, customerItemValue, billType);
  }

  // Bills made from an order

  /** Counts a scanned piece onto a line that the bill has already. */
  @action count(piece: BillLine, allowExcess?: boolean) {
    const { form } = this;
    // A scan counts pieces, and all lines of a style have one unit.
    form.updateLines((line) =>
      sameId(line.mat_propdres_styleid, piece.mat_propdres_styleid) ? inBaseUnit(line) : line,
    );
    const count = countOrdered(form.skus, piece, { allowExcess, byGroup: form.useByGroup });
    if (count.outcome !== 'counted')
      return count.outcome === 'full' ? scanFeedback.full() : scanFeedback.notOnBill();
    const { mat_propdres_styleid: styleId } = count.line;
    this.markScanned(styleId, findGroup(form.spus, styleId)?.details.indexOf(count.line));
    form.changeLine(count.line, count.change);
    scanFeedback.added(count.line);
  }

  private linesOfStyle({ id }: MatModel) {
    return findGroup(this.form.spus, id)?.details;
  }
}
