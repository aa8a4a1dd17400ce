/*
 * Gives the pages for shops, departments, staff and authorised devices their route names,
 * parameter types and loaders. The entries merged into `RouteParamList` type the calls, and
 * `organisationRoutes` imports the page behind a name when its loader runs. Pickers and editors
 * return their result through a callback in the parameters, so the page that opens them supplies
 * the function that takes the answer.
 */
import type { DeviceVerifyData } from '@client/contract/userData';
import type { PickerParams, ShopSelectParams } from '@/components/entity-picker/PickerParams';
import type { FormQRCode } from '@/components/form-edit/formItem';
import type { TreeEntry } from '@/components/tree-check-list/treeItems';
import type { Staff } from '@/core/database/entities/Staff';
import type { SellerAddParams } from '@/pages/mine/seller/SellerAddParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    AuthDeviceManage: undefined;
    /** `device` is what a scanned code holds, unchecked. */
    AuthDevicePage: { device: Partial<DeviceVerifyData> };
    /**
     * `callback` is required, as it is the route's way to hand back the picked entries.
     * `selectedItems` can be left out when nothing is picked yet.
     */
    DepartmentMultiCheck: {
      selectedItems?: TreeEntry[];
      enableMultiSelect?: boolean;
      callback: (picked: TreeEntry[]) => void;
    };
    /**
     * Without `item` there is no code to start from; the finished one goes to `completeHandler` in
     * both cases.
     */
    EditShopQRCode: { item?: FormQRCode; completeHandler: (code: FormQRCode) => void };
    Organization: undefined;
    SellerAdd: SellerAddParams | undefined;
    /**
     * `onStaffChange` reports just the `depid` of the changed staff member. A caller that shows
     * other fields has to reload them.
     */
    SellerDetail: { id: string; depname?: string; onStaffChange?: (staff: { depid: string }) => void };
    SellerList: undefined;
    SeparateStore: { shopId: string };
    /**
     * Can be opened with no parameters at all, while `ShopInfo` below insists on an `id`.
     */
    ShopAdd: { id?: string; completeHandler?: () => void } | undefined;
    ShopInfo: { id: string };
    ShopList: undefined;
    ShopQRCode: { code: string; tip?: string; centerImageSource?: { uri: string } };
    ShopSelect: ShopSelectParams;
    StaffSearch: undefined;
    /**
     * The generic picker parameters are fixed to `Staff`, so what the caller exchanges with this
     * picker is typed as staff entities.
     */
    StaffSelect: PickerParams<Staff>;
  }
}

export const organisationRoutes = defineRoutes({
  AuthDeviceManage: () =>
    import('@/pages/mine/seller/auth-device-manage/AuthDeviceManageScreen').then(
      (page) => page.AuthDeviceManageScreen,
    ),
  AuthDevicePage: () =>
    import('@/pages/mine/seller/auth-device-manage/AuthDevicePage').then((page) => page.AuthDevicePage),
  DepartmentMultiCheck: () =>
    import('@/pages/pickers/tree/DepartmentMultiCheckScreen').then((page) => page.DepartmentMultiCheckScreen),
  EditShopQRCode: () =>
    import('@/pages/mine/shop/qr-code/EditShopQRCodeScreen').then((page) => page.EditShopQRCodeScreen),
  Organization: () =>
    import('@/pages/mine/organization/OrganizationScreen').then((page) => page.OrganizationScreen),
  SellerAdd: () => import('@/pages/mine/seller/SellerAddScreen').then((page) => page.SellerAddScreen),
  SellerDetail: () =>
    import('@/pages/mine/seller/SellerDetailScreen').then((page) => page.SellerDetailScreen),
  SellerList: () => import('@/pages/mine/seller/SellerListScreen').then((page) => page.SellerListScreen),
  SeparateStore: () =>
    import('@/pages/mine/shop/SeparateStoreScreen').then((page) => page.SeparateStoreScreen),
  ShopAdd: () => import('@/pages/mine/shop/ShopAddScreen').then((page) => page.ShopAddScreen),
  ShopInfo: () => import('@/pages/mine/shop/ShopInfoScreen').then((page) => page.ShopInfoScreen),
  ShopList: () => import('@/pages/mine/shop/ShopListScreen').then((page) => page.ShopListScreen),
  ShopQRCode: () =>
    import('@/pages/mine/shop/qr-code/ShopQRCodeScreen').then((page) => page.ShopQRCodeScreen),
  // The component is exported as `DiyView`, a name that doesn't lead back to the route; search for
  // `ShopSelect` to find its callers.
  ShopSelect: () => import('@/pages/pickers/shop/DiyView').then((page) => page.DiyView),
  StaffSearch: () => import('@/pages/mine/organization/StaffSearch').then((page) => page.StaffSearch),
  StaffSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.StaffSelectScreen),
});
