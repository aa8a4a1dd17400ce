/*
 * Adds the parameter types of the dictionary, property, price type and picker screens to the
 * shared `RouteParamList`, and pairs the same route names with functions that load those screens.
 * The interface part exists at compile time alone; `baseDataRoutes` is the runtime value, passed
 * through `defineRoutes`. A screen's module is requested when its loader runs, not when this map
 * is built. The param shapes come in through `import type`, which is erased, so even the import
 * from `TreeSelectSearchPage` does not pull that page in early.
 */
import type { DictRow } from '@client/contract/goodsBaseData';
import type { PackageStatus } from '@client/contract/packageTracking';
import type { Id, NamedId } from '@client/contract/session';
import type { PickerParams } from '@/components/entity-picker/PickerParams';
import type { TreeEntry, TreeNode } from '@/components/tree-check-list/treeItems';
import type { ColorSizeEditParams } from '@/pages/mine/dictionaries/color-size/ColorSizeEditParams';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import type { PropOwner } from '@/pages/mine/properties/propOwner';
import type { TreeSelectParams } from '@/pages/pickers/tree/TreeSelectSearchPage';
import type { UnitSelectManageParams } from '@/pages/pickers/unit/unitSet';
import { defineRoutes } from './route';

/**
 * Merges into the existing interface instead of replacing it, so each route file can add its own
 * keys. A key declared again elsewhere must have the identical type, or compilation fails. The
 * merge works because the file's imports make it a module; in a plain script the same block would
 * declare a new ambient module.
 */
declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BrandDiscount: undefined;
    /**
     * `id` is optional whichever `action` is passed, so code reading it has to handle undefined
     * even for 'edit'.
     */
    BrandDiscountEditScreen: { action: 'add' | 'edit'; id?: Id; onReload?(): void };
    /**
     * A union with `undefined` lets the route be opened with or without params, so the screen must
     * cope with having none. A bare `undefined`, as on `BrandList`, means there is nothing to
     * pass.
     */
    BrandEdit: EntryEditParams | undefined;
    BrandList: undefined;
    BrandSelect: PickerParams<DictRow>;
    Category: undefined;
    CategoryArea: { callback?(node: TreeNode): void } | undefined;
    CategoryEdit: undefined;
    CategoryImport: undefined;
    /**
     * The current selection goes in as `selectedItems`, and the result comes back through
     * `callback` in an object with the same field name. Both are required, so a caller with
     * nothing selected passes an empty array.
     */
    CategoryMultiCheck: {
      selectedItems: TreeEntry[];
      callback: (result: { selectedItems: TreeEntry[] }) => void;
    };
    CategoryParent: undefined;
    CitySelect: PickerParams<NamedId>;
    ClassSelect: PickerParams<NamedId>;
    ColorSizeEdit: ColorSizeEditParams;
    ColorSizeGroupEdit: undefined;
    CustomerProperty: undefined;
    /**
     * `parentid` is required both here and on `CustomPropList`, since a property is edited within
     * one owner. `id` is a plain string here, not the `Id` type used by `BrandDiscountEditScreen`.
     */
    CustomPropEdit: { parentid: PropOwner; id?: string; onReload?(): void };
    CustomPropList: { parentid: PropOwner };
    GoodsPropsCustom: { completeHandler?(): void } | undefined;
    MatProperty: undefined;
    PackageStatusEdit: EntryEditParams | undefined;
    PackageStatusSetting: undefined;
    PackStatusSelect: PickerParams<PackageStatus>;
    /** The price type itself is `PriceTypeStore.currentPriceTypeItem`. */
    PriceTypeEdit: { isEdit: boolean; isDefault: boolean };
    PriceTypeList: undefined;
    ProviderPriceRule: { dwid: string; name?: string };
    ProviderPropsCustom: undefined;
    TreeSelectSearchPage: TreeSelectParams | undefined;
    UnitEdit: EntryEditParams | undefined;
    UnitList: undefined;
    UnitSelect: PickerParams<DictRow>;
    UnitSelectManage: UnitSelectManageParams;
  }
}

/**
 * Keys have to match the names declared above, because the name is the one link between a route's
 * params and its loader. Each loader unwraps the named export with `then`, so it resolves to the
 * component and not to the module object. Paths are written as literals so that the type checker
 * can resolve them and reject a misspelled export.
 */
