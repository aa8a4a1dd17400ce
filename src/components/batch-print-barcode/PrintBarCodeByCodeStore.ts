import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isSameValue } from '@client/base/util/ownChanges';
import type { BarcodeAnswer, BarcodePrinters } from '@client/contract/printing';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { GoodsApi } from '@/core/api/GoodsApi';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { GoodsDetailDao } from '@/core/database/dao/GoodsDetailDao';
import { awaitNewRecords } from '@/core/database/newRecords';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PrintBarcodeType } from '@/core/print/PrintBarcodeType';
import { PrintSvc } from '@/core/print/PrintSvc';
import { labelCountOf } from '@/core/print/printRequest';
import { UserStore } from '@/core/session/UserStore';
import { type LabelRow, type LabelStyle, skuKeyOf, totalOf, withQuantity } from './labelRows';

const withLabels = (rows: readonly LabelRow[]) => rows.filter(({ num }) => num > 0);
const idsOf = (list: string | undefined) => list?.split(',').filter(Boolean) ?? [];

/** Label quantities in two independent lists: the grid of one style, and a list of styles. Rows are immutable. */
@injectable()
export class PrintBarCodeByCodeStore {
  readonly title = i18n.t('batchPrintBarcodes');
  readonly colorPropName: string;
  readonly sizePropName: string;
  /** The grid, by SKU key. */
  readonly colorsizeDetailMap = observable.map<string, LabelRow>(undefined, { deep: false });
  /** The list, by style id. */
  readonly spusMap = observable.map<string, LabelStyle>(undefined, { deep: false });

  /** The labels as the page has opened with them, or as they were printed last. */
  private known: unknown = undefined;

  constructor(
    private readonly userStore: UserStore,
    private readonly api: GoodsApi,
    private readonly colorsizeDao: ColorSizeDao,
    private readonly printSvc: PrintSvc,
    private readonly goodsDao: GoodsDao,
    private readonly goodsDetailDao: GoodsDetailDao,
    bizParamsStore: BizParamsStore,
  ) {
    this.colorPropName = bizParamsStore.getColorName();
    this.sizePropName = bizParamsStore.getSizeName();
    makeObservable(this);
  }

  @computed get spus(): LabelStyle[] {
    return [...this.spusMap.values()];
  }

  @computed get skus(): LabelRow[] {
    return this.spus.flatMap(({ details }) => details);
  }

  /** The grid as one style. */
  @computed get detailData() {
    const details = [...this.colorsizeDetailMap.values()];
    return { ...details[0], details, totalNum: totalOf(details), isExpand: true };
  }

  /** How many labels there are of each SKU, in the list and in the grid. */
  private get labels() {
    return withLabels([...this.skus, ...this.colorsizeDetailMap.values()]).map(({ key, num }) => [key, num]);
  }

  /** Whether leaving the page would lose quantities. */
  get hasChanges(): boolean {
    return this.labels.length > 0 && !isSameValue(this.labels, this.known);
  }

  markUnchanged(): void {
    this.known = this.labels;
  }

  readonly getSKUKey = skuKeyOf;

  getSPUKey(row: LabelRow): string {
    return String(row.mat_propdres_styleid);
  }

  /** Fills the grid; the stock follows later. For a style that the device lacks it keeps the grid and returns []. */
  async loadDetails(styleId: string | number): Promise<[] | undefined> {
    const rows = await this.rowsOfStyle(styleId);
    if (!rows) return [];
    runInAction(() => {
      this.colorsizeDetailMap.clear();
      for (const row of rows) this.colorsizeDetailMap.set(row.key, row);
    });
    this.loadStock(styleId).catch((error) => kwlog(`fetchGoodsInvNum ${error}`));
    return undefined;
  }

  /** Changes one row of the grid, or all of them for an empty key. */
  @action addColorSizeNumForKey(key: string, value: number, replace = false): void {
    for (const row of this.detailData.details) {
      if (!key || row.key === key) this.colorsizeDetailMap.set(row.key, withQuantity(row, value, replace));
    }
  }

  /** Adds rows to the list. The quantities of equal SKUs add up. */
  @action addSKUs(rows: readonly LabelRow[]): void {
    for (const row of rows) {
      const style = this.spusMap.get(this.getSPUKey(row)) ?? { ...row, details: [], isExpand: true };
      if (style.details.some(({ key }) => key === row.key)) this.onChangeSkuNum(row, row.num);
      else this.spusMap.set(this.getSPUKey(row), { ...style, details: [...style.details, { ...row }] });
    }
  }

