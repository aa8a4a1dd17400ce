import { clearGlobalData, container } from '@client/base/container/storeContainer';
import type { SaleOrderBody } from '@client/contract/saleOrders';
import { AppMode } from '@client/contract/values';
import { runInAction } from 'mobx';
import { BLACK, M, S, TestGoods } from '@/billing/goods/testGoods';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { dropDrafts, openForm } from '@/billing/testForms';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../local-server/testing';

/** For tests of the sales forms: starts the local service for the file, and drops the drafts of each test. */
export function salesSession() {
  let service: TestService;

  beforeAll(async () => {
    service = await TestService.start();
  });
  afterEach(() => dropDrafts());
  afterAll(async () => {
    clearGlobalData();
    await service.stop();
  });

  return {
    get service() {
      return service;
    },

    /** A session with one style in black S and M. Price type N costs N × 100, and the customer Ann has type 1. */
    async start(params: Record<string, string> = {}, mode = AppMode.VEK) {
      const goods = await TestGoods.start(service, params);
      await container.resolve(UserStore).loadAccounts();
      runInAction(() => {
        container.resolve(AppStore).currentMode = mode;
      });
      const styleId = goods.addStyle({ special: '0', skuPriceFlag: '0', discount: '1' });
      for (const size of [S, M]) goods.addSku(styleId, BLACK, size);
      const ann = { id: goods.addPartner({ name: 'Ann', pricetype: '1', addr: 'Ann Road 1' }), name: 'Ann' };
      await goods.sync();

      const line = (fields: Partial<BillLine> = {}, size: string = S) =>
        testLine({ sku: `${styleId}_${BLACK}_${size}`, price: 200, ...fields });
      /** Stores an order of Ann, and returns its id. */
      async function order(fields: Partial<SaleOrderBody> = {}) {
        const jsonparam = {
          action: 'add' as const,
          clientid: ann.id,
          details: [line({ num: 10 })],
          ...fields,
        };
        return (await container.resolve(SaleOrderFlowApi).saveSaleOrderForm({ jsonparam })).pk;
      }
      return { goods, styleId, ann, line, order };
    },

    /** See `openForm`. */
    open: openForm,
  };
}
