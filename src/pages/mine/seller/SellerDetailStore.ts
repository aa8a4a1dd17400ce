/*
 * Holds one staff member's record and pages through what they sold in a chosen period. A caller
 * names the person with setSeller, may change the period with updateDate, and then calls init,
 * which loads the record and the first page; both requests read sellerId when they are sent, so it
 * has to be set first. Each page passes through requestPage, which prepares the rows for their
 * pictures, and its totals end up in sumrow.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, type Period, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { StyleCodeSalesRow } from '@client/contract/saleSums';
import type { StaffRecord } from '@client/contract/staff';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { SellerApi } from '@/core/api/SellerApi';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { adaptiveImageColor, type PicturedLine } from '@/pages/bill-center/adaptiveImageColor';

export type SaleRow = StyleCodeSalesRow & PicturedLine;

/**
 * Being a function, it takes the moment of the call as the end of the period, not the moment the
 * module was loaded.
 */
export const thisMonth = (): Period => ({
  start: convertRangeToDate(TimeRangeValue.CURRENT_MONTH).start,
  end: new Date(),
});

/**
 * Drops the century and swaps the separators: "2004-05-01" becomes "04.05.01". An empty string
 * stays empty.
 */
const shortDate = (date: string) => date.slice(2).replaceAll('-', '.');

/** A staff member, and what they sold in a period. */
@injectable()
export class SellerDetailStore extends PageTableExtBaseStore<SaleRow> {
  @observable sellerId = '';
  @observable depname = '';
  /**
   * Observed by reference: MobX reports a new record but not a change inside the present one, so
   * the record must be replaced as a whole.
   */
  @observable.ref seller?: StaffRecord;
  @observable.ref sumrow?: Partial<SaleRow>;

  private readonly sellerRequests = new LatestRequest();

  constructor(
    private readonly sellerApi: SellerApi,
    private readonly saleSumApi: SaleSumApi,
    private readonly colorSizeDao: ColorSizeDao,
    private readonly goodsDao: GoodsDao,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    makeObservable(this);
    this.autoLoadEnable = false;
    runInAction(() => {
      this.useArray = true;
    });
    this.updateSearchConfig({ hidden: true, showDate: true });
    // Passes the function itself and not its result.
    this.period.startWith(thisMonth);
  }

  @computed get saleList(): SaleRow[] {
    return this.rows.map(({ originData }) => originData);
  }

  /** The period's dates in the form "24.05.01". */
  @computed get showDate(): { startDate: string; endDate: string } {
    return { startDate: shortDate(this.startDate), endDate: shortDate(this.endDate) };
  }

  /**
   * Clears the record, so that the previous person's details do not stand beside the new id. The
   * single action lets observers see the three fields change together.
   */
  setSeller(sellerId: string, depname = ''): void {
    runInAction(() => Object.assign(this, { sellerId, depname, seller: undefined }));
  }

  /** Loads the record, and then the first page of sales. */
  async init(): Promise<void> {
    await this.loadSeller();
    await this.loadSaleList(true);
  }

  async loadSeller(): Promise<void> {
    const isNewest = this.sellerRequests.start();
    const record = await this.sellerApi.getSellerMessage({ pk: this.sellerId, action: 'edit' });
    // If a later call has started in the meantime, this answer is dropped; otherwise a slow reply
    // could replace a newer one.
    if (!isNewest()) return;
    runInAction(() => {
      this.seller = { ...record, id: record.id || this.sellerId };
    });
  }

  /** The caller must reload the list. */
  updateDate({ start, end }: Period): void {
    this.setDate(dateUtil.stringFromDate(start), dateUtil.stringFromDate(end));
  }

  loadSaleList(refresh: boolean): Promise<SaleRow[]> {
    return this.load(refresh);
  }

  override setUpFilterSearchData(): void {}

  protected async requestPage({ filter }: ListQuestion) {
    // The filter is spread after the paging fields and the staff id, and would win over them if it
    // had the same keys. The sort fields come last and cannot be overridden; they put the biggest
    // amount first.
    const { dataList = [], sumrow } = await this.saleSumApi.fetchSaleSumByStyleCodeData({
      pagesize: this.pageSize,
      curpageno: this.pageNo,
      deliverId: this.sellerId,
      ...filter,
      sortField: 'mat_money',
      sortfieldOrder: 1,
    });
    // The rows are copied before fileid is set, so the service's answer stays as it came. The
    // result of adaptiveImageColor is not used: what it finds has to be written into these copies.
    const rows = dataList.map((row): SaleRow => ({ ...row, fileid: row.allfileid }));
    await adaptiveImageColor(
      rows,
      { colorId: 'colorid', styleCode: 'mat_code' },
      this.colorSizeDao,
      this.goodsDao,
    );
    return { dataList: rows, sumrow };
  }

  protected override onPageLoaded({ sumrow }: PageAnswer<SaleRow, Partial<SaleRow>>): void {
    this.sumrow = sumrow;
  }

  protected override getBottomItems({ num = '0', mat_money = '0' }: Partial<SaleRow>) {
    return [
      { title: i18n.t('num'), titleValue: num },
      { title: i18n.t('money'), titleValue: this.bizParamsStore.moneyText(mat_money) },
    ];
  }

  getItemFormModel(row: SaleRow): TableListCellItem<SaleRow> {
    return { originData: row };
  }
}
