import { type RouteSamples } from './RouteSample';

export const reportSamples: RouteSamples = {
  CollectionDetailsScreen: {},
  InvDistribution: { params: { styleid: '10001', styleCodeName: 'Shirt/A1' } },
  PurchaseSaleStock: {},
  SaleAnalyseDetailsList: { params: { type: 'byStyleCode', styleid: '10001' } },
  SaleAnalysisForm: {},
  SaleBillDetailsList: {},
  SaleReturnTable: {},
  TableDetailForm: { params: { title: 'Details', items: [{ title: 'Quantity', desc: 0 }] } },
};
