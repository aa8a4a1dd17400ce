import { alertHelper } from '@client/base/dialogs/alertHelper';
import { sameId } from '@client/base/util/sameId';
import { toError } from '@client/platform/crash-report/toError';
import { action, makeObservable } from 'mobx';
import type { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import type { UserStore } from '@/core/session/UserStore';
import { countOrdered } from '../counting/countedLines';
import { isPartnerId } from '../goods/billKinds';
import type { GoodsRecords } from '../goods/GoodsRecords';
import type { MatSvc } from '../goods/MatSvc';
import { isReturnedQuantity } from '../goods/returnCheck';
import { kindOf } from '../kinds/allKinds';
import type { LineChange } from '../lines/BillLines';
import type { BillLine, MatModel, StyleGroup } from '../lines/billLine';
import { findGroup } from '../lines/groups';
import { tagsOf } from '../lines/lineCodes';
import { inBaseUnit } from '../lines/units';
import type { Pricing } from '../money/pricing';
import { configSku, type NewLineOptions, priceScannedLine, type SkuRecords } from './configSku';
import { LOCATION_CODE_HANDLED } from './locationScan';
import { type BuiltLines, buildSKUByCode, type ScanHost } from './lookUpCode';
import { ScanGate, type ScanInput } from './ScanGate';
import { scanFeedback } from './scanFeedback';

/** What scanning needs of its form. Steps that a form may override are called on the form. */
export interface ScanForm extends ScanHost {
  readonly customerItemValue: string;
  readonly pricing: Pricing;
  readonly useByGroup: boolean;
  readonly isAllowReturnGoods: boolean;
  readonly matSvc: MatSvc;
  readonly scanDataSvc: ScanDataSvc;
  readonly usertStore: Pick<UserStore, 'showScanRetrnNumTip'>;
  readonly skus: readonly BillLine[];
  spus: StyleGroup[];
  tryHandleLocationCode(code: string): Promise<boolean>;
  handleBarCode(code: string, inputType: ScanInput): Promise<unknown>;
  handleBarCodeSku(
    skus: readonly BillLine[] | undefined,
    sku: BillLine,
    matModel: MatModel,
    pricedFor: string,
  ): Promise<void>;
  completeScannedLines(lines: readonly BillLine[]): Promise<void>;
  batchSaveSKU(lines: readonly BillLine[], matModel: MatModel): StyleGroup[];
  changeLine(line: BillLine, change: LineChange): void;
  updateLines(change: (line: BillLine) => BillLine): void;
  handleTotalSumToPayway(): void;
  showBarCodeSuccess(line: BillLine): Promise<void>;
  checkReturnNumBySku(line: BillLine): Promise<string | undefined>;
  loadSecondSaleGoodsData(): void;
}

const logFailure = (name: string) => (error: unknown) => kwlog(`${name}: ${error}`);

/** Turns scanned codes into lines of a bill. */
export class BillScanner {
  readonly gate = new ScanGate();

  constructor(
    private readonly form: ScanForm,
    private readonly goods: GoodsRecords,
  ) {
    makeObservable(this);
  }

  /** Handles a code, tells the user the outcome and opens the gate again. Never rejects. */
  async handleWithFeedback(code: string, inputType: ScanInput): Promise<void> {
    try {
      await this.form.handleBarCode(code, inputType);
      this.form.handleTotalSumToPayway();
      this.gate.setScanEnable(true);
    } catch (error) {
      scanFeedback.failed(toError(error), () => this.gate.setScanEnable(true));
    }
  }

  /** Resolves with the first new line, which may still be on its way into the bill. */
  async handle(code: string): Promise<BillLine | typeof LOCATION_CODE_HANDLED> {
    const { form } = this;
    if (await form.tryHandleLocationCode(code)) return LOCATION_CODE_HANDLED;
    const start = Date.now();
    const pricedFor = form.customerItemValue;
    const claim = this.gate.newClaim();
    try {
      const { sku, skus, matModel } = await buildSKUByCode(
        form,
        code,
        !form.goodsWanted && form.isAllowReturnGoods,
        claim,
      );
      await form.completeScannedLines(skus?.length ? skus : [sku]);
      this.goods.remember(matModel);
      form
        .handleBarCodeSku(skus, sku, matModel, pricedFor)
        .catch(logFailure('handleBarCodeSku'))
        .finally(claim.release);
      kwlog(`pda debug -- handleBarCode end time diff:  ${Date.now() - start}`);
      return sku;
    } catch (error) {
      claim.release();
      throw error;
    }
  }

  /** The lines of a code, which are not added to the bill. */
  buildLines(code: string, isReturn: boolean): Promise<BuiltLines> {
    const claim = this.gate.newClaim();
    return buildSKUByCode(this.form, code, isReturn, claim).finally(claim.release);
  }

  /** A priced line, which is not added to the bill. */
  buildLine(sku: SkuRecords, options: Omit<NewLineOptions, 'held'>): Promise<BillLine> {
    return configSku(sku, this.form.pricing, { ...options, held: this.linesOfStyle(sku.matModel) });
  }

  /**
   * Adds lines of one style, unless area control forbids it for the customer. They are priced again if the bill's
   * customer is no longer `pricedFor`.
   */
  async addForCustomer(lines: readonly BillLine[], matModel: MatModel, pricedFor: string): Promise<void> {
    const { form } = this;
    if (kindOf(form.billType)?.hasAreaControl && isPartnerId(form.customerItemValue)) {
      try {
        await form.matSvc.validateStyleSelection(Number(form.customerItemValue), [Number(matModel.id)]);
      } catch (error) {
        return alertHelper.alert(toError(error));
      }
    }
    const { customerItemValue, pricing } = form;
    if (customerItemValue === pricedFor) return this.add(lines, matModel);
    const held = this.linesOfStyle(matModel);
    const repriced = await Promise.all(lines.map((line) => priceScannedLine(line, matModel, pricing, held)));
    return this.addForCustomer(repriced, matModel, customerItemValue);
  }

  /** Adds lines of one style and announces the first. */
  @action add(lines: readonly BillLine[], matModel: MatModel) {
    const { form } = this;
    form.spus = form.batchSaveSKU(lines, matModel);
    form.handleTotalSumToPayway();
    if (lines[0]) form.showBarCodeSuccess(lines[0]).catch(logFailure('showBarCodeSuccess'));
    form.loadSecondSaleGoodsData();
  }

  async announce(line: BillLine): Promise<void> {
    const warning = await this.form.checkReturnNumBySku(line);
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

  /** Whether a piece with this code is on the bill, or on its way there. */
  hasUniCode(code: string): boolean {
    const { scanDataSvc, skus, keepsCodes } = this.form;
    if (this.gate._pendingUniCodes.has(code)) return true;
    // A saved piece can come back on a sale or a purchase: there the server's history decides.
    return keepsCodes
      ? skus.some((line) => tagsOf(line).includes(code))
      : scanDataSvc.billHasSameUniCodeSku(skus, code);
  }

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
    form.changeLine(count.line, count.change);
    scanFeedback.added(count.line);
  }

  private linesOfStyle({ id }: MatModel) {
    return findGroup(this.form.spus, id)?.details;
  }
}
