import type { PickedCode, PickerParams } from '@/components/entity-picker/PickerParams';
import type { FormQRCode } from '@/components/form-edit/formItem';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    DepartmentMultiCheck: { selectedItems: PickedCode[]; callback: (picked: PickedCode[]) => void };
    EditShopQRCode: { item?: FormQRCode; completeHandler: (code: FormQRCode) => void };
    ShopSelect: PickerParams;
    StaffSelect: PickerParams;
  }
}

export const organisationRoutes = defineRoutes({
  EditShopQRCode: notBuilt,
  SellerAdd: notBuilt,
  SellerDetail: notBuilt,
  ShopAdd: notBuilt,
  DepartmentMultiCheck: notBuilt,
  ShopSelect: notBuilt,
  StaffSelect: notBuilt,
});
