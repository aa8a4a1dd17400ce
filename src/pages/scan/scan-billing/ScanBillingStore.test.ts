/*
 * Checks what a code does to the lines of a bill when the page has no form and the store uses its
 * own list. One service runs for the whole suite, and its sample data is changed in place. Each
 * test therefore opens a store through a helper that rewrites the style's prices and starts a
 * session with its own parameters. Most checks then scan the first size of one style and compare
 * prices, quantities or the refusal.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { scanOps } from '@client/contract/scan';
import { selectMatOps } from '@client/contract/selectMats';
import { BillType } from '@/billing/BillType';
import { MatSvc } from '@/billing/goods/MatSvc';
import type { BillLine } from '@/billing/lines/billLine';
import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { sizeEntries } from '../../../../local-server/seed/dictionaries';
import { type Sku, type Style, skus, styles } from '../../../../local-server/seed/goods';
import { partners } from '../../../../local-server/seed/partners';
import { uniCodeOf } from '../../../../local-server/seed/uniCodes';
import { TestService } from '../../../../local-server/testing';
import { ScanBillingStore } from './ScanBillingStore';

const STYLE_ID = '10003';
const UNI_CODES_ON = { enable_uni_code: '1' };

let service: TestService;
/** The sizes of the style's first colour. */
let sizes: Sku[];
let barcode: string;
let customerId: string;

/**
 * A function and not a constant, because the service exists only after `beforeAll` has run.
 */
const sampleSet = () => service.state.accountSet('7001');

beforeAll(async () => {
  service = await TestService.start();
  const ofStyle = sampleSet()
    .table(skus)
    .all()
    .filter(({ styleid }) => styleid === STYLE_ID);
  // A group scan adds all sizes of one colour, so the tests need exactly the sizes of a single
  // colour, in the order of the table.
  sizes = ofStyle.filter(({ colorid }) => colorid === ofStyle[0]?.colorid);
  barcode = sizes[0]!.barcode;
  const table = sampleSet().table(partners);
  customerId = table.all().find(({ dwxzcode, delflag }) => dwxzcode === '10' && delflag === '0')!.id;
  // Price type and discount both differ from what a bill without a customer gets, so a price shows
  // whether the customer was taken into account.
  table.change(customerId, { pricetype: '1', discount: '0.9' });
});
// Otherwise the style check that one test makes fail would go on refusing scans in later tests.
afterEach(() => jest.restoreAllMocks());
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * Opens a store for a sale unless `context` names another kind. `params` are settings of the
 * account and `style` overrides fields of the sample style. The style is written before the
 * session starts, so that the session loads the new values.
 */
async function open(
  context: ScanBillingParams = {},
  params: Record<string, string> = {},
  style: Partial<Style> = {},
) {
  // Four different prices, so that the result tells which one was picked: 200, 100 or 80 by price
  // type, 40 for a purchase.
  const prices = { stdprice1: '200', stdprice2: '100', stdprice3: '80', purprice: '40' };
  sampleSet()
    .table(styles)
    .change(STYLE_ID, { ...prices, discount: '0.5', special: '0', ...style });
  await startLoadedTestSession(service, { params: { sales_use_lastsaleprice: '0', ...params } });
  const store = container.resolve(ScanBillingStore);
  store.setBillingParam({ billType: BillType.Sale, ...context });
  return store;
}

/**
 * Converts to numbers, since the fields may hold text. A missing line gives NaN four times and so
 * fails any comparison with real prices.
 */
const pricesOf = (line: BillLine | undefined) =>
  [line?.price, line?.discount, line?.realprice, line?.total].map(Number);

