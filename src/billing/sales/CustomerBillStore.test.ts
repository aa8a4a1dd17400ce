import { container, injectable } from '@client/base/container/storeContainer';
import type { BillRecord, BillSaveResult } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { selectMatOps } from '@client/contract/selectMats';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillType } from '../BillType';
import { salesProfile } from '../billProfiles';
import { BLACK, M, S } from '../goods/testGoods';
import { customerItem } from '../items/itemMakers';
import { testLine } from '../lines/testLines';
import { priceScannedLine } from '../scan/configSku';
import { billSession } from '../testBillSession';
import { CustomerBillStore } from './CustomerBillStore';

/** Lends samples: list prices only, and no address. */
@injectable()
class LendingStore extends CustomerBillStore {
  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure({ ...salesProfile, billType: BillType.SampleClothingLending });
  }
  protected buildItems(bill?: BillRecord) {
    return [customerItem(bill)];
  }
  protected requestBill(): Promise<BillRecord> {
    return Promise.reject(new Error('not stored'));
  }
  protected requestBillSilently = this.requestBill;
  protected sendBill(): Promise<BillSaveResult> {
    return Promise.reject(new Error('not stored'));
  }
}

const session = billSession();

test.each(['0', '1'])(
  'a lending asks for no last or fixed prices (fixed prices: %s), and for no address',
  async (fixed) => {
    await session.open({ sales_fix_discount: fixed });
    const { goods, service } = session;
    const styleId = goods.addStyle({ special: '0', skuPriceFlag: '0' });
    const id = goods.addPartner({ pricetype: '3', discount: '0.5' });
    await goods.sync();
    goods.post(id, styleId, [{ num: 1, price: 150 }]);

    const store = container.resolve(LendingStore);
    store.setModel(null);
    await store.setSkus([testLine({ sku: `${styleId}_${BLACK}_${S}` })]);
    await store.chooseCustomer({ id, name: 'Ann' });
    await store.caculatePriceDiscountForCustomerChanged(true);
    store.draft.cancelTimer();
    expect(store.skus).toMatchObject([{ price: 300, stdpricetype: '3' }]);
    expect(store.needRefreshLastPrice()).toBe(false);
    const scanned = testLine({ sku: `${styleId}_${BLACK}_${M}` });
    expect(await priceScannedLine(scanned, store.spus[0]!.matModel!, store.pricing)).toMatchObject({
      price: 300,
    });
    const { lastPriceBatch, fixedPriceBatch } = selectMatOps;
    const asked = [customerOps.billAddress, lastPriceBatch, fixedPriceBatch].flatMap((operation) =>
      service.callsOf(operation),
    );
    expect(asked).toEqual([]);
  },
);

test("a bill takes the customer's own price type, not that of an outdated page", async () => {
  await session.open();
  const { goods } = session;
  const styleId = goods.addStyle({ special: '0', skuPriceFlag: '0' });
  const id = goods.addPartner({ pricetype: '3' });
  await goods.sync();
  const store = container.resolve(LendingStore);
  store.setModel(null);
  await store.setSkus([testLine({ sku: `${styleId}_${BLACK}_${S}` })]);
  await store.chooseCustomer({ id, name: 'Ann', pricetype: '1', discount: '0.5' });
  await store.caculatePriceDiscountForCustomerChanged(true);
  store.draft.cancelTimer();
  expect(store.skus).toMatchObject([{ price: 300, stdpricetype: '3' }]);
});
