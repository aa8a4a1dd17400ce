/*
 * Drives a bill store through random sequences of user actions and checks after each step that
 * nothing depends on the path taken. The lines that `store` holds are set in one go in a second
 * store, `afresh`, whose totals must agree. The draft of `store` is then loaded into a third,
 * `restored`, whose content must agree too. The three stores live through all sequences of a case,
 * so `setModel(null)` has to empty `store` before each sequence and `afresh` before each
 * comparison.
 */
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import fc from 'fast-check';
import { autorun, runInAction } from 'mobx';
import { type BillProfile, stockProfile } from './billProfiles';
import { LineCounter } from './counting/LineCounter';
import { sameValue } from './items/billFormItem';
import { type BillLine } from './lines/billLine';
import { tagsOf } from './lines/lineCodes';
import { testLine } from './lines/testLines';
import { priceLine } from './money/priceLine';
import { round } from './money/rounding';
import { billSession } from './testBillSession';
import type { TestBillStore } from './testBillStore';

const session = billSession();

const STYLES = ['10001', '10002', '10003'];

/**
 * Prices from 0 to 200 with up to four decimals: 12345 becomes 1.2345. That can be finer than the
 * bill's price precision, which is why `priced` rounds first.
 */
const price = fc.integer({ min: 0, max: 2_000_000 }).map((value) => value / 10_000);
const discount = fc.constantFrom(1, 0.57, 0.85, 0.333);
/**
 * Quarters from -3 to 10, so that returns, zero and fractions all occur.
 */
const num = fc.integer({ min: -12, max: 40 }).map((value) => value / 4);
const style = fc.constantFrom(...STYLES);
/**
 * Three styles with two values for each of the other ids make only twelve skus, such as
 * `10001_1_2`. Sequences therefore often hit a line that the bill already has. A quarter of the
 * lines carry the special price flag.
 */
const line = fc
  .record({
    sku: fc.tuple(style, fc.constantFrom(1, 2), fc.constantFrom(1, 2)).map((ids) => ids.join('_')),
    num,
    price,
    discount,
    conversionCoefficient: fc.constantFrom(undefined, 12),
    specialpriceflag: fc.constantFrom(0, 0, 0, 1),
  })
  .map(testLine);

interface Step {
  run(store: TestBillStore): unknown;
  toString(): string;
}

/**
 * Keeps the input beside the action, so that a failing sequence is printed as readable steps with
 * their values instead of bare functions.
 */
const step = <Input>(
  name: string,
  input: fc.Arbitrary<Input>,
  run: (store: TestBillStore, input: Input) => unknown,
) =>
  input.map(
    (value): Step => ({
      run: (store) => run(store, value),
      toString: () => `${name} ${JSON.stringify(value)}`,
    }),
  );

/** As a picker or a scan hands it over. */
const priced = (store: TestBillStore, given: BillLine) =>
  priceLine({ ...given, price: round(given.price, store.priceRound) }, store.sysSetting);

const steps = fc.oneof(
  step('pick', fc.array(line, { maxLength: 4 }), (store, lines) =>
    store.setSkus([...store.skus, ...lines.map((given) => priced(store, given))]),
  ),
  step('merge', line, (store, given) =>
    store.setSkus(store.addDetailsForSpu(given.mat_propdres_styleid, [priced(store, given)]) ?? store.skus),
  ),
  step('scan', line, (store, { conversionCoefficient, ...given }) =>
    store.saveSKU(priced(store, given), store.matModelsMap.get(String(given.mat_propdres_styleid))!),
  ),
  step('scan a code', fc.tuple(line, fc.nat(3)), (store, [{ conversionCoefficient, ...given }, code]) => {
    // Only four codes exist, `u0` to `u3`, so repeats are frequent. A code that the bill already
    // holds is skipped here, which the check for unique codes below relies on.
    if (store.billHasSameUniCodeSku(`u${code}`)) return;
    // A coded piece counts as one, with the sign of the generated quantity: -2.5 gives -1, and 0
    // gives 1.
    const piece = { ...given, num: Math.sign(numberOf(given.num)) || 1, _fromUniCode: `u${code}` };
    store.saveSKU(priced(store, piece), store.matModelsMap.get(String(given.mat_propdres_styleid))!);
  }),
  step('list prices', fc.constant(''), (store) => store.prices.takeListPrices()),
  step('count', line, (store, sku) => store.handleAddGoods({ sku, canOut: true })),
  step('read tags', fc.tuple(line, fc.nat(9)), (store, [sku, tags]) => {
    // The quantity equals the number of tags, from none to all nine letters. These tags lack the
    // `u` prefix, so the check for unique codes leaves them out and the same tag may be read
    // again.
    new LineCounter(store).checkRFIdGoods([
      { ...sku, num: tags, bindRfidList: [...'abcdefghi'].slice(0, tags) },
    ]);
  }),
  step('type a count', fc.tuple(fc.nat(9), num), (store, [index, count]) => {
    // The index may lie beyond the last row, and then the step does nothing.
    const row = store.lineRows.filter(({ itemType }) => itemType === 'sku')[index];
    if (row?.itemType === 'sku') new LineCounter(store).handleCheckCountChanged(row, count);
  }),
  step('quantity', fc.tuple(style, fc.nat(3), num), (store, [id, index, value]) =>
    store.skuDidChnagedAtIndex({ num: value }, index, id),
  ),
  step('replace', line, (store, given) =>
    store.replaceSkuForSpu(given.mat_propdres_styleid, [priced(store, given)]),
  ),
  step('style price', fc.tuple(style, price), (store, [id, value]) => store.updateSPUPriceForID(id, value)),
  step('discount', discount, (store, value) => {
    // `applyDiscount` isn't handed the rate, so the form item has to be set before it.
    store.updateFormItemPropsForKey('maindiscount', sameValue(value));
    store.prices.applyDiscount({ refillPay: true });
  }),
  step('charge', fc.tuple(price, fc.constantFrom('0', '1')), (store, [value, negative]) =>
    store.setSpecialGoods([{ id: 901, name: 'Freight', value, negative }]),
  ),
  step('delete line', fc.tuple(style, fc.nat(3)), (store, [id, index]) => store.deleteSKU(id, index)),
  step('delete style', style, (store, id) => store.deleteSPUForID(id)),
  step('layout', fc.boolean(), (store, isOn) => store.setSizeHeader(isOn)),
);

