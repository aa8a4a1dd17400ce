/*
 * Checks that scanning into a bill form gives the same result through the scan key and through the
 * camera page, and that scans mix correctly with other ways of entering goods. A shared session
 * supplies the forms, and each setup adds a fresh style with its own barcode. The last part
 * generates random sequences of entries and compares the bill's totals after each step with a sum
 * kept alongside.
 */
import { container } from '@client/base/container/storeContainer';
import fc from 'fast-check';
import { type BillProfile, purchaseProfile, salesProfile, stockProfile } from '@/billing/billProfiles';
import { addFromPictureSearch } from '@/billing/goods/addFromPictureSearch';
import { BLACK, M, S } from '@/billing/goods/testGoods';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { getRFIDSkus } from '@/billing/rfid/handBack';
import { billSession, chooseCustomer, quantities } from '@/billing/testBillSession';
import type { TestBillStore } from '@/billing/testBillStore';
import { skus } from '../../../../local-server/seed/goods';
import { uniCodeOf } from '../../../../local-server/seed/uniCodes';
import { ScanBillingStore } from './ScanBillingStore';

const session = billSession();

/** A style whose black S has a barcode and unique codes. */
async function setUp(params: Record<string, string> = {}, profile: Partial<BillProfile> = salesProfile) {
  const store = await session.open({ enable_uni_code: '1', movesumprice: '2', ...params }, profile);
  // A new style for each setup, so that its barcode, built from the id, does not collide with that
  // of another test.
  const styleId = session.goods.addStyle({ special: '0', skuPriceFlag: '0', discount: '1' });
  const barcode = `B${styleId}`;
  const table = session.set.table(skus);
  const ids = { styleid: styleId, colorid: BLACK, sizeid: S };
  // Copies an existing product but clears its id, so that the table assigns a new one. The unique
  // codes are derived from that id, and the sync afterwards makes style and barcode known to the
  // client.
  const sku = table.add({ ...table.get('500001'), id: '', ...ids, barcode });
  await session.goods.sync();
  return { store, styleId, barcode, pieceOf: (number: number) => uniCodeOf(sku.id, number) };
}

type Scan = (store: TestBillStore, code: string, isReturn?: boolean) => Promise<unknown>;

/**
 * The scan key has no direction of its own: it follows the form, which is switched before the
 * scan.
 */
const byKey: Scan = (store, code, isReturn = false) => {
  store.setGoodsWanted(!isReturn);
  return store.scanner.add(code);
};
/**
 * The page gets the direction with each scan and must leave the form's own direction alone, so the
 * form is set to taking first and has to be so afterwards. Setting the parameters clears earlier
 * scans, which is why exactly one line is listed.
 */
const byCamera: Scan = async (store, code, isReturn) => {
  store.setGoodsWanted(true);
  const page = container.resolve(ScanBillingStore);
  page.setBillingParam({ form: store, billType: store.billType });
  await page.setupSKUFormCode(code, isReturn);
  expect([page.scannedLines.length, store.goodsWanted]).toEqual([1, true]);
};

describe.each([
  ['the scan key', byKey],
  ['the camera page', byCamera],
])('%s', (_, scan) => {
  test('takes back a piece of the saved bill that is being edited', async () => {
    const { store, pieceOf } = await setUp();
    await scan(store, pieceOf(1));
    // The bill is saved and loaded again under its new id, so the piece now counts as used by the
    // very bill that is open. Its return must still be accepted and gets a line of its own.
    store.setID((await store.save()).pk);
    await store.loadForm();
    await scan(store, pieceOf(1), true);
    expect(quantities(store.skus)).toEqual([1, -1]);
  });

  test('puts two pieces of a transfer on one line', async () => {
    const { store, pieceOf } = await setUp({}, stockProfile);
    for (const number of [1, 2]) await scan(store, pieceOf(number));
    // On a transfer, pieces with unique codes share a line, and their codes are joined by a comma
    // in the order of the scans.
    expect(store.skus).toMatchObject([{ num: 2, _fromUniCode: `${pieceOf(1)},${pieceOf(2)}` }]);
  });

  test.each([
    [{}, 0.85],
    [{ sales_discount_mode: '2' }, 0.85],
  ])('sells and credits at what the customer paid last time, with %j', async (params, discount) => {
    const { store, styleId, barcode } = await setUp(params);
    // The customer's own discount is 1, so 85 can only come from the earlier sale at 100 × 0.85.
    // The second case also switches on the customer's discount, which must not replace that price.
    const customerId = session.goods.addPartner({ discount: '1' });
    await session.goods.sync();
    session.goods.post(customerId, styleId, [{ num: 1, price: 100, discount }]);
    await chooseCustomer(store, customerId);
    await scan(store, barcode, true);
    // Starts an empty bill, which is why the customer is chosen again before the sale.
    store.setModel(null);
    await chooseCustomer(store, customerId);
    await scan(store, barcode);
    expect(store.skus).toMatchObject([{ price: 100, realprice: 85 }]);
  });
});

test('all pieces of a new style that are entered after a scan are still to deliver', async () => {
  const { store, styleId } = await setUp();
  store.isChgRestNum = true;
  const page = container.resolve(ScanBillingStore);
  page.setBillingParam({ form: store, billType: store.billType });
  // The first batch creates the line and the second merges into it. Both have to raise `restNum`,
  // otherwise it would end at 3 and not at 6.
  for (const num of [3, 3]) page.batchUpdateGoods(false, [{ ...lineOf(store, styleId, S), num }]);
  expect(store.skus).toMatchObject([{ num: 6, restNum: 6 }]);
});

