import type { CustomerCategory } from '@client/contract/customers';
import type { StatementTemplate } from '@client/contract/statements';
import type { CustomerSelectParams, PickerParams } from '@/components/entity-picker/PickerParams';
import type { Customer } from '@/core/database/entities/Customer';
import type { StatementsType } from '@/pages/information/statements/StatementsType';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CustomerAdd: { name?: string; ids?: string; completeHandler?: () => void } | undefined;
    CustomerBillFlow: { dwId: string; dwName: string };
    CustomerCate: undefined;
    CustomerCateEdit: EntryEditParams | undefined;
    CustomerCateSelect: PickerParams<CustomerCategory>;
    CustomerExportSetting: { checkedKey?: string; completeHanlder(templates: StatementTemplate[]): void };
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
    ProviderInfo: { id: string };
    ProviderSelect: PickerParams<Customer>;
    Statement: { type: StatementsType };
  }
}

export const customerRoutes = defineRoutes({
  CustomerAdd: () =>
    import('@/pages/information/customer-edit/CustomerAddScreen').then((page) => page.CustomerAddScreen),
  CustomerBillFlow: () =>
    import('@/pages/information/customer-bill-flow/CustomerBillFlowScreen').then(
      (page) => page.CustomerBillFlowScreen,
    ),
  CustomerCate: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.CustomerCateScreen),
  CustomerCateEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.CustomerCateEditScreen),
  CustomerCateSelect: () =>
    import('@/pages/pickers/pickerScreens').then((page) => page.CustomerCateSelectScreen),
  CustomerDetail: notBuilt,
  CustomerExportSetting: () =>
    import('@/pages/information/statements/CustomerExportSettingScreen').then(
      (page) => page.CustomerExportSettingScreen,
    ),
  CustomerInfoNew2: notBuilt,
  CustomerList: () =>
    import('@/pages/information/customer-list/CustomerListScreen').then((page) => page.CustomerListScreen),
  CustomerPropsCustom: notBuilt,
  CustomerSaleHistory: notBuilt,
  CustomerScoreDetails: notBuilt,
  CustomerSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.CustomerSelectListScreen),
  ProviderAdd: () =>
    import('@/pages/information/provider-edit/ProviderAddScreen').then((page) => page.ProviderAddScreen),
  ProviderDetail: notBuilt,
  ProviderInfo: notBuilt,
  ProviderSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.ProviderSelectScreen),
  Statement: () =>
    import('@/pages/information/statements/StatementScreen').then((page) => page.StatementScreen),
});
