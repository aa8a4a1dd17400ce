/*
 * Decides what happens when the user taps an item of the goods form, and writes the outcome back
 * into the form's store. handleChooseForItem looks up the item's key in a table, and the entry
 * found there opens a page, a picker or an input alert. The choice arrives later through a
 * callback, when the entry itself has long returned. Entries that work per SKU show a toast
 * instead while there are no SKUs to work on. Provider and brand also go to the store's prices, on
 * a pick as well as on clearing.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import type { SkuPriceRow } from '@client/contract/goods';
import type { DictRow } from '@client/contract/goodsBaseData';
import { toError } from '@client/platform/crash-report/toError';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { sameValue } from '@/components/form-edit/formItem';
import { GoodsClassDao } from '@/core/database/dao/GoodsClassDao';
import { fetchNewRecords } from '@/core/database/newRecords';
import type { Navigation } from '@/core/navigation/Navigation';
import { categoryTreeOf } from '@/pages/mine/dictionaries/category/categoryTreeOf';
import { BASE_UNIT_KEY, type GoodsFormUnit } from '@/pages/pickers/unit/unitSet';
import type { GoodsItemsStore } from './GoodsItemsStore';
import { type GoodsFormItem, listIn, type OpeningStockRow } from './items/goodsFormItem';
import { unitsOfSet } from './items/units';
import { skusOf } from './sku-table/skuAxes';
import type { StockLimitRow } from './stock-limits/GoodsSKUInvRemindStore';

const { t } = i18n;

type Store = GoodsItemsStore<object>;

interface Choice {
  item: Readonly<GoodsFormItem>;
  store: Store;
  navigation: Pick<Navigation, 'push' | 'pop'>;
}

type Chooser = (choice: Choice) => unknown;

/**
 * Also used by the brand callback, which runs outside the try block of handleChooseForItem.
 */
const report = (error: unknown) => alertHelper.alert(toError(error));

const askForColorsAndSizes = ({ colorPropName, sizePropName }: Store) =>
  toast.show(punctuate`${t('chooseFirstPrefix')}${colorPropName}、${sizePropName}`, 2);

const dictionary =
  (
    route:
      | 'GoodsDesignerList'
      | 'GoodsExecStandardList'
      | 'GoodsSafeClassList'
      | 'GoodsWashingList'
      | 'ShippingSpaceList',
  ): Chooser =>
  ({ item, store, navigation }) =>
    navigation.push(route, {
      mode: 'select',
      // An empty pick leaves the item as it was. A row without a sid gives the paramValue "0",
      // which GoodsItemBuilder shows as no choice.
      completeHanlder([picked]) {
        if (!picked) return;
        const paramValue = String(picked.originData?.sid ?? 0);
        store.updateItemPropsForKey(item.key, { value: picked.title, paramValue });
      },
    });

const colorsOrSizes =
  (editType: 0 | 1): Chooser =>
  ({ item, store, navigation }) =>
    navigation.push('ColorSizeEdit', {
      editType,
      ids: item.paramValue,
      // Names and ids are joined in the same order, so the two lists stay parallel: Red with sid 3
      // and Blue with sid 5 give "Red,Blue" and "3,5". Choosing nothing empties both.
      callback: (chosen) =>
        store.updateItemPropsForKey(item.key, {
          value: chosen.map(({ name }) => name).join(),
          paramValue: chosen.map(({ sid }) => sid).join(),
          subTitle: undefined,
        }),
    });

const setSingleUnit =
  (store: Store) =>
  ([picked]: PickerRow<DictRow>[]) => {
    // The unit id comes from the record alone, so a row without one cannot be used.
    if (!picked?.originData) return;
    // Replaces the whole list of units by one base unit, whatever was there before.
    store.setUnits([{ key: BASE_UNIT_KEY, unitId: picked.originData.sid, unitName: picked.title, num: '1' }]);
  };

/**
 * Takes one of three ways: a toast while there is no SKU, a page with rows per SKU, or a single
 * number in an alert when colours and sizes are ignored.
 */
const chooseOpeningStock: Chooser = ({ item, store, navigation }) => {
  const [first] = skusOf(store.skuAxes);
  if (!first) return askForColorsAndSizes(store);
  if (!store.isIgnoreColorSize) {
    return navigation.push('GoodsInvCreate', {
      ...store.skuAxes,
      rows: listIn<OpeningStockRow>(item),
      completeHandler: (rows) => store.setOpeningStock(rows),
    });
  }
  alertHelper.alertInput({
    title: t('openingStock'),
    placeholder: textOf(item.value),
    defaultValue: textOf(item.value),
    keyboardType: 'numbers-and-punctuation',
    maxLength: 8,
    confirmHandler(text) {
      // Empty text skips this check because it is a valid answer: it passes an empty list and so
      // removes the opening stock. Input such as "abc" shows the toast and leaves the stock alone,
      // while "5" becomes one row for the first SKU.
      if (text && !numberUtil.isNumber(text)) return toast.show(t('enterNumberForGoods'));
      const num = numberUtil.toFixed(text, getNumRound());
      store.setOpeningStock(text ? [{ colorid: first.colorId, sizeid: first.sizeId, num }] : []);
    },
  });
};

const chooseBrand: Chooser = ({ item, store, navigation }) =>
  openEntityPicker(navigation.push, 'BrandSelect', {
    completeHanlder([picked]) {
      if (!picked) return;
      const sid = String(picked.originData?.sid ?? '');
      // An untitled pick reads as "none" when the store has `ids`, so the cell does not look as if
      // nothing had been picked.
      const value = picked.title || (store.ids ? t('none') : '');
      store.updateItemPropsForKey(item.key, { value, paramValue: sid });
      // Nobody awaits this promise, so it has to report its own failure. The item is updated first
      // and keeps the new brand even if the price update fails.
      store.prices.onBrandChanged(sid).catch(report);
    },
  });