describe('prices', () => {
  const mode = (value: string) => ({ sales_discounted_price_mode: value });
  const byGoods = { sales_discount_mode: '0' };

  // Expected values are price, discount, discounted price and total. 100 × 0.57 gives 56.99… in
  // floating point, so cutting it down without care would yield 56 and not 57. 100 × 0.1201 is
  // 12.01, which mode 2 raises to 13. The special price of 80 keeps discount 1 although the bill
  // asks for 0.5.
  test.each<[string, ScanBillingParams, Record<string, string>, Partial<Style>, number[]]>([
    ['an exact product is cut down', { maindiscount: 0.57 }, mode('3'), {}, [100, 0.57, 57, 57]],
    ['a fraction is raised', { maindiscount: 0.1201 }, mode('2'), {}, [100, 0.1201, 13, 13]],
    ['a special price is never discounted', { maindiscount: 0.5 }, {}, { special: '1' }, [80, 1, 80, 80]],
    ["the bill's price type counts", { priceTypeSid: '1' }, {}, {}, [200, 1, 200, 200]],
    ["the goods' discount applies to a sale", {}, byGoods, {}, [100, 0.5, 50, 50]],
    ['but not to a purchase', { billType: BillType.Purchase }, byGoods, {}, [40, 1, 40, 40]],
    [
      'nor to a transfer',
      { billType: BillType.transferOut },
      { ...byGoods, movesumprice: '2' },
      {},
      [100, 1, 100, 100],
    ],
  ])('%s', async (_, context, params, style, expected) => {
    const store = await open(context, params, style);
    expect(pricesOf(await store.setupSKUFormCode(barcode))).toEqual(expected);
  });

  test("a customer's price type and discount count, and a fixed price replaces both", async () => {
    const byCustomer = { sales_discount_mode: '2' };
    // Price type 1 selects 200, and the customer's discount of 0.9 makes it 180.
    const plain = await open({ dwxxId: customerId }, byCustomer);
    expect(pricesOf(await plain.setupSKUFormCode(barcode))).toEqual([200, 0.9, 180, 180]);

    const fixed = await open({ dwxxId: customerId }, { ...byCustomer, sales_fix_discount: '1' });
    // The fixed price comes from the service and stands for both the price and the discounted
    // price, so the 0.9 is not applied on top.
    service.change(selectMatOps.fixedPriceBatch, { dataList: [{ price: '123.45' }] });
    expect(await fixed.setupSKUFormCode(barcode)).toMatchObject({ price: 123.45, realprice: 123.45 });
    // The array must match in length too, so this also proves that a single request was made, with
    // the customer and their price type.
    expect(service.calls.map(({ params }) => params)).toMatchObject([{ dwid: customerId, pricetype: '1' }]);
  });
});

test("a scan adds a piece to a copy of the bill's line, at its price, which a returned piece does not take", async () => {
  const first = await (await open()).setupSKUFormCode(barcode);
  // Freezing makes a write to the caller's line throw, which proves that the store works on a
  // copy.
  const held = Object.freeze({
    ...first!,
    num: 2,
    restNum: 2,
    price: 7,
    realprice: 7,
    conversionCoefficient: 12,
  });
  const store = await open({ skus: Object.freeze([held]), isChgRestNum: true });
  await store.setupSKUFormCode(barcode);
  await store.setupSKUFormCode(sizes[1]!.barcode, true);
  // Two packs of 12 and the scanned piece make 25 pieces, at the line's own price of 7 a total of
  // 175. The returned piece is of another size and gets the style's price, hence -100.
  expect(store.skus).toMatchObject([
    { num: 25, restNum: 25, total: 175 },
    { num: -1, total: -100 },
  ]);
});