  @action onChangeSkuNum(line: LabelRow, value: number, replace = false): void {
    this.changeRows(line, (rows) =>
      rows.map((row) => (row.key === line.key ? withQuantity(row, value, replace) : row)),
    );
  }

  /** Changes all lines of a style in the list. */
  @action changeStyleNum(style: LabelRow, value: number, replace: boolean): void {
    this.changeRows(style, (rows) => rows.map((row) => withQuantity(row, value, replace)));
  }

  @action deleteSKUAtIndex(line: LabelRow, index: number): void {
    this.changeRows(line, (rows) => rows.filter((_, position) => position !== index));
  }

  @action deleteSPU(key: string): void {
    this.spusMap.delete(key);
  }

  @action changeSPUExpand(key: string): void {
    const style = this.spusMap.get(key);
    if (style) this.spusMap.set(key, { ...style, isExpand: !style.isExpand });
  }

  @action clear(): void {
    this.spusMap.clear();
  }

  /** For a caller that chooses the printers itself: requests the labels and returns the server's response. */
  async print(
    printers: Partial<BarcodePrinters>,
    rows: readonly LabelRow[] = this.skus,
  ): Promise<BarcodeAnswer> {
    const details = withLabels(rows).map(labelCountOf);
    if (!details.length) throw new Error(i18n.t('enterPrintQuantity'));
    return this.api.printMatBarCodeBatch({ jsonparam: { details }, ...printers });
  }

  /** Chooses the printers, prints and reports the outcome. */
  async printLabels(onPrinted?: () => void): Promise<void> {
    const skus = withLabels(this.skus);
    if (skus.length)
      await this.printSvc.showPrintAlertByConfigs({
        type: PrintBarcodeType.PRINT_BATCH,
        skus,
        callBack: () => {
          this.markUnchanged();
          onPrinted?.();
        },
      });
    else toast.show(i18n.t('enterPrintQuantity'));
  }

  /** One row per valid colour and size, with no labels. Undefined for a style that the device lacks. */
  protected async rowsOfStyle(styleId: string | number): Promise<LabelRow[] | undefined> {
    // A colleague may have just created the style, or added a size to it.
    await awaitNewRecords('goods');
    const style = await this.goodsDao.getGoodsWithID(styleId);
    if (!style?.id) return undefined;
    const [colors, sizes, validPairs] = await Promise.all([
      this.colorsizeDao.getColorItemsWithSids(idsOf(style.colorids)),
      this.colorsizeDao.getSizeItemsWithSids(idsOf(style.sizeids)),
      this.goodsDetailDao.getComboValidColorSizeKeys(style),
    ]);
    return colors.flatMap((color) =>
      sizes
        .filter((size) => !validPairs || validPairs.has(`${color.sid}_${size.sid}`))
        .map((size): LabelRow => {
          const ids = {
            mat_propdres_styleid: style.id,
            mat_propdres_colorid: color.sid,
            mat_propdres_sizeid: size.sid,
          };
          return {
            ...ids,
            key: skuKeyOf(ids),
            num: 0,
            invnum: 0,
            mat_propdres_style_name: style.name,
            show_mat_propdres_styleid: style.code,
            show_mat_propdres_colorid: color.name,
            show_mat_propdres_sizeid: size.name,
            mat_propdres_style_fileid: style.fileid,
            specialpriceflag: String(style.special) === '1' ? '1' : '0',
          };
        }),
    );
  }

  /** Shows the stock of the user's shop in the grid and in the list. */
  protected async loadStock(styleid: string | number): Promise<void> {
    const { dataList = [] } = await this.api.fetchGoodsInvNum({ styleid });
    const stock = new Map(
      dataList
        .filter(({ invid }) => String(invid) === this.userStore.bindInvId)
        .map(({ colorid, sizeid, invnum }) => [`${styleid}_${colorid}_${sizeid}`, Number(invnum) || 0]),
    );
    const withStock = (row: LabelRow) => ({ ...row, invnum: stock.get(row.key) ?? row.invnum });
    runInAction(() => {
      for (const [key, row] of this.colorsizeDetailMap) {
        if (stock.has(key)) this.colorsizeDetailMap.set(key, withStock(row));
      }
      const style = this.spusMap.get(String(styleid));
      if (style) this.spusMap.set(String(styleid), { ...style, details: style.details.map(withStock) });
    });
  }

  /** A style without rows leaves the list. */
  private changeRows(line: LabelRow, change: (rows: readonly LabelRow[]) => LabelRow[]): void {
    const key = this.getSPUKey(line);
    const style = this.spusMap.get(key);
    const details = change(style?.details ?? []);
    if (style && details.length) this.spusMap.set(key, { ...style, details });
    else this.spusMap.delete(key);
  }
}
