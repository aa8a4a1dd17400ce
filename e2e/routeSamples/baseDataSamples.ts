/*
 * Opens the pages that maintain brands, categories, sizes, units, price types and custom
 * properties. Most entries need no more than params, with `ignore` where a page wants a callback.
 * Two pages are reached through another one, because what they work on is chosen there.
 */
import { ignore, type RouteSamples } from './RouteSample';

export const baseDataSamples: RouteSamples = {
  BrandDiscount: {},
  BrandDiscountEditScreen: { params: { action: 'edit', id: '1' } },
  BrandEdit: {},
  BrandList: {},
  BrandSelect: { params: { completeHanlder: ignore } },
  Category: {},
  CategoryArea: {},
  CategoryEdit: {},
  CategoryImport: {},
  CategoryMultiCheck: { params: { selectedItems: [{ code: 101, value: 'T' }], callback: ignore } },
  CategoryParent: {
    async open({ client }) {
      await client.navigate({ route: 'Category' });
      // `CategoryParent` gets no params, so the category has to be chosen before going there.
      await client.tap('女装');
      await client.navigate({ route: 'CategoryParent' });
    },
  },
  CitySelect: { params: { completeHanlder: ignore } },
  ClassSelect: { params: { completeHanlder: ignore } },
  ColorSizeEdit: { params: { editType: 0, ids: '2,3', callback: ignore } },
  ColorSizeGroupEdit: {
    async open({ client }) {
      // Waits first, since the group pressed below has to be listed by then.
      await client.waitForLocalData();
      await client.navigate({ route: 'ColorSizeEdit', params: { editType: 1 } });
      // The pattern fixes only the end, a space and the group's name, so the word before it may be
      // in any language.
      await client.press(/ 字母码$/);
    },
  },
  CustomerProperty: {},
  CustomPropEdit: { params: { parentid: '1', id: '2' } },
  CustomPropList: { params: { parentid: '1' } },
  GoodsPropsCustom: {},
  MatProperty: {},
  PackageStatusEdit: {},
  PackageStatusSetting: {},
  PackStatusSelect: { params: { completeHanlder: ignore } },
  PriceTypeEdit: { params: { isEdit: false, isDefault: false } },
  PriceTypeList: {},
  ProviderPriceRule: { params: { dwid: '9001', name: 'Redgate' } },
  ProviderPropsCustom: {},
  TreeSelectSearchPage: { params: { data: [{ code: '1', value: 'Root' }], enableSearchBar: true } },
  UnitEdit: {},
  UnitList: {},
  UnitSelect: { params: { completeHanlder: ignore } },
  UnitSelectManage: {
    params: {
      isMultipleUnit: true,
      selectParams: { completeHanlder: ignore },
      manageParams: { completeHandler: ignore },
    },
  },
};
