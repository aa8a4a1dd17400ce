/*
 * Turns a style's record into the list of items that the goods form shows, with the user's rights
 * and the system parameters deciding what is left out, hidden or locked. For shop and warehouse
 * forms, a list of definitions goes through fill, and valuesOf finds the text and the stored value
 * for each key. Prices that the user may not see can still be added, marked as unseen, so that
 * price rules and copies have them. The settings are read without waiting, so loadSettings must
 * have finished before items are built.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { getNumRound } from '@client/base/util/appUtils';
import type { GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import type { PriceType } from '@client/contract/session';
import { LocationModel } from '@client/contract/warehouse';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { formItemOf, sameValue } from '@/components/form-edit/formItem';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { priceKeyOf } from '@/core/price-rules/priceRules';
import { UserStore } from '@/core/session/UserStore';
import { axesOfRecord, equalColorSizeItemOf, withUniform } from '../sku-table/skuAxes';
import { type GoodsFormItem, GoodsFormItemType, isPriceKey, listIn, type MediaEntry } from './goodsFormItem';
import {
  barcodesItem,
  choose,
  colorDocsItem,
  createGoodsCustomPropFormItems,
  discountItem,
  type ItemDefinition,
  input,
  locationItem,
  marketDateItem,
  mediaItem,
  numberInput,
  perSku,
  propertyItems,
  propertyOrder,
  toggle,
} from './itemTable';
import { assembleSKuPriceMap, keepSkuPrices } from './skuPriceRows';
import { unitsOfRecord, unitsText } from './units';

const { t } = i18n;

/** The `shopid` of a style that belongs to no single shop. */
const ALL_SHOPS = '0';

/**
 * Shown as blank but stored as "0", so that no shop and all shops look alike in the form.
 */
export const ALL_SHOPS_VALUE = { value: '', paramValue: ALL_SHOPS };

/** A barcode belongs to one SKU or style, and stock to the style that it was entered for. */
const NOT_COPIED = ['barcode', 'colorsizeBarCode', 'purinjson', 'maxminInv'];

/** The items that a similar style starts from. */
export const rowsForCopy = (items: Iterable<Readonly<GoodsFormItem>>): GoodsFormItem[] =>
  [...items]
    .filter(({ key }) => !NOT_COPIED.includes(key))
    .map((item) =>
      item.key === 'skuPriceDTOList'
        ? { ...item, paramValue: listIn<SkuPriceRow>(item).map(({ skuId: _, ...row }) => row) }
        : item,
    );

/**
 * The entries are evaluated before the condition is looked at. It decides only whether they are
 * kept, and cannot guard an expression that may throw.
 */
const when = <Entry>(condition: boolean, ...entries: Entry[]) => (condition ? entries : []);

/**
 * Partial, since a new style has only a few fields and unseen items may be built from none.
 */
type StyleValues = Partial<GoodsRecord>;

/** Builds the items of the goods form from a style's record, within the user's rights. The layout is not applied. */
@injectable()
export class GoodsItemBuilder {
  constructor(
    private readonly userStore: UserStore,
    private readonly bizParams: BizParamsStore,
    private readonly commonSvc: CommonSvc,
    private readonly docSvc: DocSvc,
  ) {}

  /** Loads what the items depend on and the session has not loaded yet, as right after a launch. */
  async loadSettings(): Promise<void> {
    const { userStore, bizParams } = this;
    // Whatever is already there passes through as a plain value, and the rest loads in parallel.
    // One failed load rejects the whole call. A list that is really empty counts as not loaded and
    // is requested again next time.
    await Promise.all([
      bizParams.systemParamMap.size || bizParams.loadSystemParams(),
      bizParams.sensitiveFieldsMap.size || bizParams.loadSensitiveFieldsParams(),
      bizParams.roleParamMap.size || bizParams.loadRolesParams(),
      userStore.basicDictModel.inv || userStore.loadBasicParamData(),
      userStore.priceTypeList.length || userStore.loadPriceTypeItems(),
      userStore.goodsPropsTds || userStore.getSelfView(),
      userStore.goodsCustomProps.length || userStore.loadCustomerProps(),
    ]);
  }

