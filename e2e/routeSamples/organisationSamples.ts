import { ignore, type RouteSamples } from './RouteSample';

export const organisationSamples: RouteSamples = {
  AuthDeviceManage: {},
  AuthDevicePage: {
    params: { device: { deviceIdentity: 'd', deviceName: 'Pixel 8', staffId: '104', epid: '7001' } },
  },
  DepartmentMultiCheck: { params: { callback: ignore } },
  EditShopQRCode: { params: { item: { qrContent: 'https://example.com/pay' }, completeHandler: ignore } },
  Organization: {},
  SellerAdd: { params: { id: '103' } },
  SellerDetail: { params: { id: '103' } },
  SellerList: {},
  SeparateStore: { params: { shopId: '1' } },
  ShopAdd: { params: { id: '1' } },
  ShopInfo: { params: { id: '1' } },
  ShopList: {},
  ShopQRCode: { params: { code: 'https://example.com/pay', tip: 'Pay' } },
  ShopSelect: { params: { completeHanlder: ignore } },
  StaffSearch: {},
  StaffSelect: { params: { completeHanlder: ignore } },
};
