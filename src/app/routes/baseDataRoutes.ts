import type { DictRow } from '@client/contract/goodsBaseData';
import type { PackageStatus } from '@client/contract/packageTracking';
import type { NamedId } from '@client/contract/session';
import type { PickedColorOrSize, PickerParams } from '@/components/entity-picker/PickerParams';
import type { FormValue } from '@/components/form-edit/formItem';
import type { TreeCheckListProps } from '@/components/tree-check-list/TreeCheckListView';
import type { TreeEntry } from '@/components/tree-check-list/treeItems';
import type { UnitSelectManageParams } from '@/pages/pickers/unit/unitSet';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BrandEdit: { name?: string } | undefined;
    BrandSelect: PickerParams<DictRow>;
    CategoryMultiCheck: {
      selectedItems: TreeEntry[];
      callback: (result: { selectedItems: TreeEntry[] }) => void;
    };
    CitySelect: PickerParams<NamedId>;
    ClassSelect: PickerParams<NamedId>;
    /** `editType`: 0 for colours, 1 for sizes. */
    ColorSizeEdit: { editType: 0 | 1; ids?: FormValue; callback: (chosen: PickedColorOrSize[]) => void };
    PackStatusSelect: PickerParams<PackageStatus>;
    TreeSelectSearchPage: (TreeCheckListProps & { routeTitle?: string }) | undefined;
    UnitEdit: { name?: string } | undefined;
    UnitSelect: PickerParams<DictRow>;
    UnitSelectManage: UnitSelectManageParams;
  }
}

export const baseDataRoutes = defineRoutes({
  BrandDiscountEditScreen: notBuilt,
  BrandEdit: notBuilt,
  BrandSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.BrandSelectScreen),
  CategoryMultiCheck: notBuilt,
  CitySelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.CitySelectScreen),
  ColorSizeEdit: notBuilt,
  ColorSizeGroupEdit: notBuilt,
  PackStatusSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.PackStatusSelectScreen),
  PriceTypeEdit: notBuilt,
  UnitEdit: notBuilt,
  UnitSelectManage: () =>
    import('@/pages/pickers/unit/UnitSelectManageScreen').then((page) => page.UnitSelectManageScreen),
  ClassSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.ClassSelectScreen),
  UnitSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.UnitSelectScreen),
  TreeSelectSearchPage: () =>
    import('@/pages/pickers/tree/TreeSelectSearchPage').then((page) => page.TreeSelectSearchPage),
});