  /** Without a record, the items that a new style shows. */
  shopItems(record?: StyleValues): GoodsFormItem[] {
    const { bizParams } = this;
    // The defaults of a new style apply only when no record is given; they never fill gaps in an
    // existing one.
    const values = record ?? this.newStyle();
    // Decided once for the whole list, because it hides the style's own prices and shows the SKU
    // price item, or the other way round.
    const isSkuPriced = this.hasSkuPriceFlag(values);
    // `unit` and `multiUnit` are both built and one of them is hidden, depending on whether units
    // are managed. Colours and sizes cannot be cleared once a record exists.
    return this.fill(values, [
      ...this.mediaItems(),
      input('code', t('styleNo'), bizParams.isAutoGenCode() ? { placeholder: t('_goodsForm.autoCode') } : {}),
      input('orgCode', t('providerCode'), { placeholder: t('enterSupplierStyleNo') }),
      input('name', t('name')),
      ...when(bizParams.isShowMoney(), ...this.priceItems(values, isSkuPriced)),
      ...when(this.processPriceEnable, toggle('isprocess', t('_goodsForm.isProcess'))),
      ...when(this.offersSkuPrices, toggle('multiSpecification', t('_param.sc_enableSkuPrice'))),
      choose('colorids', bizParams.getColorName(), { noDel: Boolean(record) }),
      choose('sizeids', bizParams.getSizeName(), { noDel: Boolean(record) }),
      choose('purinjson', t('openingStock'), {
        type: GoodsFormItemType.GoodsFormItemTypeAction,
        placeholder: '',
        relatePosKey: 'sizeids',
        groupName: '3',
      }),
      ...when(
        this.offersSkuPrices,
        perSku('skuPriceDTOList', t('_goodsForm.skuPrices'), { hidden: !isSkuPriced }),
      ),
      barcodesItem(),
      input('barcode', t('_goodsForm.styleBarcode'), { canScan: true }),
      marketDateItem(),
      discountItem(),
      toggle('special', t('_goods.isSpecial')),
      toggle('uselastprice', t('_param.sales_use_lastsaleprice')),
      numberInput('minstock', t('_list._inv.minInv'), getNumRound()),
      numberInput('maxstock', t('_goods.maxstock'), getNumRound()),
      perSku('maxminInv', t('stockLimits')),
      ...this.allowed(propertyItems()).map((item) =>
        item.key === (bizParams.isUnitManger() ? 'unit' : 'multiUnit') ? { ...item, hidden: true } : item,
      ),
      ...createGoodsCustomPropFormItems(this.userStore.goodsCustomProps),
    ]);
  }

  /** The items of a new style. The price rules also fill the prices that the user may not see. */
  newItems(): GoodsFormItem[] {
    const items = this.shopItems();
    // The items already built are passed along so that no price appears twice. The empty record
    // leaves the added prices without a value.
    return [...items, ...this.unseenItems(this.priceKeys, {}, items)];
  }

  warehouseItems(record?: GoodsRecord): GoodsFormItem[] {
    // A missing record becomes an empty one here, without the defaults that shopItems would use.
    return this.fill(record ?? {}, this.allowed([...this.mediaItems(), barcodesItem(), locationItem()]));
  }

  /** The empty items of an edit of several styles. */
  batchItems(): GoodsFormItem[] {
    // Nothing is filled in from a record, as several styles may differ. The placeholder tells the
    // user that an untouched item stays as it is, and noDel is lifted so that a picked value can
    // be cleared again.
    return this.allowed([...propertyItems(), marketDateItem()])
      .filter(({ key }) => propertyOrder.some((property) => property.key === key))
      .map((item) => formItemOf({ ...item, noDel: false, placeholder: t('_goodsForm.unchanged') }));
  }

