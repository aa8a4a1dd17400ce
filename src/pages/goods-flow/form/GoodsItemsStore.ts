import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { getNumRound } from '@client/base/util/appUtils';
import { mergeRows, OwnChanges } from '@client/base/util/ownChanges';
import type { GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import { action, makeObservable, observable, override, runInAction } from 'mobx';
import type { CommonSvc } from '@/billing/goods/CommonSvc';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { sameValue } from '@/components/form-edit/formItem';
import type { GoodsApi } from '@/core/api/GoodsApi';
import type { BrandDiscountDao } from '@/core/database/dao/BrandDiscountDao';
import type { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { priceKeyOf } from '@/core/price-rules/priceRules';
import type { UserStore } from '@/core/session/UserStore';
import type { GoodsFormUnit } from '@/pages/pickers/unit/unitSet';
import { barcodesIn, type SkuBarcode } from '../record/goodsRequests';
import type { BarcodeParam } from './barcodes/GoodsBarCodeInputStore';
import { GoodsFormPrices } from './GoodsFormPrices';
import { type GoodsFormItem, listIn, type OpeningStockRow } from './items/goodsFormItem';
import { followStylePrices } from './items/skuPriceRows';
import { unitsText } from './items/units';
import { equalColorSizeItemOf, type SkuAxes, withUniform } from './sku-table/skuAxes';
import type { StockLimitRow } from './stock-limits/GoodsSKUInvRemindStore';

const { t } = i18n;

/** Base class of forms with the items of a style. It keeps items that depend on each other in step. */
export abstract class GoodsItemsStore<Model extends object> extends FormEditStore<Model, GoodsFormItem> {
  /** Shown under the style number. */
  @observable warnText = '';
  isComboStyle = false;
  /** Ids of the styles that are edited together, joined by ",". An empty item then changes nothing. */
  ids?: string;

  readonly prices: GoodsFormPrices;
  /** The key of the style number. */
  readonly codeKey: string = 'code';

  protected barcodeDidChanged = false;
  protected barcodeChanges?: OwnChanges<SkuBarcode[] | undefined>;
  protected limitChanges?: OwnChanges<StockLimitRow[] | undefined>;
  /** The style's prices when the prices per SKU last followed them. */
  private followedPrices: Partial<GoodsRecord> = {};
  private readonly codeChecks = new LatestRequest();

  constructor(
    protected readonly api: GoodsApi,
    protected readonly commonSvc: CommonSvc,
    readonly goodsDao: GoodsDao,
    readonly userStore: UserStore,
    readonly bizParamStore: BizParamsStore,
    docSvc: DocSvc,
    ruleSvc: ProviderPriceRuleSvc,
    brandDiscountDao: BrandDiscountDao,
  ) {
    super(docSvc);
    this.prices = new GoodsFormPrices(this, bizParamStore, commonSvc, ruleSvc, brandDiscountDao);
    makeObservable(this);
  }

  /** The id of the stored style, empty for a new one. */
  protected get styleId(): string {
    return this.id;
  }

  protected async loadBarCode(): Promise<void> {
    try {
      const barcodes = barcodesIn(await this.fetchBarcodeRows(this.id));
      // The user may have been faster.
      if (this.barcodeDidChanged) return;
      this.showBarcodes(barcodes);
      this.barcodeChanges = new OwnChanges(
        barcodes,
        mergeRows(({ key }) => key),
      );
      this.markUnchanged(['colorsizeBarCode']);
    } catch (error) {
      kwlog(`kwerror:${JSON.stringify(error)}`);
    }
  }

  protected async fetchBarcodeRows(styleid: string) {
    return (await this.api.fetchGoodsBarCodes({ curpageno: 1, pagesize: 0, styleid })).dataList ?? [];
  }

  // Changing items

  /** The item's `paramValue` as a text. */
  textOf(key: string): string {
    return textOf(this.rowsMap.get(key)?.paramValue);
  }

  @override updateItemPropsForKey(key: string | undefined, props: Partial<GoodsFormItem> | undefined): void {
    if (!key || !props) return;
    if (key === 'multiSpecification' && !this.isSkuPriced) this.updateSkuPrices();
    this.updateItemPropsList([{ propKey: key, props }]);
  }

  get isSkuPriced(): boolean {
    return this.textOf('multiSpecification') === '1';
  }

  /** The style's own prices, under the record's keys. */
  protected get stylePrices(): Partial<GoodsRecord> {
    const keys = ['purprice', ...this.userStore.availablePriceTypeItems.map(({ sid }) => priceKeyOf(sid))];
    return Object.fromEntries(
      keys.map((key) => [
        key,
        this.rowsMap.has(key) ? this.textOf(key) : textOf(this.model?.[key as keyof Model]),
      ]),
    );
  }

  /** Call it once the form is filled. */
  protected markStylePrices(): void {
    this.followedPrices = this.stylePrices;
  }

  /** Puts changed prices of the style on the prices per SKU, except on those that were set there. */
  protected updateSkuPrices(): void {
    const { followedPrices, stylePrices } = this;
    const rows = listIn<SkuPriceRow>(this.rowsMap.get('skuPriceDTOList'));
    super.updateItemPropsForKey('skuPriceDTOList', {
      paramValue: followStylePrices(rows, followedPrices, stylePrices),
    });
    this.followedPrices = stylePrices;
  }

  /** Also shows or hides the items that depend on a changed switch. */
  @action updateItemPropsList(updates: readonly { propKey: string; props: Partial<GoodsFormItem> }[]): void {
    const hide = (key: string, hidden: boolean) => super.updateItemPropsForKey(key, { hidden });
    for (const { propKey, props } of updates) {
      super.updateItemPropsForKey(propKey, props);
      const isOn = this.textOf(propKey) === '1';
      if (propKey === 'isprocess') hide('processunitprice', !isOn);
      if (propKey !== 'multiSpecification') continue;
      hide('skuPriceDTOList', !isOn);
      hide('purprice', isOn);
      for (const { sid } of this.userStore.availablePriceTypeItems) hide(priceKeyOf(sid), isOn);
    }
  }

  @action handleInputForItem(key: string, text: string): void {
    const former = this.textOf(key);
    this.updateItemPropsForKey(key, sameValue(text));
    if (key === this.codeKey) this.checkHasSameStyleCode(text);
    else this.prices.onPriceTyped(key, text, former);
  }

  /** A failed lookup counts as a free number; the server checks it again. */
  async checkHasSameStyleCode(code: string): Promise<void> {
    const isCurrent = this.codeChecks.start();
    const styles = code.trim() ? await this.goodsDao.getGoodsWithCode(code.trim()).catch(() => []) : [];
    if (!isCurrent()) return;
    const isTaken = styles.some(({ id }) => String(id) !== this.styleId);
    runInAction(() => {
      this.warnText = isTaken ? t('styleNoTaken') : '';
    });
  }

  get isMultipleUnit(): boolean {
    return listIn(this.rowsMap.get('multiUnit')).length > 1;
  }

  /** The base unit comes first. */
  @action setUnits(units: readonly GoodsFormUnit[]): void {
    const [base] = units;
    if (!base) return;
    this.updateItemPropsForKey('unit', { value: base.unitName, paramValue: String(base.unitId) });
    this.updateItemPropsForKey('multiUnit', { value: unitsText(units), paramValue: units });
  }

  setBarcodes(barcodes: readonly SkuBarcode[]): void {
    this.barcodeDidChanged = true;
    this.showBarcodes(barcodes);
  }

  private showBarcodes(barcodes: readonly SkuBarcode[]): void {
    const filled = barcodes.filter(({ code }) => code);
    this.updateItemPropsForKey('colorsizeBarCode', {
      value: this.barcodeCount(filled),
      paramValue: filled,
    });
  }

  protected barcodeCount({ length: count }: readonly SkuBarcode[]): string {
    return count ? t('oneClickReturn.skuCount', { count }) : '';
  }

  /** `loaded`: the stored limits from which the user has started. */
  setStockLimits(limits: readonly StockLimitRow[], loaded?: StockLimitRow[]): void {
    if (loaded)
      this.limitChanges = new OwnChanges(
        loaded,
        mergeRows(({ key }) => key),
      );
    this.updateItemPropsForKey('maxminInv', { paramValue: limits, value: t('_goodsForm.entered') });
  }

  setOpeningStock(rows: readonly OpeningStockRow[]): void {
    const sum = numberUtil.toFixed(decimalMath.plus(0, ...rows.map(({ num }) => num)), getNumRound());
    this.updateItemPropsForKey('purinjson', { value: rows.length ? String(sum) : '', paramValue: rows });
  }

  // Colours and sizes

  get colorPropName(): string {
    return this.bizParamStore.getColorName();
  }

  get sizePropName(): string {
    return this.bizParamStore.getSizeName();
  }

  get equalColorSizeItem() {
    return equalColorSizeItemOf(this.userStore.basicDictModel);
  }

  get chosenAxes(): SkuAxes {
    const [colors, sizes] = [this.rowsMap.get('colorids'), this.rowsMap.get('sizeids')];
    return {
      colorIds: textOf(colors?.paramValue),
      colorNames: textOf(colors?.value),
      sizeIds: textOf(sizes?.paramValue),
      sizeNames: textOf(sizes?.value),
    };
  }

  /** The colours and sizes that a save sends. */
  get skuAxes(): SkuAxes {
    return withUniform(this.chosenAxes, this.equalColorSizeItem);
  }

  get isIgnoreColorSize(): boolean {
    const { colorIds, colorNames, sizeIds } = this.chosenAxes;
    const uniform = this.equalColorSizeItem;
    // New colours of a received style have names, but no ids yet.
    return (!colorNames && !sizeIds) || (colorIds === uniform?.colorId && sizeIds === uniform.sizeId);
  }

  /** Absent while only one of colours and sizes is chosen. */
  get barcodeParam(): BarcodeParam | undefined {
    const axes = this.isIgnoreColorSize ? this.skuAxes : this.chosenAxes;
    if (!axes.colorIds || !axes.sizeIds) return undefined;
    return { ...axes, isComboStyle: this.isComboStyle, items: listIn(this.rowsMap.get('colorsizeBarCode')) };
  }
}
