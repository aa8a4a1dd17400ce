/*
 * Opens delivery and owed-goods pages. Pages that need a delivery go through `afterDelivery`,
 * whose callback turns the ids of that delivery into the route's params; the others open directly.
 */
import { OwedGrouping } from '@client/contract/owedGoods';
import { BillType } from '../../src/billing/BillType';
import { afterDelivery } from './makeDelivery';
import { ignore, type RouteSamples } from './RouteSample';

/**
 * A callback that returns `undefined` is no reason to drop `afterDelivery`: the route gets no
 * params, but the delivery is still made for the page to show.
 */
export const deliverySamples: RouteSamples = {
  CameraDelivery: {
    async open({ client }) {
      // Permission comes before the page, which may ask for the camera as soon as it opens.
      await client.allowCameraAndLocation();
      await client.navigate({
        route: 'CameraDelivery',
        params: { billNo: 'XS1', onUploadSuccess: ignore },
      });
    },
  },
  FinishRecord: afterDelivery('FinishRecord', ({ saleId }) => ({ billId: saleId, billType: BillType.Sale })),
  OweEditor: afterDelivery('OweEditor', ({ dwId }) => ({ dwId, dwName: '-' })),
  SaleDeliver: {},
  SaleDeliverAnalyseDetailsList: { params: { tabHidden: false } },
  SaleDeliverAnalyseTable: {},
  SaleDeliverBillForm: afterDelivery('SaleDeliverBillForm', ({ id }) => ({ pk: id })),
  SaleDeliverDetail: afterDelivery('SaleDeliverDetail', ({ dwId }) => ({
    disType: OwedGrouping.customer,
    dwId,
    dwName: '-',
  })),
  SaleDeliverHistory: afterDelivery('SaleDeliverHistory', () => undefined),
  SaleDeliverHistoryDetails: afterDelivery('SaleDeliverHistoryDetails', () => undefined),
  SaleDeliverNewOwe: {},
  SaleFinishOwe: afterDelivery('SaleFinishOwe', ({ saleId }) => ({
    billId: saleId,
    billType: BillType.Sale,
  })),
  SaleWaitDeliverList: afterDelivery('SaleWaitDeliverList', () => undefined),
  SaleDeliverNewAnalyseDetailsList: afterDelivery('SaleDeliverNewAnalyseDetailsList', () => ({
    tabHidden: false,
  })),
  SaleDeliverNewAnalyseTable: afterDelivery('SaleDeliverNewAnalyseTable', () => undefined),
  SaleDeliverOweAnalyseTable: {},
};
