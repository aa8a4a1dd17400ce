/*
 * Opens customer and provider pages, many of them with the fixed customer `2002` or provider
 * `9001`. Two samples make or find their data first: a score adjustment is posted by request, and
 * the purchase detail is built from the latest purchase in the book.
 */
import { scoreOps } from '@client/contract/scores';
import { testRequester } from '../../local-server/testRequester';
import { StatementsType } from '../../src/pages/information/statements/StatementsType';
import { lastPurchase } from './billSamples';
import { afterRequests, ignore, type RouteSamples } from './RouteSample';

export const customerSamples: RouteSamples = {
  CustomerAccount: { params: { dwid: '2002' } },
  CustomerAdd: {},
  CustomerBillFlow: { params: { dwId: '2002', dwName: 'Sample' } },
  CustomerCate: {},
  CustomerCateEdit: {},
  CustomerCateSelect: { params: { completeHanlder: ignore } },
  CustomerDetail: { params: { id: '2002', name: 'Ann' } },
  CustomerExportSetting: { params: { completeHanlder: ignore } },
  CustomerInfoClassic: { params: { id: '2002' } },
  CustomerInfoNew2: { params: { id: '2002' } },
  CustomerList: {},
  CustomerPropsCustom: {},
  CustomerSaleFlow: { params: { dwid: '2002' } },
  CustomerSaleHistory: { params: { dwid: '2002' } },
  CustomerScoreAdjustEdit: afterRequests('CustomerScoreAdjustEdit', async (service) => {
    const dwid = '2002';
    // Posted before the page opens, so that customer `2002` has an adjustment of 10 to show.
    await testRequester(service)(scoreOps.adjust, { jsonparam: { dwid, score: '10', rem: 'Birthday' } });
    return { dwid, show_dwid: 'Ann' };
  }),
  CustomerScoreDetails: { params: { dwid: '2002', show_dwid: 'Ann' } },
  CustomerSelect: { params: { completeHanlder: ignore } },
  CustomerSetting: {},
  CustomerStatistics: { params: { id: '2002', showPortrait: true } },
  CustomerTakeGoodsFlow: { params: { dwid: '2002' } },
  GoodsPurchaseDetail: {
    async open(surroundings) {
      // Partner and style come from the same bill, so there is a purchase of that style from that
      // partner for the page to find.
      const { partnerId: dwId, lines } = lastPurchase(surroundings);
      const params = { styleId: lines[0]!.styleId, code: 'A1', name: 'Shirt', fileid: '' };
      // The range is wide enough to hold a purchase made on the day of the test, up to the end of
      // 2099.
      const scope = { dwId, startDate: '2020-01-01', endDate: '2099-12-31' };
      await surroundings.client.navigate({ route: 'GoodsPurchaseDetail', params: { ...params, scope } });
    },
  },
  ProviderAdd: { params: { id: '9001' } },
  ProviderDetail: { params: { id: '9001', name: 'Redgate' } },
  ProviderInfo: { params: { id: '9001' } },
  ProviderList: {},
  ProviderSelect: { params: { completeHanlder: ignore } },
  Statement: { params: { type: StatementsType.StatementsTypeCustomer } },
};
