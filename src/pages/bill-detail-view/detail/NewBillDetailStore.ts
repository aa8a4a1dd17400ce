/*
 * Extends the side panel's bill store with what the full page needs: the customer's balance and
 * price type, the goods records, group numbers, a size-column layout and saving. `prepare`
 * completes a loaded bill with its partner and lines; from these `styles` joins each style with
 * its goods record, and `listData` lays them out. A save sends back the whole bill as it was
 * loaded, so a load has to come first. The changes are announced but not loaded here, so a caller
 * that wants to see them loads again.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { isStoredAlready } from '@client/base/request/Submission';
import { loadStored } from '@client/base/storage/loadStored';
import { isFlag } from '@client/base/storage/shapes';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import type { BillPartner } from '@/billing/billRecord';
import { GoodsRecords } from '@/billing/goods/GoodsRecords';
import { MatSvc } from '@/billing/goods/MatSvc';
import { ownPriceType } from '@/billing/goods/priceTypes';
import { isOtherCharge } from '@/billing/lines/billLine';
import { partnerOf, remarkOf, type SavedBill, type SavedLine } from '@/billing/SavedBill';
import { newHashKey } from '@/billing/save/BillSaver';
import { getSizeHeaderCacheKey } from '@/billing/tools/toolSettingKeys';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BillDetailStore } from './BillDetailStore';
import { type StyleEntry, withColorRows } from './styleEntries';

/** The fields that a save changes. `isFile`: only the attachments. */
export interface SaveFields {
  remark?: string;
  fileid?: string;
  isFile?: boolean;
  /**
   * Takes other fields of the bill, such as a payment, which are sent as given.
   */
  [field: string]: unknown;
}

/** The bill of the detail page. Beyond the side panel it knows the customer and the goods records, and can save. */
@injectable()
export class NewBillDetailStore extends BillDetailStore {
  /** Sizes are columns, as the user has chosen in the tools of the kind's form. */
  @observable showSizeHeader = false;

  constructor(
    private readonly goods: GoodsRecords,
    private readonly matSvc: MatSvc,
    private readonly colorsizeDao: ColorSizeDao,
  ) {
    super();
    // MobX needs this call in the constructor of each class that has decorators of its own, after
    // `super()`.
    makeObservable(this);
  }

  override async loadSettings(): Promise<void> {
    // The setting is stored per user and bill type, so both must be known by now.
    const key = getSizeHeaderCacheKey(this.userStore.user?.id, this.billType);
    const [isOn] = await Promise.all([loadStored(key, isFlag), super.loadSettings()]);
    runInAction(() => {
      this.showSizeHeader = Boolean(isOn);
    });
  }

  protected override async prepare(bill: SavedBill) {
    const details = [...(bill.details ?? [])];
    // The three run side by side, and if one fails, so does the whole. The result of the goods
    // load isn't used, because `styles` reads the records from `goods`. Other charges aren't goods
    // and are not looked up.
    const [partner, lines] = await Promise.all([
      this.loadPartner(bill),
      this.bizParamStore.isSaleGroup() ? this.withGroupNumbers(details) : details,
      this.goods.load(
        details.filter((line) => !isOtherCharge(line)).map((line) => line.mat_propdres_styleid),
      ),
    ]);
    return { lines, partner };
  }

  private async loadPartner(bill: SavedBill): Promise<BillPartner | undefined> {
    const partner = partnerOf(bill);
    if (!partner) return undefined;
    const query = { shopid: bill.shopid, dwid: partner.id };
    const { balance, score, pricetype } = await this.api.fetchCustomerBalanceAndScore(query);
    return { ...partner, balance, score, pricetype };
  }

  private async withGroupNumbers(lines: SavedLine[]): Promise<SavedLine[]> {
    const sizeIds = [...new Set(lines.map((line) => String(line.mat_propdres_sizeid)))];
    const sizes = await this.colorsizeDao.getSizeItemsWithSids(sizeIds);
    const piecesBySize = new Map(sizes.map(({ sid, num }) => [sid, num]));
    // 30 pieces in groups of 12 give 2 groups, and -30 give -2, as the fraction is cut off. A
    // number that was saved with the line takes precedence, even 0. A line whose size has no group
    // number stays as it is, which also avoids dividing by zero.
    return lines.map((line) => {
      const numberOfGroup = piecesBySize.get(String(line.mat_propdres_sizeid));
      if (!numberOfGroup || isOtherCharge(line)) return line;
      const groupnum = line.groupnum ?? Math.trunc(decimalMath.divide(line.num, numberOfGroup));
      return { ...line, numberOfGroup, groupnum };
    });
  }

  /** The styles with their goods records, and with their list price for the customer. */
  @computed private get styles(): StyleEntry[] {
    const priceType = ownPriceType(this.customerInfo?.pricetype);
    const priceField = priceType ? (`stdprice${priceType}` as const) : this.matSvc.getDefaultPriceTypeKey();
    return [...this.spuMap].map(([styleId, { overData, data }]) => {
      // A style without a record keeps its row, only without a list price.
      const matModel = this.goods.matModelsMap.get(styleId);
      return { overData: { ...overData, originalPrice: matModel?.[priceField] }, data, matModel };
    });
  }

  override get listData() {
    return this.showSizeHeader
      ? this.styles.map((entry) => withColorRows(entry, this.sysSetting))
      : this.styles;
  }

  /** Saves the bill as it was loaded, with the given fields over it. */
  async save(fields: SaveFields): Promise<void> {
    const { data: bill, detail } = this;
    if (!bill || !detail.save) throw new Error(i18n.t('saveFailedRetry'));
    // An empty remark is kept and so clears the old one; only a missing one falls back to the
    // bill's.
    const remark = fields.remark ?? remarkOf(bill);
    try {
      // The order of the entries matters: `fields` overrides the loaded bill, and the remark and
      // attachments come last, so that an undefined value in `fields` can't erase them.
      const result = await detail.save({
        action: 'edit',
        ...bill,
        pk: this.billId,
        details: [...(bill.details ?? [])],
        hashkey: newHashKey(this.userStore.getUserIdentifier()),
        ...fields,
        remark,
        rem: remark,
        fileid: fields.fileid ?? bill.fileid,
      });
      kwlog(`res-----${JSON.stringify(result)}`);
    } catch (error) {
      kwlog(`error-----${JSON.stringify((error as Error).message)}`);
      // The error may mean that the bill was stored after all. Then the others must hear of the
      // change, though the caller still gets the error.
      if (isStoredAlready(error)) this.announceChange();
      throw error;
    }
    this.announceChange();
  }

  /** Reduces the lines to what has been delivered. */
  async deleteOweAndReopen(): Promise<void> {
    const { code, data, msg } = await this.api.deleteOweAndReopen({ pk: this.billId });
    // The code may be a number or a string. Missing data is a failure even with code 0.
    if (Number(code) !== 0 || !data) throw new Error(msg || i18n.t('sale_bill_split_owe_no_permission'));
    this.announceChange();
  }
}
