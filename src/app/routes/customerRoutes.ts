import type { PickerParams } from '@/components/entity-picker/PickerParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CustomerAdd: { ids?: string; completeHandler?: () => void } | undefined;
    CustomerBillFlow: { dwId: string; dwName: string };
    CustomerCateSelect: PickerParams;
    CustomerInfoNew2: { id: string; showCheckBillView?: boolean };
    CustomerList: undefined;
    CustomerSelect: PickerParams;
    ProviderSelect: PickerParams;
  }
}

export const customerRoutes = defineRoutes({
  CustomerAdd: notBuilt,
  CustomerBillFlow: notBuilt,
  CustomerCate: notBuilt,
  CustomerCateSelect: notBuilt,
  CustomerDetail: notBuilt,
  CustomerExportSetting: notBuilt,
  CustomerInfoNew2: notBuilt,
  CustomerList: () =>
    import('@/pages/information/customer-list/CustomerListScreen').then((page) => page.CustomerListScreen),
  CustomerPropsCustom: notBuilt,
  CustomerSaleHistory: notBuilt,
  CustomerScoreDetails: notBuilt,
  CustomerSelect: notBuilt,
  ProviderDetail: notBuilt,
  ProviderInfo: notBuilt,
  ProviderSelect: notBuilt,
});
