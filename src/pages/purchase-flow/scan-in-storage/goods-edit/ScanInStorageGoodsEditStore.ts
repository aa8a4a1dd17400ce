/*
 * Fills the goods form from a received style and turns the form back into fields for its line.
 * `open` joins stored or new goods with the received data, builds the items from that record, and
 * only then puts in opening stock and barcodes. `save` checks the items and returns the fields
 * without a request, unlike a form that posts its goods. An empty `id` means a new style, and
 * several steps depend on it. Lists, prices and the tracking of changes come from the base class.
 */
import { injectable } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import { makeObservable, override, runInAction } from 'mobx';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import type { FormSection } from '@/components/form-edit/formSections';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BrandDiscountDao } from '@/core/database/dao/BrandDiscountDao';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { DocSvc } from '@/core/documents/DocSvc';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { UserStore } from '@/core/session/UserStore';
import { GoodsItemsStore } from '@/pages/goods-flow/form/GoodsItemsStore';
import { checkItems } from '@/pages/goods-flow/form/items/checkItems';
import { ALL_SHOPS_VALUE, GoodsItemBuilder } from '@/pages/goods-flow/form/items/GoodsItemBuilder';
import type { GoodsFormItem } from '@/pages/goods-flow/form/items/goodsFormItem';
import { arrangeItems, calculateConfig, keysIn } from '@/pages/goods-flow/form/items/itemLayout';
import type { SkuAxes } from '@/pages/goods-flow/form/sku-table/skuAxes';
import { readGoodsRecord } from '@/pages/goods-flow/record/goodsRecord';
import type { ScanSpu } from '../ScanSpu';
import { receivedAxes } from './receivedAxes';
import { fieldsOfItems, receivedItems, recordOfSpu } from './receivedGoods';

/** The goods data of a received style. They go back to its line and are stored with the bill. */
@injectable()
export class ScanInStorageGoodsEditStore extends GoodsItemsStore<ScanSpu> {
  readonly codeKey = 'styleCode';

  constructor(
    api: GoodsApi,
    private readonly builder: GoodsItemBuilder,
    private readonly colorSizeDao: ColorSizeDao,
    commonSvc: CommonSvc,
    goodsDao: GoodsDao,
    userStore: UserStore,
    bizParamStore: BizParamsStore,
    docSvc: DocSvc,
    ruleSvc: ProviderPriceRuleSvc,
    brandDiscountDao: BrandDiscountDao,
  ) {
    super(api, commonSvc, goodsDao, userStore, bizParamStore, docSvc, ruleSvc, brandDiscountDao);
    makeObservable(this);
  }

  /** Own goods that take over the received data start from what is stored of them. */
  async open({
    spu,
    priceTypeItems,
  }: Pick<RouteParams<'ScanInStorageGoodsEditScreen'>, 'spu' | 'priceTypeItems'>): Promise<void> {
    const { builder } = this;
    // A `styleId` of "0", an empty one or one that is not a number gives an empty `id`, so the
    // style counts as new.
    this.id = Number(spu.styleId) ? String(spu.styleId) : '';
    // Awaited before the builder is asked for a new style or for the items of the form.
    await builder.loadSettings();
    const [own, axes] = await Promise.all([
      this.id
        ? this.api.fetchGoodsForm({ pk: this.id, action: 'edit' }).then(readGoodsRecord)
        : builder.newStyle(),
      receivedAxes(spu, this.colorSizeDao),
    ]);
    // The axes are spread last, so the colours and sizes of the checked lines replace those in the
    // record.
    const record = { ...recordOfSpu(spu, own), ...axes };
    await this.prices.load(record.dwid ?? '', record.brandid ?? '');
    // Without a supplier id in the record, the price rules that came with the route are used. They
    // are set after `load`, so loading cannot replace them.
    if (!isIdSet(record.dwid)) this.prices.providerRuleItems = priceTypeItems;
    // Code after an `await` is outside any action, so the changes are grouped here and observers
    // see the form only once it is filled.
    runInAction(() => {
      this.model = spu;
      this.rowsMap.clear();
      this.addItems(
        receivedItems(builder.shopItems(record)).map((item) => ({
          ...item,
          // Without an own style number, a new style gets the partner's.
          isRequired: item.key !== this.codeKey && calculateConfig(item, this.userStore).shouldRequired,
        })),
      );
      this.markStylePrices();
      // Opening stock is posted only for new goods.
      if (this.id) this.rowsMap.delete('purinjson');
      // Prices by colour and size need ids on both axes. If either has none, the list is emptied.
      if (!this.skuAxes.colorIds || !this.skuAxes.sizeIds) {
        this.updateItemPropsForKey('skuPriceDTOList', { paramValue: [] });
      }
      if (spu.purinjson) this.setOpeningStock(spu.purinjson);
      if (spu.colorsizeBarCode?.length) this.setBarcodes(spu.colorsizeBarCode);
    });
    // Filling the form must not count as an edit by the user, so this follows the last change made
    // above.
    this.markUnchanged();
    // Not awaited: the form opens without waiting for the stored barcodes of own goods.
    if (this.id) void this.loadBarCode();
  }

  @override get sections(): FormSection<GoodsFormItem>[] {
    const { userStore } = this;
    // The user's layout does not know the opening stock.
    const shown = [...this.rowsMap.values()].filter(
      (item) => item.key === 'purinjson' || calculateConfig(item, userStore).shouldShow,
    );
    return arrangeItems(shown, keysIn(userStore.allPropsTds));
  }

  /**
   * An emptied shop falls back to all shops. The second call goes to `super` as well, since
   * calling this method again could recurse without end.
   */
  @override updateItemPropsForKey(key: string | undefined, props: Partial<GoodsFormItem> | undefined): void {
    super.updateItemPropsForKey(key, props);
    if (key === 'shopid' && !this.textOf(key)) super.updateItemPropsForKey(key, ALL_SHOPS_VALUE);
  }

  /** Colours and sizes that the company lacks have no ids yet, and no values of their own. */
  get skuAxes(): SkuAxes {
    return this.isIgnoreColorSize ? super.skuAxes : this.chosenAxes;
  }

  /** Throws for a missing or wrong value. Sends nothing. */
  @override async save(): Promise<{ jsonparam: Partial<ScanSpu> }> {
    // Only items in the shown sections are checked, so the user is never stopped by a field out of
    // sight. The fields are then taken from all rows, hidden ones included.
    checkItems(this.sections.flatMap(({ data }) => data));
    return { jsonparam: fieldsOfItems([...this.rowsMap.values()]) };
  }
}