describe('unique codes', () => {
  test('a group scan puts the code on the scanned size, unmerged, and refuses it again', async () => {
    const store = await open({ isScanByGroup: true }, UNI_CODES_ON);
    const code = uniCodeOf(sizes[1]!.id, 1);
    await store.setupSKUFormCode(barcode);
    expect(await store.setupSKUFormCode(code)).toMatchObject({ mat_propdres_sizeid: sizes[0]!.sizeid });
    // The barcode adds one piece of each size. The code then adds a second piece to each line
    // except that of its own size, whose piece gets a separate line with the code. So the second
    // size shows 1 and 1, the others 2.
    expect(store.skus.map((line) => [line.mat_propdres_sizeid, line.num, line._fromUniCode])).toEqual([
      ...sizes.map(({ sizeid }, index) => [sizeid, index === 1 ? 1 : 2, undefined]),
      [sizes[1]!.sizeid, 1, code],
    ]);

    // A repeated code has to be refused even though the rest of its group could be added.
    await expect(store.setupSKUFormCode(code)).rejects.toThrow(i18n.t('uniqueCodeUsed'));
  });

  test.each([
    [BillType.Purchase, false, false],
    [BillType.Sale, false, false],
    [BillType.Sale, true, true],
    [BillType.check, false, true],
  ])(
    'a sold piece on bill kind %i, returned: %s, is accepted: %s',
    async (billType, isReturn, isAccepted) => {
      const store = await open({ billType }, UNI_CODES_ON);
      // The service reports that the piece was sold on a bill and not returned. Selling or
      // purchasing it is then refused, while taking it back or counting it in a check is accepted.
      service.change(scanOps.billsOfUniCode, { dataList: [{ billTypeId: '21', isReturn: '0' }] });
      // The rejection is swallowed on purpose; the number of lines tells whether the piece was
      // accepted.
      await store.setupSKUFormCode(uniCodeOf(sizes[0]!.id, 1), isReturn).catch(() => {});
      expect(store.skus).toHaveLength(isAccepted ? 1 : 0);
    },
  );
});

test('a refused size or style leaves all lines out', async () => {
  // Refuses just the second size. The others pass, so the bill stays empty only if lines are added
  // after the whole group has been checked.
  const checkOrWrapFunc = (line: BillLine) => {
    if (line.mat_propdres_sizeid === sizes[1]!.sizeid) throw new Error('other provider');
  };
  const store = await open({ isScanByGroup: true, checkOrWrapFunc, dwxxId: customerId });
  await expect(store.setupSKUFormCode(barcode)).rejects.toThrow('other provider');
  const elsewhere = await open({ dwxxId: customerId });
  // Here the style as a whole is refused, after the first store has tested a refusal by size.
  jest.spyOn(container.resolve(MatSvc), 'validateStyleSelection').mockRejectedValue(new Error('other area'));
  await expect(elsewhere.setupSKUFormCode(barcode)).rejects.toThrow('other area');
  expect([store.skus, elsewhere.skus]).toEqual([[], []]);
});

test.each([
  ['2', true],
  ['3', false],
])(
  'three returns of %s bought pieces are marked as overdue, and warned of: %s',
  async (totalBuyNum, warns) => {
    const store = await open({ dwxxId: customerId }, { sales_backmat_expiredays: '30' });
    const userStore = container.resolve(UserStore);
    await userStore.loadPersonalSettingMessage();
    await userStore.setValueByCode('scan_return_num_tip', 1);
    const { styleid, colorid, sizeid } = sizes[0]!;
    // The first purchase lies far beyond the 30 days allowed, so the line is overdue in both
    // cases. Only the quantity decides the warning: three returned against two bought warns,
    // against three it does not.
    const dataList = [{ styleid, colorid, sizeid, totalBuyNum, firstBuyDate: '2020-01-01' }];
    service.change(selectMatOps.returnCheck, { dataList }, 7);
    // The scans merge into one line, so the limit is compared with -3 and not with three single
    // pieces.
    for (const _ of [1, 2, 3]) await store.setupSKUFormCode(barcode, true);
    expect(store.skus).toMatchObject([{ num: -3, isBeyondBackLimit: true }]);
    expect(Boolean(await store.checkReturnNumBySku(store.skus[0]!))).toBe(warns);
  },
);

test('the light line of a returned hand counts its pieces once', async () => {
  // Sets the size to five pieces per hand. The service is shared, so a test added below this one
  // would find the changed size.
  sampleSet()
    .table(sizeEntries)
    .change(
      sampleSet()
        .table(sizeEntries)
        .all()
        .find(({ sid }) => sid === sizes[0]!.sizeid)!.id,
      { num: '5' },
    );
  const store = await open({ dwxxId: customerId }, { sales_by_group: '1' });
  // One returned hand is -5 pieces at the customer's 200, so -1000. Applying the pack size twice
  // would give -25 pieces. The line is only built, which is why the bill stays empty.
  expect(await store.getSkuInfoByCode(barcode, true)).toMatchObject({ num: -5, groupnum: -1, total: -1000 });
  expect(store.skus).toEqual([]);
});