const totalsOf = (store: TestBillStore) => ({
  totalsum: store.totalsum,
  totalnum: store.totalnum,
  taken: [store.totalPositiveNum, store.totalPositiveAmount],
  returned: [store.totalNegativeNum, store.totalNegativeAmount],
  lines: store.skuDetails.map((sent) => [sent.num, numberOf(sent.total)]),
  styles: store.sectionList.map(({ spu }) => [spu.totalNum, spu.totalSum]),
});

const contentOf = ({ skus, specialSKUs, fromItemsMap, hashkey, totalsum, paywayTotal }: TestBillStore) => ({
  ...{ skus, specialSKUs, hashkey, totalsum, paywayTotal },
  items: [...fromItemsMap.values()].map(({ value, paramValue }) => [value, paramValue]),
});

/** A write to a line or group that the bill holds now throws. */
function freezeLines({ spus, skus }: TestBillStore) {
  // Freezing is shallow: it covers the two lists, each group, its `details` and each line. A step
  // may still put new lists and lines in their place, but can't change one that is already held.
  for (const held of [spus, ...spus, ...spus.map(({ details }) => details), ...skus]) Object.freeze(held);
}

/**
 * A line may hold as many codes as it has base units, whatever its sign: -2 with a coefficient of
 * 12 allows 24. A missing or zero coefficient counts as 1.
 */
const hasExcessCodes = (held: BillLine) =>
  tagsOf(held).length > Math.abs(numberOf(held.num)) * numberOf(held.conversionCoefficient || 1);

test.each<[Record<string, string>, Partial<BillProfile>]>([
  [{}, {}],
  [{ sc_price_digits: '4' }, {}],
  [{ sales_smalltotal_need_roundoff: '1', sales_discounted_price_mode: '2' }, {}],
  [{ sales_need_roundoff: '1', sales_discounted_price_mode: '1' }, {}],
  [{ movesumprice: '2' }, stockProfile],
])(
  'with %j, any sequence of changes gives the totals of its lines set afresh, and a draft that equals the bill',
  async (params, profile) => {
    const store = await session.open(params, profile);
    const [afresh, restored] = [session.reopen(profile), session.reopen(profile)];
    for (const form of [store, afresh, restored]) {
      // The scan steps take their style from `matModelsMap` without a check, so the styles are
      // loaded before any sequence runs.
      await form.loadMatsForQuickBillMode(STYLES.map((id) => ({ ...testLine({ sku: id }), details: [] })));
    }
    // Only an observed store keeps its computed values, as on a screen.
    const stopObserving = autorun(() => [totalsOf(store), store.flattenList]);

    await fc.assert(
      fc.asyncProperty(fc.array(steps, { maxLength: 25, size: 'max' }), async (sequence) => {
        store.setModel(null);
        store.draft.arm();
        for (const { run } of sequence) {
          // Repeated before each step, because the previous one may have brought in new lines that
          // aren't frozen yet.
          freezeLines(store);
          await run(store);

          afresh.setModel(null);
          // Copies, because lines that the last step left in place are still frozen, and because
          // `afresh` must not share objects with the store under test.
          await afresh.setSkus([...store.skus, ...store.specialSKUs].map((held) => ({ ...held })));
          afresh.draft.cancelTimer();
          expect(totalsOf(store)).toEqual(totalsOf(afresh));
          // Adds up the lines independently, since an error that both stores share would pass the
          // comparison above.
          expect(store.totalnum).toBe(decimalMath.plus(0, ...store.skuDetails.map((sent) => sent.num)));
          const codes = store.skus.flatMap(tagsOf).filter((code) => code.startsWith('u'));
          expect(new Set(codes).size).toBe(codes.length);
          expect(store.skus.filter(hasExcessCodes)).toEqual([]);

          // Stores the draft at once instead of waiting for a timer, so that `restored` loads the
          // state after this very step.
          store.cacheFormData();
          // An empty bill leaves none.
          const draft = (await restored.loadCacheFormData()) ?? store.buildDraft();
          runInAction(() => restored.restoreDraft(draft));
          expect(contentOf(restored)).toEqual(contentOf(store));
        }
      }),
      // Raise `numRuns` and drop the seed to search further.
      { numRuns: 25, seed: 20 },
    );
    stopObserving();
  },
  60_000,
);
