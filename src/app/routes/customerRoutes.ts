import type { CustomerCategory } from '@client/contract/customers';
import type { CustomerSelectParams, PickerParams } from '@/components/entity-picker/PickerParams';
import type { Customer } from '@/core/database/entities/Customer';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CustomerAdd: { name?: string; ids?: string; completeHandler?: () => void } | undefined;
    CustomerBillFlow: { dwId: string; dwName: string };
    CustomerCate: undefined;
    CustomerCateEdit: EntryEditParams | undefined;
    CustomerCateSelect: PickerParams<CustomerCategory>;
    CustomerInfoNew2: { id: string; showCheckBillView?: boolean };
    CustomerList: undefined;
    CustomerSelect: CustomerSelectParams;
    ProviderAdd:
      | {
          id?: string;
          ids?: string;
          name?: string;
          isPadBilling?: boolean;
          completeHandler?: () => void;
          callback?: () => void;
        }
      | undefined;
    ProviderSelect: PickerParams<Customer>;
  }
}

export const customerRoutes = defineRoutes({
  CustomerAdd: notBuilt,
  CustomerBillFlow: notBuilt,
  CustomerCate: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.CustomerCateScreen),
  CustomerCateEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.CustomerCateEditScreen),
  CustomerCateSelect: () =>
    import('@/pages/pickers/pickerScreens').then((page) => page.CustomerCateSelectScreen),
  CustomerDetail: notBuilt,
  CustomerExportSetting: notBuilt,
  CustomerInfoNew2: notBuilt,
  CustomerList: () =>
    import('@/pages/information/customer-list/CustomerListScreen').then((page) => page.CustomerListScreen),
  CustomerPropsCustom: notBuilt,
  CustomerSaleHistory: notBuilt,
  CustomerScoreDetails: notBuilt,
  CustomerSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.CustomerSelectListScreen),
  ProviderAdd: notBuilt,
  ProviderDetail: notBuilt,
  ProviderInfo: notBuilt,
  ProviderSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.ProviderSelectScreen),
});
