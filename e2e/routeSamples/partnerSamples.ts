/*
 * Opens the pages for partner companies and their goods. Several entries share `provider` and
 * `coat`, so a change to either reaches all of them. Two pages need steps of their own: one taps a
 * supplier after opening, the other first asks the server for a waiting order.
 */
import { Identity, ListType, partnerOps } from '@client/contract/partners';
import { testRequester } from '../../local-server/testRequester';
import { ignore, type RouteSamples } from './RouteSample';

/**
 * Besides the params of two pages, this is spread into those of `ChangeGoodsBind`, which adds the
 * goods to it.
 */
const provider = { isProvider: Identity.CUSTOMER, partnerId: '7002', onRefresh: ignore };
/**
 * Stands on both sides of the binding in `ChangeGoodsBind`, as the partner's goods and as the own
 * goods.
 */
const coat = { styleId: '9001', styleName: '双面呢大衣', styleCode: 'HZ101', fileId: [] };

export const partnerSamples: RouteSamples = {
  BatchAddGoods: { params: provider },
  BindCustomer: {
    params: {
      isProvider: Identity.CUSTOMER,
      company: { id: '7002', name: '杭州分公司', phone: '', partnerId: '', partnerName: '' },
      onBound: ignore,
    },
  },
  BizDistrict: {},
  BizDistrictPurchaseBillForm: {},
  BusinessDistrictScreen: {},
  ChangeGoodsBind: { params: { ...provider, partnerGoodsInfo: coat, myGoodsInfo: coat } },
  FactoryCollaboration: {},
  GoodsAdmin: {
    async open({ client, service }) {
      // `as const` keeps the route name a literal, which the typed `navigate` needs when the page
      // is held in a variable.
      const page = { route: 'GoodsAdmin', params: { isProvider: Identity.CUSTOMER } } as const;
      // The suppliers are chosen by their names.
      await service.inUsualForm(() => client.navigate(page));
      await client.tap('杭州分公司');
    },
  },
  PartnerCustomerSales: { params: { dwid: '7001', title: 'Ann' } },
  PartnerCustomerStock: { params: { dwid: '7001', title: 'Ann' } },
  PartnerOrderList: {},
  PartnerSaleByCustomer: {},
  PartnerSaleByGoods: {},
  PartnerStockByCustomer: {},
  PartnerStockByGoods: {},
  ReviewDetail: { params: provider },
  SelvoMatch: { params: { code: 'SELVO:7002.800044' } },
  StyleInventoryDetail: { params: { styleid: '9006', title: 'Silk shirt' } },
  StyleSalesDetail: { params: { styleid: '9006', title: 'Silk shirt' } },
  WaitingStoreDetail: {
    async open({ client, service }) {
      // The same list type selects the order and goes to the page, so the page treats the order as
      // the list it came from.
      const listType = ListType.WATING_STOCK_IN;
      const { data } = await testRequester(service)(partnerOps.orders, { listType });
      // The first waiting order is taken; an empty list makes this line throw.
      const { pk, billNo, providerName, prodate } = data!.rows![0]!;
      await client.navigate({
        route: 'WaitingStoreDetail',
        params: {
          listType,
          id: pk,
          billNo,
          showConent: { providerName, opTime: prodate },
        },
      });
    },
  },
};