  /** The `rows` with which the form opens as a copy of a style. The record's `extPrices` must be merged in. */
  copyRowsOf(record: GoodsRecord): GoodsFormItem[] {
    // Runs the stored price through the item's own input check and keeps the checked result. If
    // there is no result, the price becomes empty.
    const rounded = (item: GoodsFormItem) =>
      sameValue(item.valueCheckProcessHandler?.(textOf(item.paramValue))?.value ?? '');
    // The source record has a `pk`, so shopItems may have locked its prices. The copy is a new
    // style, where they can be entered.
    const items = this.shopItems(record).map((item) => ({
      ...item,
      ...(isPriceKey(item.key) && { ...rounded(item), disabled: false }),
    }));
    // These are carried over even if the user cannot see them; otherwise the copy would silently
    // lose them. Keys that already have an item are skipped by unseenItems.
    const keys = [
      'dwid',
      'tagprice',
      ...this.priceKeys,
      ...when(this.processPriceEnable, 'processunitprice'),
      ...when(this.bizParams.enableSkuPrice(), 'multiSpecification', 'skuPriceDTOList'),
    ];
    // The SKU prices are built again with the full list of price types, because shopItems includes
    // only those that the user may see. rowsForCopy then removes each skuId, which belongs to the
    // source style.
    return rowsForCopy(
      [...items, ...this.unseenItems(keys, record, items)].map((item) =>
        item.key === 'skuPriceDTOList'
          ? { ...item, paramValue: this.skuPricesOf(record, this.userStore.priceTypeList) }
          : item,
      ),
    );
  }

  private get priceKeys(): string[] {
    // Uses the full priceTypes list, while priceItems offers only the selectable ones. The
    // difference is what ends up as unseen items.
    return ['purprice', ...this.commonSvc.priceTypes.map(({ sid }) => priceKeyOf(sid))];
  }

  private unseenItems(
    keys: readonly string[],
    values: StyleValues,
    seen: readonly GoodsFormItem[],
  ): GoodsFormItem[] {
    // Only the key is passed to valuesOf, so the rules for switches and choices do not apply and a
    // plain field keeps its stored text. Keys with their own case, such as skuPriceDTOList, are
    // still handled.
    return keys
      .filter((key) => !seen.some((item) => item.key === key))
      .map((key) => formItemOf({ key, isUnseen: true, ...this.valuesOf({ key }, values) }));
  }

  hasSkuPriceFlag({ skuPriceFlag }: StyleValues = {}): boolean {
    // The flag on the style is not enough: with the parameter switched off, a style flagged "1" is
    // treated as having ordinary prices.
    return this.bizParams.enableSkuPrice() && skuPriceFlag === '1';
  }

  private get offersSkuPrices(): boolean {
    // Concerns what the user is offered, whereas hasSkuPriceFlag concerns how one style is priced.
    return this.bizParams.enableSkuPrice() && this.bizParams.isShowMoney();
  }

  private get processPriceEnable(): boolean {
    return this.bizParams.isOn('sales_aclist_use_processprice');
  }

  private isGranted(sensitiveField: string): boolean {
    // A grant can also restrict: for a name ending in `_readonly`, priceItems locks the price when
    // this is true.
    return this.bizParams.hasSensitiveFieldsPermission(sensitiveField).val === '1';
  }

  private mediaItems(): ItemDefinition[] {
    return when(!this.userStore.isCheckAccount, mediaItem(), colorDocsItem());
  }

  private allowed(items: ItemDefinition[]): ItemDefinition[] {
    const conditions: Partial<Record<string, boolean>> = {
      dwid: this.bizParams.isSensitiveProvide(),
      locationid: Number(this.bizParams.locationMode() || 0) === LocationModel.location,
    };
    // A key without a condition gives undefined and is kept. The `??` matters, since `||` would
    // turn a false condition into true and let the item through.
    return items.filter(({ key }) => conditions[key] ?? true);
  }

  /**
   * A missing right leaves an item out, while SKU pricing only hides it, so that it is still in
   * the list if the user switches back.
   */
  private priceItems(values: StyleValues, isSkuPriced: boolean): ItemDefinition[] {
    const price = (key: string, title: string, props?: Partial<GoodsFormItem>) =>
      numberInput(key, title, this.bizParams.getPriceRound(), { groupName: '2', ...props });
    // A name such as "Retail price" gets the text that does not add the word again; "Retail" gets
    // the one for prices. Price types are locked only on a saved style, which is one with a `pk`.
    return [
      price('tagprice', t('tagPrice')),
      ...when(
        this.bizParams.isSensitivePurprice(),
        price('purprice', t('purchasePrice'), { hidden: isSkuPriced }),
      ),
      ...this.commonSvc.selectablePriceTypes.map(({ sid, name }) =>
        price(priceKeyOf(sid), name, {
          // The name may already end with "price".
          placeholder: t(/(price|价|價)$/i.test(name) ? 'inputOne' : '_goodsForm.inputPrice', { name }),
          hidden: isSkuPriced,
          disabled: Boolean(values.pk) && this.isGranted(`${priceKeyOf(sid)}_readonly`),
        }),
      ),
      ...when(
        this.processPriceEnable && this.isGranted('processunitprice'),
        price('processunitprice', t('ProcessPrice'), { hidden: values.isprocess !== '1' }),
      ),
    ];
  }

