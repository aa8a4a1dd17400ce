import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { sumField } from '@client/base/math/sumField';
import { sameId } from '@client/base/util/sameId';
import { action, computed, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import { isPartnerId } from '@/billing/goods/billKinds';
import { GoodsRecords } from '@/billing/goods/GoodsRecords';
import { MatSvc } from '@/billing/goods/MatSvc';
import { isReturnedQuantity } from '@/billing/goods/returnCheck';
import { kindOf } from '@/billing/kinds/allKinds';
import { type BillLine, isSingleSkuMat, type MatModel, unitOf } from '@/billing/lines/billLine';
import { mergeLines, takeEntry } from '@/billing/lines/mergeLines';
import { lineAmount } from '@/billing/money/lineAmount';
import type { Pricing } from '@/billing/money/pricing';
import { pageRounding, round } from '@/billing/money/rounding';
import { codeError } from '@/billing/scan/codeError';
import { configSku } from '@/billing/scan/configSku';
import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import { checksUniqueCodes, serverAllowsCode } from '@/billing/scan/uniqueCodes';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import type { Color } from '@/core/database/entities/Color';
import type { Customer } from '@/core/database/entities/Customer';
import type { Size } from '@/core/database/entities/Size';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';

export const TAKING_TAB = 0;
export const RETURNING_TAB = 1;

/** The local records behind a code. */
export interface ScannedSku {
  matModel: MatModel;
  color: Color;
  size: Size;
  uniCode?: string;
}

/** Decimals of real prices and amounts. The bill rounds the lines again by its own settings. */
const MONEY_DIGITS = 2;

/** The lines of a bill while goods are scanned into it. Scans must be handled one after another. */
@injectable()
export class ScanBillingStore {
  /** Its `skus` are replaced by a new list with every change. */
  @observable.ref billingParam: ScanBillingParams = {};
  /** The lines that were added or changed on this page, the latest first. */
  @observable.ref scannedLines: readonly BillLine[] = [];
  @observable tabIndex = TAKING_TAB;
  @observable.ref dwxx?: Customer;

  constructor(
    private readonly matSvc: MatSvc,
    private readonly customerDao: CustomerDao,
    private readonly goodsRecords: GoodsRecords,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
    private readonly scanDataSvc: ScanDataSvc,
  ) {
    makeObservable(this);
  }

  @action setBillingParam(billingParam: ScanBillingParams = {}) {
    this.billingParam = billingParam;
    this.scannedLines = [];
    this.tabIndex = billingParam.isOnlyReturnGoods ? RETURNING_TAB : TAKING_TAB;
  }

  @action setTabIndex(tabIndex: number) {
    this.tabIndex = tabIndex;
  }

  @action setDwxx(dwxx: Customer | undefined) {
    this.dwxx = dwxx;
  }

  get skus(): readonly BillLine[] {
    return this.billingParam.skus ?? [];
  }

  @computed get totalNum(): number {
    return sumField(this.skus, 'num');
  }

  /** Whether the user chooses between taking and returning. */
  get hasTabs(): boolean {
    const { isOnlyReturnGoods } = this.billingParam;
    return !isOnlyReturnGoods && this.isKind(BillType.Sale, BillType.Purchase, BillType.PurchaseBatch);
  }

  /** Adds the goods of a code and resolves with the first new line. A rejection leaves the lines unchanged. */
  async setupSKUFormCode(code: string, isReturn = false): Promise<BillLine> {
    return this.handleSKUByMat(await this.lookUp(code, isReturn), isReturn);
  }

  /** Rejects, with a message for the user, when the code names nothing that may go onto the bill. */
  async lookUp(code: string, isReturn: boolean): Promise<ScannedSku> {
    const { dwxxId, skus, ...context } = this.billingParam;
    kwlog(`setupSKUFormCode:billingParam:${JSON.stringify({ ...context, dwxxId, lines: skus?.length })}`);
    const usesUniCodes = this.bizParamsStore.isEnableUinCode();
    if (usesUniCodes && this.billHasSameUniCodeSku(code)) throw new Error(i18n.t('uniqueCodeUsed'));
    const result = await this.scanDataSvc.loadStyleResultByCode(code);
    if (!result) throw codeError('noGoodsForCode', code);
    if (usesUniCodes && !(await this.uniCodeValid(code, isReturn))) throw new Error(i18n.t('uniqueCodeUsed'));

    const [matModel, partner] = await Promise.all([
      this.goodsRecords.read(result.styleid),
      isPartnerId(dwxxId) ? this.customerDao.getCustomerWithID(dwxxId) : undefined,
    ]);
    const { color, size, uniCode } = result;
    kwlog(`setupSKUFormCode:${code} ${JSON.stringify([matModel?.id, color?.sid, size?.sid, partner?.id])}`);
    this.setDwxx(partner);
    if (!matModel || !color || !size) throw codeError('goodsMissingOnDevice', code);
    return { matModel, color, size, uniCode };
  }

  async uniCodeValid(code: string, isReturn = this.tabIndex === RETURNING_TAB): Promise<boolean> {
    const { billType } = this.billingParam;
    if (billType === undefined || this.billHasSameUniCodeSku(code)) return false;
    return !checksUniqueCodes(billType) || serverAllowsCode(code, billType, !isReturn);
  }

  /** The lines of a saved bill carry their codes in `uniCodes`. */
  billHasSameUniCodeSku(code: string): boolean {
    const { scanDataSvc, skus } = this;
    return (
      scanDataSvc.billHasSameUniCodeSku(skus, code) ||
      scanDataSvc.billHasSameUniCodeSku(skus, code, 'uniCodes')
    );
  }

  /** Adds the scanned size, or every size in a group scan. Nothing is merged before all lines have passed. */
  async handleSKUByMat(scanned: ScannedSku, isReturn: boolean): Promise<BillLine> {
    const { matModel } = scanned;
    const { dwxxId, isScanByGroup } = this.billingParam;
    if (isPartnerId(dwxxId) && kindOf(this.billingParam.billType)?.hasAreaControl) {
      await this.matSvc.validateStyleSelection(Number(dwxxId), [Number(matModel.id)]);
    }
    const sizes = isScanByGroup && matModel.sizeItems?.length ? matModel.sizeItems : [scanned.size];
    const lines = await Promise.all(sizes.map((size) => this.buildLine(scanned, size, isReturn)));
    for (const line of lines) await this.billingParam.checkOrWrapFunc?.(line);
    this.saveSKU(lines, matModel);
    return lines[0]!;
  }

  private async buildLine(scanned: ScannedSku, size: Size, isReturn: boolean): Promise<BillLine> {
    const { matModel, color } = scanned;
    const { pricing } = this;
    const held = this.linesOfStyle(matModel.id);
    // A unique code names one piece, so only the line of its own size carries it.
    const uniCode = size.sid === scanned.size.sid ? scanned.uniCode : undefined;
    const scannedLine = await configSku({ matModel, color, size }, pricing, { isReturn, uniCode, held });
    const inUnit = { ...scannedLine, ...(held[0] && unitOf(held[0])) };
    const line = { ...inUnit, total: lineAmount(inUnit, MONEY_DIGITS) };

    const { dwxxId } = this.billingParam;
    const { salesBackExpire } = this.matSvc;
    if (isReturn && this.isKind(BillType.Sale) && isPartnerId(dwxxId) && salesBackExpire) {
      await this.matSvc.handleSkuForBackExpire(line, dwxxId, salesBackExpire);
    }
    return line;
  }

  /** In quick billing a return of a single-SKU style cancels its sale. */
  saveSKU(lines: readonly BillLine[], goods: MatModel): void {
    const quick = this.bizParamsStore.isQuickBilling()
      ? { isSingleSkuMat: isSingleSkuMat(goods) }
      : undefined;
    const skus = [...this.skus];
    for (const line of lines) {
      this.matSvc.mergeSameStyle(
        skus,
        { ...line, ...quick },
        quick?.isSingleSkuMat,
        this.billingParam.isChgRestNum,
      );
    }
    this.setSkus(skus);
  }

  /** Adds the lines of the colour and size page. With `append` none is merged. */
  batchUpdateGoods(append: boolean, lines: readonly BillLine[]): void {
    const { isChgRestNum: keepRestNum } = this.billingParam;
    const byGroup = this.bizParamsStore.isSaleGroup();
    this.setSkus(
      mergeLines(this.skus, lines, {
        appendOnly: append,
        take: takeEntry,
        skipOwed: true,
        keepRestNum,
        byGroup,
      }),
    );
  }

  /** The ids, quantity and list amount of one scan, without checks and without adding it. */
  async getSkuInfoByCode(code: string, isReturn = false): Promise<BillLine> {
    const { dwxxId } = this.billingParam;
    const [result, partner] = await Promise.all([
      this.scanDataSvc.loadStyleResultByCode(code),
      isPartnerId(dwxxId) ? this.customerDao.getCustomerWithID(dwxxId) : undefined,
    ]);
    if (!result) throw codeError('noGoodsForCode', code);
    const { dataIndex } = this.matSvc.getPriceTypeKey({ customerPriceKey: partner?.pricetype });
    const goods = await this.goodsRecords.read(result.styleid);
    const sign = isReturn ? -1 : 1;
    const hand = this.bizParamsStore.isSaleGroup() && {
      groupnum: sign,
      numberOfGroup: result.size?.num || 1,
    };
    const num = hand ? sign * hand.numberOfGroup : sign;
    return {
      mat_propdres_styleid: result.styleid,
      mat_propdres_colorid: result.colorid,
      mat_propdres_sizeid: result.sizeid,
      ...hand,
      num,
      total: round(decimalMath.times(goods?.[dataIndex], num), MONEY_DIGITS),
    };
  }

  /** The warning when the bill returns more of the line's style than the partner bought. */
  async checkReturnNumBySku(line: BillLine): Promise<string | undefined> {
    const { dwxxId, billType } = this.billingParam;
    if (!this.userStore.showScanRetrnNumTip || !isReturnedQuantity(line.num, billType)) return undefined;
    return this.matSvc.checkReturnQuantities(this.linesOfStyle(line.mat_propdres_styleid), dwxxId, billType);
  }

  private get pricing(): Pricing {
    const { billType = BillType.Sale, priceTypeSid, maindiscount } = this.billingParam;
    const rounding = pageRounding(this.bizParamsStore);
    const discountPriceRound = String(Math.min(MONEY_DIGITS, Number(rounding.discountPriceRound)));
    return {
      billType,
      priceTypeSid,
      maindiscount,
      customer: this.dwxx,
      rounding: { ...rounding, discountPriceRound, skuPriceRound: String(MONEY_DIGITS) },
    };
  }

  private isKind(...kinds: BillType[]): boolean {
    return kinds.some((kind) => kind === this.billingParam.billType);
  }

  private linesOfStyle(styleId: BillLine['mat_propdres_styleid']): BillLine[] {
    return this.skus.filter((line) => sameId(line.mat_propdres_styleid, styleId));
  }

  /** Merging keeps the identity of the lines that it leaves alone. */
  @action private setSkus(skus: BillLine[]) {
    const before = new Set(this.skus);
    const after = new Set(skus);
    const changed = skus.filter((line) => !before.has(line));
    this.scannedLines = [...changed, ...this.scannedLines.filter((line) => after.has(line))];
    this.billingParam = { ...this.billingParam, skus };
  }
}
