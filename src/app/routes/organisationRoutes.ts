import type { PickerParams, ShopSelectParams } from '@/components/entity-picker/PickerParams';
import type { FormQRCode } from '@/components/form-edit/formItem';
import type { TreeEntry } from '@/components/tree-check-list/treeItems';
import type { Staff } from '@/core/database/entities/Staff';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    DepartmentMultiCheck: {
      selectedItems?: TreeEntry[];
      enableMultiSelect?: boolean;
      callback: (picked: TreeEntry[]) => void;
    };
    EditShopQRCode: { item?: FormQRCode; completeHandler: (code: FormQRCode) => void };
    SellerAdd: { name?: string } | undefined;
    ShopSelect: ShopSelectParams;
    StaffSelect: PickerParams<Staff>;
  }
}

export const organisationRoutes = defineRoutes({
  EditShopQRCode: notBuilt,
  SellerAdd: notBuilt,
  SellerDetail: notBuilt,
  ShopAdd: notBuilt,
  DepartmentMultiCheck: () =>
    import('@/pages/pickers/tree/DepartmentMultiCheckScreen').then((page) => page.DepartmentMultiCheckScreen),
  ShopSelect: () => import('@/pages/pickers/shop/DiyView').then((page) => page.DiyView),
  StaffSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.StaffSelectScreen),
});