  /** What a new style starts with. */
  newStyle(): StyleValues {
    const { user, basicDictModel } = this.userStore;
    const isKeptByShop = this.bizParams.isOn('sales_dresstyle_byshop');
    const unit = basicDictModel.sql_style_unit?.[0];
    // Each id comes with a `show_` field, which valuesOf uses as the visible text: unit 7 named
    // "Piece" gives the value "Piece" and the paramValue "7". Without the setting for shops,
    // shopid is absent and is read as all shops.
    return {
      marketdate: dateUtil.currentDate(),
      discount: '1',
      ...(isKeptByShop && { shopid: String(user?.invid ?? ''), show_shopid: user?.invname }),
      ...(unit && { unit: String(unit.id), show_unit: unit.name }),
    };
  }

  private fill(values: StyleValues, definitions: ItemDefinition[]): GoodsFormItem[] {
    // The record's values come after the definition and win over it. A key for which valuesOf
    // returns only a paramValue keeps the value of its definition.
    return definitions.map((item) => formItemOf({ ...item, ...this.valuesOf(item, values) }));
  }

  private valuesOf({ key, type }: ItemDefinition, values: StyleValues): Partial<GoodsFormItem> {
    // The cast is needed because names with the `show_` prefix are put together at run time.
    const fieldOf = (name: string) => textOf(values[name as keyof GoodsRecord]);
    const stored = fieldOf(key);
    switch (key) {
      case 'fileid':
        return { value: this.mediaOf(values), paramValue: stored };
      case 'colorDocs':
        return { paramValue: values.colorDocs ?? [] };
      case 'skuPriceDTOList':
        return { paramValue: this.skuPricesOf(values) };
      case 'multiUnit':
        return { value: unitsText(unitsOfRecord(values)), paramValue: unitsOfRecord(values) };
      case 'multiSpecification':
        return sameValue(this.hasSkuPriceFlag(values) ? '1' : '0');
      case 'shopid':
        // A real shop id does not return here. It leaves the switch and gets its name from
        // `show_shopid` by the general rule below.
        if (!stored || stored === ALL_SHOPS) return ALL_SHOPS_VALUE;
    }
    // Anything but "1", a missing field included, counts as off, so a switch always has a definite
    // state.
    if (type === GoodsFormItemType.switch) return sameValue(stored === '1' ? '1' : '0');
    // With "0" stored and no `show_` text, a choice shows blank but keeps "0" as its paramValue,
    // while an input shows "0" as a real number.
    const isChosen = type === GoodsFormItemType.choose || type === GoodsFormItemType.dropDown;
    // The id "0" means none.
    return {
      value: fieldOf(`show_${key}`) || (isChosen && stored === '0' ? '' : stored),
      paramValue: stored,
    };
  }

  private mediaOf({ videoDocs = [], fileid }: StyleValues): MediaEntry[] {
    // Videos come before pictures. A video entry carries a videoId and a picture a fileid, which
    // is how the two can be told apart later.
    return [
      ...videoDocs.map(({ coverUrl, videoUrl, videoId }) => ({ uri: coverUrl, videoUrl, videoId })),
      ...splitIds(fileid).map((id) => ({ uri: this.docSvc.docURLThumbFromFileIDs(id), fileid: id })),
    ];
  }

  /** One row per colour and size, by default with the price types that the user may see. */
  skuPricesOf(
    values: StyleValues,
    priceTypes: readonly PriceType[] = this.commonSvc.filterAvailablePriceTypeItems,
  ): SkuPriceRow[] {
    const axes = withUniform(axesOfRecord(values), equalColorSizeItemOf(this.userStore.basicDictModel));
    const generated = assembleSKuPriceMap(axes, priceTypes, values);
    // A style without stored rows passes an empty list, and the result then rests on the generated
    // rows alone.
    return keepSkuPrices(generated, values.skuPriceDTOList ?? []);
  }
}
