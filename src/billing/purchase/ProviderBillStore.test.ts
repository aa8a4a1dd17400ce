/*
 * Runs a small concrete purchase form against a local test service, to exercise the provider,
 * discount, balance and price logic of its abstract base. Each test first calls open(), which
 * seeds one style with two SKUs and a provider, then resolves a new form into the shared
 * variables. The test then sets lines, acts on the form, and compares prices, totals or the
 * requests that the service recorded. The service itself is started once and serves the whole
 * suite.
 */
import { clearGlobalData, container, injectable } from '@client/base/container/storeContainer';
import { type BillSaveResult, BillState } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { type PurchaseBillRecord, purchaseBillOps } from '@client/contract/purchaseBills';
import { PartnerKind } from '@client/contract/values';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { skuPrices } from '../../../local-server/seed/goods';
import { TestService } from '../../../local-server/testing';
import { purchaseProfile } from '../billProfiles';
import { BLACK, M, S, TestGoods } from '../goods/testGoods';
import { dateItem, payWayItems, providerItem, remarkItem, staffItem } from '../items/itemMakers';
import { withCodes } from '../lines/lineCodes';
import { testLine } from '../lines/testLines';
import type { SaveExtra } from '../save/BillSaver';
import { billBody } from '../save/billBody';
import { successConfig } from '../save/successConfig';
import { ProviderBillStore } from './ProviderBillStore';

@injectable()
class PurchaseStore extends ProviderBillStore<PurchaseBillRecord> {
  readonly api = container.resolve(PurchaseFlowApi);

  /**
   * The api field is initialised only once super() has returned, so the base constructor cannot
   * use it. The profile is set last, before anyone receives the store.
   */
  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure(purchaseProfile);
  }
  protected buildItems(bill?: PurchaseBillRecord) {
    return [
      providerItem(bill),
      staffItem(bill),
      dateItem(bill),
      remarkItem(bill),
      ...payWayItems(bill, this.accountBanksSvc),
    ];
  }
  protected requestBill(pk: string) {
    return this.api.fetchPurchaseBillForm({ doc_sign: 1, jsonparam: { pk } });
  }
  /**
   * The extra fields are spread last and win over fields of the same name in the body. withCodes
   * is applied to the lines here, and the last test looks for its result in the request.
   */
  protected sendBill(extra: SaveExtra) {
    const body = billBody(this, { accountsAtZero: false, mapLine: withCodes });
    return this.api.savePurchaseBillForm({ jsonparam: { ...body, ...extra } });
  }
  getSuccessConfig(result: BillSaveResult) {
    return successConfig(this, result, {
      title: 'Saved',
      amountTitles: ['Due', 'Paid'],
      partner: { title: 'Provider', subValue: this.balanceText },
      takeLabel: 'Purchase',
    });
  }
}

let service: TestService;
let goods: TestGoods;
let store: PurchaseStore;

