/*
 * Opens the pages for shops, staff, departments and devices, mostly with fixed ids of seeded
 * records. Callbacks are `ignore`, because the samples only open the pages and do nothing with a
 * choice.
 */
import { shopOps } from '@client/contract/shops';
import { testRequester } from '../../local-server/testRequester';
import { afterRequests, ignore, type RouteSamples } from './RouteSample';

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
  SeparateStore: afterRequests('SeparateStore', async (service) => {
    // The sub-store is saved under this shop before the page opens for the same shop, so there is
    // a store to show.
    const shopId = '1';
    await testRequester(service)(shopOps.saveSubStore, { jsonParam: { shopId, name: 'Window' } });
    return { shopId };
  }),
  ShopAdd: { params: { id: '1' } },
  ShopInfo: { params: { id: '1' } },
  ShopList: {},
  ShopQRCode: { params: { code: 'https://example.com/pay', tip: 'Pay' } },
  ShopSelect: { params: { completeHanlder: ignore } },
  StaffSearch: {},
  StaffSelect: { params: { completeHanlder: ignore } },
};