const chooseClass: Chooser = async ({ item, store, navigation }) => {
  // Reads the categories anew on each call, so the page can call it again once new records have
  // arrived. When none have, loadNewData gives undefined and no second read happens.
  const loadData = async () => categoryTreeOf(await container.resolve(GoodsClassDao).getAllGoodsClassItems());
  navigation.push('TreeSelectSearchPage', {
    routeTitle: t('selectTitle', { name: t('class') }),
    data: await loadData(),
    // A colleague may have just added the category.
    loadNewData: async () => ((await fetchNewRecords('goodsClasses')) ? loadData() : undefined),
    selectItem: { code: textOf(item.paramValue) },
    enableSearchBar: true,
    // Unlike the other callbacks here, this one has to close its page itself.
    tapItemHandler({ code, value }) {
      store.updateItemPropsForKey(item.key, { value, paramValue: String(code) });
      navigation.pop();
    },
  });
};

/**
 * An item whose key is not listed has no action, and a tap on it does nothing.
 */
const choosers: Partial<Record<string, Chooser>> = {
  colorids: colorsOrSizes(0),
  sizeids: colorsOrSizes(1),
  designer: dictionary('GoodsDesignerList'),
  execstdid: dictionary('GoodsExecStandardList'),
  locationid: dictionary('ShippingSpaceList'),
  safetycatid: dictionary('GoodsSafeClassList'),
  washingrem: dictionary('GoodsWashingList'),
  purinjson: chooseOpeningStock,
  brandid: chooseBrand,
  classid: chooseClass,

  // The same items on the form of a received style, whose fields have other names.
  brandId: chooseBrand,
  classId: chooseClass,
  exectdId: dictionary('GoodsExecStandardList'),
  safetycatId: dictionary('GoodsSafeClassList'),
  washingremId: dictionary('GoodsWashingList'),

  dwid: ({ store, navigation }) =>
    openEntityPicker(navigation.push, 'ProviderSelect', {
      // Only the prices are told here; this entry does not write to the item itself.
      completeHanlder: ([picked]) => picked && store.prices.onProviderChanged(picked.id, picked.title),
    }),

  accessShopIds: ({ item, store, navigation }) =>
    openEntityPicker(navigation.push, 'ShopSelect', {
      canMultiple: true,
      selectIds: textOf(item.paramValue),
      completeHanlder: (shops) =>
        store.updateItemPropsForKey(item.key, {
          value: shops.map(({ title }) => title).join(),
          paramValue: shops.map(({ id }) => id).join(),
        }),
    }),

  unit: ({ store, navigation }) => navigation.push('UnitSelect', { completeHanlder: setSingleUnit(store) }),

  // Passes the parameters for both ways of choosing. A single pick ends in one base unit, while a
  // managed set is converted by unitsOfSet before it reaches the store.
  multiUnit: ({ item, store, navigation }) =>
    navigation.push('UnitSelectManage', {
      isMultipleUnit: store.isMultipleUnit,
      selectParams: { completeHanlder: setSingleUnit(store) },
      manageParams: {
        units: { paramValue: listIn<GoodsFormUnit>(item) },
        completeHandler: (entries) => store.setUnits(unitsOfSet(entries)),
      },
    }),

  skuPriceDTOList({ item, store, navigation }) {
    const rows = listIn<SkuPriceRow>(item);
    if (!rows.length) return askForColorsAndSizes(store);
    navigation.push('SkuPriceEdit', {
      rows,
      isNewStyle: !store.id,
      // The rows go into paramValue. The visible value is a fixed text, as a list of prices has no
      // short form.
      completeHandler: (paramValue) =>
        store.updateItemPropsForKey(item.key, { paramValue, value: t('_goodsForm.entered') }),
    });
  },

  colorsizeBarCode({ store, navigation }) {
    if (store.bizParamStore.isEnableUinCode()) return toast.show(t('barcodesFixedByUniqueCodes'));
    const { barcodeParam } = store;
    // Without this check the page would open with no SKUs to enter codes for.
    if (!barcodeParam) return askForColorsAndSizes(store);
    navigation.push('GoodsBarCodeInput', {
      ...barcodeParam,
      completeHandler: (barcodes) => store.setBarcodes(barcodes),
    });
  },

  maxminInv({ item, store, navigation }) {
    if (!store.barcodeParam) return askForColorsAndSizes(store);
    const entered = listIn<StockLimitRow>(item);
    // While nothing has been entered, defaultRows is left out altogether rather than passed as an
    // empty list.
    navigation.push('GoodsSKUInvRemind', {
      ...store.skuAxes,
      styleid: store.id || undefined,
      ...(entered.length > 0 && { defaultRows: entered }),
      completeHandler: (limits, loaded) => store.setStockLimits(limits, loaded),
    });
  },
};

/** Opens the picker or page of an item. */
export async function handleChooseForItem(choice: Choice): Promise<void> {
  try {
    // The await matters: it brings a rejected promise, such as a failed read in chooseClass, into
    // the catch below. Callbacks that run after the page has opened are not covered.
    await choosers[choice.item.key]?.(choice);
  } catch (error) {
    report(error);
  }
}

/** Empties an item. The prices follow a provider or brand as they do after a pick. */
export function clearItem({ item, store }: Omit<Choice, 'navigation'>): void {
  store.updateItemPropsForKey(item.key, sameValue(''));
  if (item.key === 'dwid') store.prices.onProviderChanged('', '');
  // Both spellings are needed, since the form of a received style uses brandId.
  if (item.key === 'brandid' || item.key === 'brandId') store.prices.onBrandChanged('');
}
