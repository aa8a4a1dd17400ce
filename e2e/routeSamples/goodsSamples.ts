/*
 * Tells the route tests how to open the goods pages. Entries that need no input are empty, others
 * carry fixed params, and the rest prepare data on the local server or look it up first. Where
 * `afterRequests` is used, the callback sends its requests before the page opens, and its return
 * value becomes the params, or `undefined` if there are none. The customer pages take their ids
 * from `lastSold`, so those ids belong to a bill that exists in the book.
 */
import { AdjustType, type GoodsRecord, goodsOps } from '@client/contract/goods';
import { saleBillOps } from '@client/contract/saleBills';
import { scarves } from '../../local-server/areas/sales/testSales';
import { bookOf } from '../../local-server/book/bookOf';
import { saleKind } from '../../local-server/book/kinds/sale';
import { testRequester } from '../../local-server/testRequester';
import { afterRequests, ignore, type RouteSamples, type Surroundings } from './RouteSample';

/**
 * Ids and names are parallel comma lists matched by position: colour 2 is Blue and size 3 is L. An
 * id added to one list needs a name at the same place in the other.
 */
const skuAxes = { colorIds: '1,2', colorNames: 'Red,Blue', sizeIds: '1,2,3', sizeNames: 'S,M,L' };

/** Goods of the last sales bill, and who bought them. */
export function lastSold({ service }: Surroundings) {
  // Reads the book of account set 7001 directly from the service state, without sending a request.
  const sales = bookOf(service.state.accountSet('7001')).validBills(saleKind);
  // Bills whose total is zero, negative or not a number are passed over, so with totals 3, 5, -2
  // the bill with 5 is taken. If no bill qualifies, the destructuring throws.
  const { partnerId: dwid, lines } = sales.findLast(({ totalNum }) => Number(totalNum) > 0)!;
  // Only the first line of the bill counts, and its fields are renamed to the lower-case keys that
  // the route params use.
  const { styleId: styleid, colorId: colorid, sizeId: sizeid } = lines[0]!;
  return { dwid, styleid, colorid, sizeid };
}

export const goodsSamples: RouteSamples = {
  GoodsAnalysis: {},
  GoodsBarCodeInput: {
    params: { ...skuAxes, items: [{ key: '1_1', code: 'A100' }], completeHandler: ignore },
  },
  GoodsBatchAdjustHistory: afterRequests('GoodsBatchAdjustHistory', async (service) => {
    // The history page gets no params of its own, so this adjustment of style 10003 is the record
    // made for it beforehand.
    const jsonparam = { styleids: '10003', adjustType: AdjustType.discount, discount: '0.9' };
    await testRequester(service)(goodsOps.adjust, { jsonparam });
    return undefined;
  }),
  GoodsCustomerBuyDetails: {
    async open(surroundings) {
      // This page calls the buyer `clientid`, so `dwid` is renamed here; colour and size are not
      // needed.
      const { dwid: clientid, styleid } = lastSold(surroundings);
      // The wide period keeps the sale inside it whatever day the tests run. The counts and sums
      // are fixed text and are not worked out from the bill.
      const params = {
        ...{ clientid, styleid, shopid: '0', prodate1: '2020-01-01', prodate2: '2099-12-31' },
        ...{ dwxxname: 'Ann', main_optime: '', marketdate: '', salenum: '3', saleSum: '240', buytimes: '2' },
        ...{ backnum: '0', backSum: '0' },
      };
      await surroundings.client.navigate({ route: 'GoodsCustomerBuyDetails', params });
    },
  },
  GoodsCustomerBuyFlow: {
    async open(surroundings) {
      const period = { prodate1: '2020-01-01', prodate2: '2099-12-31' };
      const goodsInfo = { code: 'A1', name: 'Shirt', fileid: '', shopid: '0', ...period };
      // The buyer and the goods ids lie at the top level, while the period travels inside
      // `goodsInfo`.
      const params = { ...lastSold(surroundings), goodsInfo };
      await surroundings.client.navigate({ route: 'GoodsCustomerBuyFlow', params });
    },
  },
  GoodsDesignerList: {},
  GoodsDetails: { params: { id: '10003' } },
  GoodsExecStandardList: {},
  GoodsExecStandEdit: {},
  GoodsForm: { params: { id: '10003' } },
  GoodsInvAdjust: {
    params: { model: {} as GoodsRecord, pk: '10003', name: 'Coat', code: 'A3' },
  },
  GoodsInvAdjustHistory: {},
  GoodsInvCreate: {
    params: { ...skuAxes, rows: [{ colorid: '1', sizeid: '2', num: 5 }], completeHandler: ignore },
  },
  GoodsList: {},
  GoodsPropertyEditHistory: afterRequests('GoodsPropertyEditHistory', async (service) => {
    await testRequester(service)(goodsOps.saveSeveral, { jsonparam: { pks: '10003', rem: 'Summer' } });
    return undefined;
  }),
  GoodsSafeClassEdit: {},
  GoodsSafeClassList: {},
  GoodsSKUInvRemind: { params: { ...skuAxes, styleid: '10003' } },
  GoodsStatisticsScreen: { params: { param: { id: '10003' } } },
  GoodsWashingList: {},
  MultiImgsEditScreen: { params: { onConfirm: ignore } },
  SetGoodsColor: {
    params: {
      images: [{ fileid: '1' }, { fileid: '2' }],
      colorDocs: [{ colorId: '1', docId: '1' }],
      colorIds: '1,2',
      onValueChange: ignore,
    },
  },
  SkuPriceEdit: {
    params: {
      rows: [
        { colorId: '1', sizeId: '1', show_colorId: 'Red', show_sizeId: 'M', purPrice: '40', stdPrice1: '98' },
      ],
    },
  },
  TotalGoodsInv: { params: { pk: '10001' } },
  UnicodeDetail: afterRequests('UnicodeDetail', async (service) => {
    // The same code goes into the sale and into the page params, so the page asks for a code that
    // was really sold.
    const unicode = 'U5000010001';
    const details = [scarves(1, 10, { uniCodes: unicode })];
    await testRequester(service)(saleBillOps.save, { jsonparam: { action: 'add', dwid: '2002', details } });
    return { unicode, styleId: 10001, colorId: 1, sizeId: 1 };
  }),
};