test('a size without pieces per pack is refused only where the form requires them', async () => {
  const params = { sales_by_group: '1' };
  for (const [profile, isRefused] of [
    [{ ...stockProfile, requiresPackSize: true }, true],
    [salesProfile, false],
  ] as const) {
    const { store, barcode } = await setUp(params, profile);
    // Makes the size report zero pieces per pack, so only the profile decides whether the scan is
    // refused.
    jest.spyOn(store.colorsizeDao, 'getSizeItem').mockResolvedValue({ sid: S, name: 'S', num: 0 } as never);
    // Turns a rejection into its text and a success into undefined, so both outcomes fit one
    // comparison.
    const refusal = await store.scanner.add(barcode).then(() => undefined, String);
    expect(refusal).toBe(isRefused ? 'Error: Please set the pieces per pack for Size S first' : undefined);
  }
});

interface Step {
  /** Resolves with the pieces that it adds. */
  run(bill: Awaited<ReturnType<typeof setUp>>): Promise<number>;
  toString(): string;
}

/**
 * Binds a random input to an action. The name and input become the step's text, so a failing
 * sequence prints readably, for example as "RFID 3".
 */
const step = <Input>(
  name: string,
  input: fc.Arbitrary<Input>,
  run: (bill: Parameters<Step['run']>[0], input: Input) => Promise<number>,
) => input.map((value): Step => ({ run: (bill) => run(bill, value), toString: () => `${name} ${value}` }));

/**
 * Counts on through all generated bills and is not reset, because a unique code or tag that came
 * up twice could be refused or merged and spoil the sum.
 */
let pieces = 0;
const count = fc.integer({ min: 1, max: 12 });

const steps = fc.oneof(
  step('scan key', fc.boolean(), async ({ store, barcode }, isReturn) => {
    await byKey(store, barcode, isReturn);
    return isReturn ? -1 : 1;
  }),
  step('camera', fc.boolean(), async ({ store, barcode }, isReturn) => {
    await byCamera(store, barcode, isReturn);
    return isReturn ? -1 : 1;
  }),
  step('unique code', fc.constant(''), async ({ store, pieceOf }) => {
    pieces += 1;
    await byCamera(store, pieceOf(pieces));
    return 1;
  }),
  step('RFID', count, async ({ store, styleId }, num) => {
    // One tag per piece, so the number of tags agrees with the quantity of the line.
    const tags = Array.from({ length: num }, () => `e${++pieces}`);
    const read = { ...lineOf(store, styleId, S), num, bindRfidList: tags };
    await store.setSkus(getRFIDSkus(store.skus, [read]));
    return num;
  }),
  step('picture', count, async ({ store, styleId }, num) => {
    await addFromPictureSearch(store, [{ id: styleId, __number: num }], { merge: true });
    // Choosing the style with number 3 is expected to bring 12 pieces.
    return 4 * num;
  }),
  step('hand', fc.tuple(count, fc.constantFrom(1, 6, 12)), async ({ store, styleId }, [num, perUnit]) => {
    // The quantity is entered in units of 1, 6 or 12 pieces: 3 units of 12 count as 36.
    const entered = {
      ...lineOf(store, styleId, M),
      num,
      conversionCoefficient: perUnit,
      conversionUnit: perUnit,
    };
    await store.setSkus(store.addDetailsForSpu(styleId, [entered]) ?? [entered]);
    return num * perUnit;
  }),
  step('save and open', fc.constant(''), async ({ store }) => {
    // Puts the bill's own lines back in as if it were opened again, which must not change the
    // number of pieces.
    await store.setSkus(store.skuDetails, true, true);
    return 0;
  }),
);

/**
 * Purchases cost 40 and the other kinds fall back to 200. Entered lines and the expected sum use
 * the same table, so the two have to be changed together.
 */
const PRICE = { [purchaseProfile.billType]: 40 };
const lineOf = ({ billType }: TestBillStore, styleId: string, size: string): BillLine =>
  testLine({ sku: `${styleId}_${BLACK}_${size}`, price: PRICE[billType] ?? 200 });

test.each([salesProfile, purchaseProfile, stockProfile])(
  'the pieces are the sum of what was entered, in any order and unit',
  async (profile) => {
    const bill = await setUp({}, profile);
    const { store } = bill;
    // The form is set up once per profile and emptied at the start of each sequence. Checking
    // after each step and not just at the end shows which entry broke the totals. On a sale, a
    // scan, 3 RFID pieces and a return give 1, 4 and 3 pieces, the last worth 600.
    await fc.assert(
      fc.asyncProperty(fc.array(steps, { minLength: 2, maxLength: 10, size: 'max' }), async (sequence) => {
        store.setModel(null);
        let sum = 0;
        for (const { run } of sequence) {
          sum += await run(bill);
          expect([store.totalnum, store.totalsum]).toEqual([sum, sum * (PRICE[store.billType] ?? 200)]);
        }
      }),
      // Raise `numRuns` and drop the seed to search further.
      { numRuns: 15, seed: 116 },
    );
  },
  60_000,
);