export const baseDataRoutes = defineRoutes({
  BrandDiscount: () =>
    import('@/pages/mine/dictionaries/brand-discount/brandDiscountScreens').then(
      (page) => page.BrandDiscountScreen,
    ),
  BrandDiscountEditScreen: () =>
    import('@/pages/mine/dictionaries/brand-discount/brandDiscountScreens').then(
      (page) => page.BrandDiscountEditScreen,
    ),
  // `entryScreens` also backs the package status and unit entries below. The module is evaluated
  // once, so after the first of these routes has loaded, the others reuse it.
  BrandEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.BrandEditScreen),
  BrandList: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.BrandListScreen),
  BrandSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.BrandSelectScreen),
  Category: () =>
    import('@/pages/mine/dictionaries/category/categoryScreens').then((page) => page.CategoryScreen),
  CategoryArea: () =>
    import('@/pages/mine/dictionaries/category/categoryScreens').then((page) => page.CategoryAreaScreen),
  CategoryEdit: () =>
    import('@/pages/mine/dictionaries/category/categoryScreens').then((page) => page.CategoryEditScreen),
  CategoryImport: () =>
    import('@/pages/mine/dictionaries/category/categoryScreens').then((page) => page.CategoryImportScreen),
  CategoryMultiCheck: () =>
    import('@/pages/mine/dictionaries/category/categoryScreens').then(
      (page) => page.CategoryMultiCheckScreen,
    ),
  CategoryParent: () =>
    import('@/pages/mine/dictionaries/category/categoryScreens').then((page) => page.CategoryParentScreen),
  CitySelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.CitySelectScreen),
  ColorSizeEdit: () =>
    import('@/pages/mine/dictionaries/color-size/ColorSizeEditScreen').then(
      (page) => page.ColorSizeEditScreen,
    ),
  ColorSizeGroupEdit: () =>
    import('@/pages/mine/dictionaries/color-size/ColorSizeGroupEditScreen').then(
      (page) => page.ColorSizeGroupEditScreen,
    ),
  CustomerProperty: () =>
    import('@/pages/mine/properties/CustomerPropertyScreen').then((page) => page.CustomerPropertyScreen),
  CustomPropEdit: () =>
    import('@/pages/mine/properties/custom/customPropScreens').then((page) => page.CustomPropEditScreen),
  CustomPropList: () =>
    import('@/pages/mine/properties/custom/customPropScreens').then((page) => page.CustomPropListScreen),
  GoodsPropsCustom: () =>
    import('@/pages/mine/properties/layouts/GoodsPropsCustomScreen').then(
      (page) => page.GoodsPropsCustomScreen,
    ),
  MatProperty: () =>
    import('@/pages/mine/properties/MatPropertyScreen').then((page) => page.MatPropertyScreen),
  PackageStatusEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.PackageStatusEditScreen),
  PackageStatusSetting: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.PackageStatusSettingScreen),
  PackStatusSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.PackStatusSelectScreen),
  PriceTypeEdit: () =>
    import('@/pages/mine/price-types/PriceTypeEditScreen').then((page) => page.PriceTypeEditScreen),
  PriceTypeList: () =>
    import('@/pages/mine/price-types/PriceTypeListScreen').then((page) => page.PriceTypeListScreen),
  ProviderPriceRule: () =>
    import('@/pages/mine/price-types/ProviderPriceRuleScreen').then((page) => page.ProviderPriceRuleScreen),
  ProviderPropsCustom: () =>
    import('@/pages/mine/properties/layouts/partnerLayoutScreens').then(
      (page) => page.ProviderPropsCustomScreen,
    ),
  UnitEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.UnitEditScreen),
  // The export is `UnitScreen`, without the `List` that the route name carries, so a search for
  // the route name will not find the component.
  UnitList: () => import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.UnitScreen),
  UnitSelectManage: () =>
    import('@/pages/pickers/unit/UnitSelectManageScreen').then((page) => page.UnitSelectManageScreen),
  ClassSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.ClassSelectScreen),
  UnitSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.UnitSelectScreen),
  TreeSelectSearchPage: () =>
    import('@/pages/pickers/tree/TreeSelectSearchPage').then((page) => page.TreeSelectSearchPage),
});