beforeAll(async () => {
  service = await TestService.start();
});
// Works on the store that open() assigned last, so a test has to open one before it ends.
afterEach(() => {
  store.draft.cancelTimer();
  store.forceCleanCache();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * The order matters: the price rows are changed before goods.sync(), and the form is resolved
 * after it. The SKU of size S gets its own purchase price of 45.5, while that of size M is blank
 * and falls back to the 40 of its style. The provider is returned with id and name only, so a test
 * that sees the 0.9 discount proves that the form read it from the partner's record.
 */
async function open(params?: Record<string, string>) {
  goods = await TestGoods.start(service, params);
  const styleId = goods.addStyle({ skuPriceFlag: '1', purprice: '40' });
  for (const size of [S, M]) goods.addSku(styleId, BLACK, size, 200);
  const ofStyle = goods.set
    .table(skuPrices)
    .all()
    .filter(({ styleId: id }) => id === styleId);
  Object.assign(ofStyle[0]!, { purPrice: '45.5' });
  Object.assign(ofStyle[1]!, { purPrice: '' });
  const mill = {
    id: goods.addPartner({ name: 'Mill', dwxzcode: PartnerKind.provider, discount: '0.9' }),
    name: 'Mill',
  };
  await goods.sync();
  store = container.resolve(PurchaseStore);
  store.setModel(null);
  const line = (size: string, fields = {}) => testLine({ sku: `${styleId}_${BLACK}_${size}`, ...fields });
  return { mill, line };
}

const prices = () =>
  store.skus.map(({ price, discount, realprice, total }) => [price, discount, realprice, total]);

test('lines with sale prices take the purchase price, the one of the SKU first, and the pay items follow', async () => {
  const { line } = await open({ sc_enableSkuPrice: '1', sales_cash_autosum: '1' });
  await store.setSkus([
    line(S, { num: 2, price: 200, discount: 0.5, realprice: 100, total: 200 }),
    line(M, { num: -1, price: 200, specialpriceflag: 1 }),
  ]);
  // Size S gives 2 × 45.5 = 91 and size M gives -1 × 40 = -40, together 51. The old discount of
  // 0.5 and the special price flag do not hold the new prices back.
  await store.refreshPriceAsPurprice();
  expect(prices()).toEqual([
    [45.5, 1, 45.5, 91],
    [40, 1, 40, -40],
  ]);
  expect([store.totalsum, store.paywayTotal]).toEqual([51, 51]);
});

test.each([false, true])(
  'a return is credited to its provider, also if the provider is chosen last, and is paid back without one (held: %s)',
  async (isHeld) => {
    // -3 × 20 = -60 is the amount to pay back. Choosing or removing the provider fills the pay
    // items again because the bill is a new return, which must also hold for a parked bill that
    // was loaded again.
    const { mill, line } = await open({ sales_cash_autosum: '1' });
    await store.setSkus([line(S, { num: -3, price: 20 })]);
    store.handleTotalSumToPayway();
    if (isHeld) {
      store.setID((await store.save({ invalidflag: BillState.pending })).pk);
      store.isFromPending = true;
      await store.loadForm();
    }
    expect(store.paywayTotal).toBe(-60);
    await store.chooseProvider(mill);
    expect(store.paywayTotal).toBe(0);
    await store.chooseProvider(undefined);
    expect(store.paywayTotal).toBe(-60);
  },
);

test('a provider brings discount and balance, and takes the verified bills of the previous one along', async () => {
  const { mill, line } = await open({ sales_discount_mode: '2', sales_cash_autosum: '0' });
  await store.setSkus([
    line(S, { num: 3, price: 100 }),
    // Agreed before the provider was chosen.
    line(M, { price: 100, discount: 0.5, realprice: 50 }),
  ]);
  store.saveVertifyData({ finpay_verifysum: -30, finpay_verifybillids: '7' });
  // Choosing the provider drops the verified bills but leaves the prices alone: 3 × 100 + 50 =
  // 350. The 0.9 arrives only with customerDidChanged(), and the line with its own 0.5 keeps it.
  await store.chooseProvider(mill);
  expect([store.finpayVerifySum, store.totalsum]).toEqual([0, 350]);
  await store.customerDidChanged();
  expect(prices()).toEqual([
    [100, 0.9, 90, 270],
    [100, 0.5, 50, 50],
  ]);

  // The debt equals the discounted total, 270 + 50 = 320, so the balance must have been read after
  // the bill was saved.
  const saved = await store.save();
  expect(saved.items?.[1]).toMatchObject({ value: 'Mill', subValue: '(Debt: ¥320)' });
  expect(store.balanceText).toBe('');

  // A failed balance request must not undo the choice or reject: the provider stays and the
  // balance is blank.
  service.fail(customerOps.balanceAndScore, { code: -1, msg: 'busy' });
  await store.chooseProvider(mill);
  expect([store.customerItemValue, store.balanceText]).toEqual([mill.id, '']);
});

test('an edited bill keeps the codes of its lines', async () => {
  const { mill, line } = await open();
  await store.chooseProvider(mill);
  await store.setSkus([line(S, { _fromUniCode: 'u1,u2', num: 2 }), line(M)]);
  store.setID((await store.save()).pk);
  await store.loadForm();
  await store.save();
  // The service may hold earlier saves, so only the last two count: the first save and the edit.
  // The empty object asks for a second line without checking its fields.
  const [, edit] = service.callsOf(purchaseBillOps.save).slice(-2);
  expect(edit?.params.jsonparam).toMatchObject({ action: 'edit', details: [{ uniCodes: 'u1,u2' }, {}] });
});
