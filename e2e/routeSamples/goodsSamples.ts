import type { GoodsRecord } from '@client/contract/goods';
import { ignore, type RouteSamples } from './RouteSample';

const skuAxes = { colorIds: '1,2', colorNames: 'Red,Blue', sizeIds: '1,2,3', sizeNames: 'S,M,L' };

export const goodsSamples: RouteSamples = {
  GoodsAnalysis: {},
  GoodsBarCodeInput: {
    params: { ...skuAxes, items: [{ key: '1_1', code: 'A100' }], completeHandler: ignore },
  },
  GoodsBatchAdjustHistory: {},
  GoodsCustomerBuyDetails: {
    params: {
      ...{ clientid: '2002', styleid: '10001', shopid: '0', prodate1: '2020-01-01', prodate2: '2099-12-31' },
      ...{ dwxxname: 'Ann', main_optime: '', marketdate: '', salenum: '3', saleSum: '240', buytimes: '2' },
      ...{ backnum: '0', backSum: '0' },
    },
  },
  GoodsCustomerBuyFlow: {
    params: {
      ...{ styleid: '10001', dwid: '2002', colorid: '1', sizeid: '1' },
      goodsInfo: {
        code: 'A1',
        name: 'Shirt',
        fileid: '',
        shopid: '0',
        prodate1: '2020-01-01',
        prodate2: '2099-12-31',
      },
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
  GoodsPropertyEditHistory: {},
  GoodsSafeClassEdit: {},
  GoodsSafeClassList: {},
  GoodsSKUInvRemind: { params: { ...skuAxes, styleid: '10003' } },
  GoodsStatisticsScreen: { params: { param: { id: '10001' } } },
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
  UnicodeDetail: { params: { unicode: 'U5000010001', styleId: 10001, colorId: 1, sizeId: 1 } },
};
