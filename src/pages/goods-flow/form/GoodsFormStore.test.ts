/*
 * Runs the goods form store against a local test service and compares the service's tables with
 * what was entered. One service is started for the whole file. `start` replaces `set`, the
 * service's data for the session, and `open` replaces `store`, so `start` has to come first in a
 * test. The helpers `type`, `choose`, `texts` and `visibleKeys` act on the store that was opened
 * last. The tests go from price calculation to new styles, existing styles and finally an edit of
 * several styles with its undo.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { syncBaseData } from '@client/contract/baseData';
import { goodsOps, type SkuPriceRow } from '@client/contract/goods';
import { priceRuleOps } from '@client/contract/priceRules';
import { AppMode } from '@client/contract/values';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { sameValue } from '@/components/form-edit/formItem';
import { AppStore } from '@/core/app/AppStore';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GoodsSkuPriceDao } from '@/core/database/dao/GoodsSkuPriceDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { providerPriceRules } from '../../../../local-server/areas/priceRules';
import { bookOf } from '../../../../local-server/book/bookOf';
import { skusOf } from '../../../../local-server/book/findSku';
import { stockOf, valuedStock } from '../../../../local-server/book/stock';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { brandDiscounts } from '../../../../local-server/seed/dictionaries';
import { skuPrices, styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { GoodsPropertyEditHistoryStore } from './edit-history/GoodsPropertyEditHistoryStore';
import type { GoodsFormParams } from './GoodsFormParams';
import { GoodsFormStore, PartlySavedError } from './GoodsFormStore';
import { GoodsItemBuilder } from './items/GoodsItemBuilder';
import { listIn } from './items/goodsFormItem';
import { SkuPriceEditStore } from './sku-prices/SkuPriceEditStore';
import { GoodsSKUInvRemindStore } from './stock-limits/GoodsSKUInvRemindStore';

let service: TestService;
let set: AccountSet;
let store: GoodsFormStore;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * The `params` are the business switches of the session, such as automatic style numbers. They
 * have to be given here, before a form is opened.
 */
async function start(params: Record<string, string> = {}, mobile?: string) {
  set = await startLoadedTestSession(service, { params, mobile });
}

async function open(params?: GoodsFormParams) {
  store = container.resolve(GoodsFormStore);
  await store.open(params);
}

/**
 * Enters texts through the input handler in the order of the object's keys, so dependent prices
 * are recalculated as they are for a user.
 */
function type(texts: Record<string, string>) {
  for (const [key, text] of Object.entries(texts)) store.handleInputForItem(key, text);
}

/**
 * Sets an item directly, without the input handler. The store's follow-up steps for colours and
 * sizes still run, because they hang on `updateItemPropsForKey`.
 */
const choose = (key: string, ids: string) => store.updateItemPropsForKey(key, sameValue(ids));
const texts = (...keys: string[]) => keys.map((key) => store.textOf(key));
/**
 * Gives the keys in the order of the layout, so a test can check both what is shown and where.
 */
const visibleKeys = () =>
  store.sections.flatMap(({ data }) => data.filter(({ hidden }) => !hidden)).map(({ key }) => key);
/**
 * Reads the service's own table and not the form, so it shows what was really stored.
 */
const stored = (id: string) => set.table(styles).get(id);
const skuPriceRows = () => listIn<SkuPriceRow>(store.rowsMap.get('skuPriceDTOList'));

/**
 * Opens the stock limits for the colours and sizes of the current form. Without a `styleid` these
 * are the rows of a style that is not saved yet.
 */
async function openLimits(styleid?: string) {
  const limits = container.resolve(GoodsSKUInvRemindStore);
  await limits.setRouteParam({ ...store.skuAxes, styleid });
  return limits;
}

describe('prices', () => {
  test('follow a number, ignore letters and are cleared with their basis', async () => {
    await start();
    await open();
    // The expected second price fits a factor of 1.4 on the purchase price: 50.5 × 1.4 = 70.7. The
    // third price is typed by hand and must stay 7 even when the purchase price is emptied.
    type({ stdprice3: '7', purprice: '50.5' });
    expect(texts('stdprice1', 'stdprice2')).toEqual(['128', '70.7']);
    type({ purprice: '50.5x' });
    expect(texts('stdprice1', 'stdprice2')).toEqual(['128', '70.7']);
    type({ purprice: '' });
    expect(texts('stdprice1', 'stdprice2', 'stdprice3')).toEqual(['', '', '7']);
  });

  test('follow a corrected number, with one notice if they were set by hand', async () => {
    await start();
    await open();
    const notices = jest.spyOn(toast, 'show').mockClear();
    // Types the texts one after the other, as someone correcting a number would. `splice(0)`
    // empties the recorded calls, so each result has just the notices since the last one.
    const correct = (...typed: string[]) => {
      for (const purprice of typed) type({ purprice });
      return [store.textOf('stdprice2'), notices.mock.calls.splice(0).flat()];
    };
    // No price was set by hand yet, so the price follows silently through the half-typed numbers
    // and ends at 60 × 1.4 = 84.
    expect(correct('5', '50', '5', '', '6', '60')).toEqual(['84', []]);
    type({ stdprice2: '99' });
    // The 99 was set by hand. The first digit already replaces it with a notice, and going on to
    // 65 gives 65 × 1.4 = 91 without a second one.
    expect(correct('6', '65')).toEqual(['91', [expect.stringMatching(/price has changed.* updated/)]]);
    type({ stdprice2: '99' });
    // Emptying the field in between must not lead to another notice. The result is 7 × 1.4 = 9.8.
    expect(correct('6', '', '7')).toEqual(['9.8', [expect.anything()]]);
  });

  test('follow the rules also if the user may not see them', async () => {
    await start();
    // The value '0' hides the field from the user. The price must still be calculated for a new
    // style, or it would be stored empty.
    container.resolve(BizParamsStore).updateSensitiveField('stdprice2', '0');
    const notices = jest.spyOn(toast, 'show').mockClear();
    await open();
    type({ code: 'VEST', name: 'Vest', purprice: '50' });
    type({ purprice: '50.5' });
    expect(visibleKeys()).not.toContain('stdprice2');
    const { val } = await store.save();
    expect(stored(val)).toMatchObject({ stdprice1: '128', stdprice2: '70.7' });

    // In an existing style the hidden price stays as stored. From 60 it would become 84, but it
    // remains 70.7, and no notice mentions a price that the user cannot see.
    await open({ id: val });
    type({ purprice: '60' });
    await store.save();
    expect(stored(val)).toMatchObject({ purprice: '60', stdprice2: '70.7' });
    expect(notices).not.toHaveBeenCalled();
  });

  test("follow the provider's rules, but not those that arrive for an earlier provider", async () => {
    await start();
    await open();
    const [provider] = set.table(providerPriceRules).all();
    type({ purprice: '50' });
    // The answer for the first provider is held back while the provider is removed again. When it
    // arrives late, it must not replace the general rules, which give 128 and 70 for 50.
    const release = service.hold(priceRuleOps.ofProvider);
    const slow = store.prices.onProviderChanged(provider!.id, 'With rules');
    await store.prices.onProviderChanged('', '');
    release();
    await slow;
    type({ purprice: '50' });
    expect(texts('stdprice1', 'stdprice2')).toEqual(['128', '70']);

    const notices = jest.spyOn(toast, 'show').mockClear();
    await store.prices.onProviderChanged(provider!.id, 'With rules');
    // The same purchase price of 50 gives 159 and 85 by the provider's rules, in place of 128 and
    // 70.
    expect(texts('stdprice1', 'stdprice2')).toEqual(['159', '85']);
    // Choosing the same provider again keeps the 99 that was set by hand. Both changes of provider
    // together lead to a single notice.
    type({ stdprice2: '99' });
    await store.prices.onProviderChanged(provider!.id, 'With rules');
    expect(texts('stdprice1', 'stdprice2')).toEqual(['159', '99']);
    expect(notices.mock.calls).toEqual([[expect.stringMatching(/supplier has changed.* prices/)]]);
    // A provider without rules brings the general prices back. The last step, from that provider
    // to none, leaves a price set by hand alone.
    await store.prices.onProviderChanged('9002', 'Without rules');
    expect(texts('stdprice1', 'stdprice2')).toEqual(['128', '70']);
    type({ stdprice2: '99' });
    await store.prices.onProviderChanged('', '');
    expect(store.textOf('stdprice2')).toBe('99');
  });

  test("come exactly from the tag price and the latest brand's discount", async () => {
    await start({ dres_style_brand_discount: '1' });
    await open();
    type({ purprice: '9' });
    // There is no tag price yet, so the brand's discount has nothing to work on and the typed 9
    // stays.
    await store.prices.onBrandChanged('1');
    expect(store.textOf('purprice')).toBe('9');
    // In floating point 3.35 × 0.3 rounds to 1.
    type({ tagprice: '3.35' });
    // Exactly, 3.35 × 0.3 is 1.005, which rounds to 1.01. Half of 3.35 is 1.675, which rounds to
    // 1.68.
    expect(texts('purprice', 'stdprice1', 'stdprice2')).toEqual(['1.01', '3.35', '1.68']);

    type({ purprice: '2' });
    // Two brand changes overlap, and the later one, for brand 3, has to count. The typed purchase
    // price of 2 then survives the new tag price of 100.
    await Promise.all([store.prices.onBrandChanged('2'), store.prices.onBrandChanged('3')]);
    type({ tagprice: '100' });
    expect(store.textOf('purprice')).toBe('2');
    const notice = jest.spyOn(toast, 'show').mockClear();
    // Brand 1 brings its discount back into play: 100 × 0.3 = 30.
    await store.prices.onBrandChanged('1');
    expect(store.textOf('purprice')).toBe('30');
    expect(notice).toHaveBeenCalledWith(expect.stringMatching(/brand has changed.* prices/));

    // By a colleague. Until it arrives, the form is used with the discount that the device has.
    set.table(brandDiscounts).change('1', { discount0: '0.4' });
    type({ purprice: '2' });
    // While the sync is held, the device still has the discount 0.3 and the result is 30. After
    // the release it becomes 100 × 0.4 = 40, and `waitFor` is needed because `onBrandChanged` has
    // finished long before that.
    const release = service.hold(syncBaseData);
    await store.prices.onBrandChanged('1');
    expect(store.textOf('purprice')).toBe('30');
    release();
    await waitFor(() => expect(store.textOf('purprice')).toBe('40'));
  });
});

describe('a new style', () => {
  // Each row changes or adds one field of a style that is otherwise complete, so the message can
  // only come from that field.
  test.each([
    [{ name: ' ' }, "Name can't be empty"],
    [{ code: '' }, "Style no. can't be empty"],
    [{ code: 'S8001' }, 'S8001'],
    [{ stdprice3: 'abc' }, 'Please enter a number'],
    [{ discount: '8' }, 'Goods discount'],
  ])('with %j is refused with "%s"', async (typed, message) => {
    await start();
    await open();
    // Comparing the number of styles before and after shows that a refused form has stored
    // nothing.
    const count = set.table(styles).all().length;
    type({ code: 'N1', name: 'Shirt', ...typed });
    await expect(store.save()).rejects.toThrow(message);
    expect(set.table(styles).all()).toHaveLength(count);
  });

  test('gets an automatic number, the uniform colour and size, its units and its opening stock', async () => {
    await start({ dres_style_auto_code: '1', sales_show_ext_price: '1' });
    await open();
    type({ name: 'Belt', purprice: '10.005', stdprice10: '18' });
    // No colour or size was chosen, so `skuAxes` holds the uniform ones. The opening stock must
    // use the same ids, or it would not belong to a SKU of the style.
    const { colorIds, sizeIds } = store.skuAxes;
    store.setOpeningStock([{ colorid: colorIds, sizeid: sizeIds, num: 12 }]);
    store.setUnits([
      { key: 'unit', unitId: '2', unitName: '条', num: '1' },
      { key: 'unit1', unitId: '3', unitName: '套', num: '2' },
      { key: 'unit2', unitId: '5', unitName: '包', num: '12' },
    ]);
    const { val } = await store.save();
    expect(stored(val)).toMatchObject({
      code: '100001',
      purprice: '10.01',
      extPrices: '[{"stdprice10":"18"}]',
    });
    // The cost is 12 × 10.01 = 120.12, so it comes from the rounded purchase price. With 10.005 it
    // would be 120.06.
    expect(valuedStock(bookOf(set), { styleId: val })).toMatchObject([{ num: '12', cost: '120.12' }]);

    await open({ id: val });
    expect(store.isIgnoreColorSize).toBe(true);
    expect(store.rowsMap.get('multiUnit')?.value).toBe('条(1套=2条/1包=12条)');
    // The opening stock can be entered just for a style that is not stored yet, so its item is
    // gone when the saved style is opened.
    expect(visibleKeys()).not.toContain('purinjson');
  });

  test('is saved with barcodes and limits, without those of a removed colour, and is copied without them', async () => {
    await start();
    await open();
    type({ code: 'N2', name: 'Dress', purprice: '50' });
    choose('colorids', '1,2');
    choose('sizeids', '1,2');
    store.media.setGoodsColorDocs([{ colorId: '2', docId: '77' }]);
    // The keys are colour and size joined by an underscore. '1_2' and '2_2' get no code here,
    // which matters for the check after the save.
    store.setBarcodes([
      { key: '1_1', code: 'N2-A' },
      { key: '2_1', code: 'N2-B' },
    ]);
    const limits = await openLimits();
    limits.setColumn('minstock', '5');
    store.updateItemPropsForKey('maxminInv', { paramValue: limits.rows });
    // Removing colour 2 drops its picture link, and the barcode count goes from 2 to 1.
    choose('colorids', '1');
    expect(store.rowsMap.get('colorDocs')?.paramValue).toEqual([]);
    expect(store.rowsMap.get('colorsizeBarCode')?.value).toMatch(/^1\b/);

    const { val } = await store.save();
    // SKU '1_1' keeps the code that was entered. '1_2' was left without one and gets a code from
    // the service.
    expect(skusOf(set, val).map(({ barcode }) => barcode)).toEqual(['N2-A', expect.stringMatching(/^690/)]);
    const saved = await openLimits(val);
    expect(saved.rows.map(({ maxstock, minstock }) => `${maxstock}/${minstock}`)).toEqual(['0/5', '0/5']);
    // A maximum of 0 beside a minimum of 5 is accepted, while a maximum of 4 is below the minimum
    // and makes the row invalid.
    expect(saved.firstInvalidRow).toBeUndefined();
    saved.setItemValueForKey('1_2', 'maxstock', '4');
    expect(saved.firstInvalidRow?.key).toBe('1_2');

    // Brings the new style into the local database first, so that the copy, which starts with the
    // same number N2, can be warned about it.
    await container.resolve(DBSyncSvc).syncDataWithTypes(['dres_style']);
    await store.setupFormCopy();
    expect(store.warnText).toMatch(/already in use/);
    expect(texts('name', 'colorids', 'stdprice1')).toEqual(['Dress', '1', '128']);
    // Barcodes and stock limits belong to the SKUs of the first style, so a copy has to start
    // without them.
    expect([store.barcodeParam?.items, listIn(store.rowsMap.get('maxminInv'))]).toEqual([[], []]);
    type({ code: 'N3' });
    expect((await store.save()).val).not.toBe(val);
  });

  test('that stays on the form is changed by the next save, and the one after it is new again', async () => {
    await start({ dres_style_auto_code: '1' });
    await open();
    const count = set.table(styles).all().length;
    const { colorIds: colorid, sizeIds: sizeid } = store.skuAxes;
    type({ name: 'Scarf' });
    store.setOpeningStock([{ colorid, sizeid, num: 3 }]);
    const { val } = await store.save();
    const { code } = stored(val);
    type({ name: 'Long scarf' });
    // The name differs from the one that was stored, so a plain `save()` would reject with
    // `StoredAlreadyError`. Passing true says that the stored style is meant.
    expect((await store.save(true)).val).toBe(val);
    expect(stored(val)).toMatchObject({ code, name: 'Long scarf' });
    // The stock is still 3 and not 6, so the second save has not posted the opening stock again.
    expect(stockOf(bookOf(set), { styleId: val })).toMatchObject([{ num: '3' }]);

    // Starting a copy cuts the tie to the stored style. The next save creates a second one, which
    // makes `count + 2` in total.
    await store.setupFormCopy();
    expect(store.textOf('name')).toBe('Long scarf');
    expect((await store.save()).val).not.toBe(val);
    expect(set.table(styles).all()).toHaveLength(count + 2);
  });

  test('tells which opening stock is gone with its colours and sizes', async () => {
    await start();
    await open();
    const { colorIds: colorid, sizeIds: sizeid } = store.skuAxes;
    store.setOpeningStock([{ colorid, sizeid, num: 12 }]);
    const notice = jest.spyOn(toast, 'show').mockClear();
    // Replacing the uniform colour removes the SKU that held the 12 pieces. The notice has to name
    // that number, since the entry itself is emptied.
    choose('colorids', '2');
    expect(notice).toHaveBeenCalledWith(expect.stringContaining('12'), 3);
    expect(store.rowsMap.get('purinjson')?.value).toBe('');
  });

  test('starts its SKU prices with its own, and each new colour with those of the others', async () => {
    await start({ sc_enableSkuPrice: '1' });
    await open();
    const priceOf = () =>
      skuPriceRows().map(({ colorId, sizeId, stdPrice2 }) => [colorId, sizeId, stdPrice2]);
    type({ stdprice2: '70' });
    choose('colorids', '1');
    choose('sizeids', '1,2');
    choose('multiSpecification', '1');
    expect(priceOf()).toEqual([
      ['1', '1', '70'],
      ['1', '2', '70'],
    ]);
    // The 90 is entered while SKU prices are switched off. When the style's price then goes from
    // 70 to 75, the row that followed it changes too, and the row with its own price keeps 90.
    choose('multiSpecification', '0');
    store.updateItemPropsForKey('skuPriceDTOList', {
      paramValue: skuPriceRows().map((row) => (row.sizeId === '2' ? { ...row, stdPrice2: '90' } : row)),
    });
    type({ stdprice2: '75' });
    choose('multiSpecification', '1');
    // The new colour 2 takes the prices by size from colour 1: 75 for size 1 and 90 for size 2.
    choose('colorids', '1,2');
    expect(priceOf()).toEqual([
      ['1', '1', '75'],
      ['1', '2', '90'],
      ['2', '1', '75'],
      ['2', '2', '90'],
    ]);
  });

  test.each(['before', 'after'])(
    'that stays on the form can get SKU prices %s its first save',
    async (when) => {
      await start({ sc_enableSkuPrice: '1', dres_style_auto_code: '1' });
      await open();
      type({ name: 'Cap', stdprice1: '70' });
      choose('sizeids', '1,2');
      const enterPrices = () =>
        store.updateItemPropsForKey('skuPriceDTOList', {
          paramValue: skuPriceRows().map((row) => (row.sizeId === '2' ? { ...row, stdPrice1: '90' } : row)),
        });
      // Here the 90 is already in the rows at the first save, which happens with SKU prices off.
      // The second save has to send the rows although they have not changed since, because the
      // stored style has none.
      if (when === 'before') enterPrices();
      await store.save();
      choose('multiSpecification', '1');
      if (when === 'after') enterPrices();
      const { val } = await store.save(true);
      await open({ id: val });
      expect(skuPriceRows().map(({ stdPrice1 }) => stdPrice1)).toEqual(['70', '90']);
    },
  );

  test('copies what the user may not see of the other style', async () => {
    await start({ sc_enableSkuPrice: '1' });
    const bizParams = container.resolve(BizParamsStore);
    for (const field of ['purprice', 'stdprice2', 'styleproviderid'])
      bizParams.updateSensitiveField(field, '0');
    await open({ id: '10003' });
    const { purprice, stdprice2, dwid } = stored('10003');
    // The argument is evaluated before `open` replaces `store`, so the rows come from the style
    // opened just before.
    await open({ rows: container.resolve(GoodsItemBuilder).copyRowsOf(store.model!) });
    expect(visibleKeys().filter((key) => /^(purprice|stdprice2|dwid)$/.test(key))).toEqual([]);
    type({ code: 'COPY' });
    // Switching SKU prices on and off rebuilds which price items are shown. A price that the user
    // may not see must not appear through this.
    choose('multiSpecification', '1');
    choose('multiSpecification', '0');
    expect(visibleKeys()).not.toContain('purprice');
    const { val } = await store.save();
    expect(stored(val)).toMatchObject({ purprice, stdprice2, dwid });
  });

  test('copies the prices of all price types for users who may see none', async () => {
    await start({ sales_show_ext_price: '1' });
    // Hides the amounts from the role as a whole instead of field by field. The copy must still
    // carry them, including the additional price types in `extPrices`.
    container.resolve(BizParamsStore).updateRoleParam('show_money', '0');
    set.table(styles).change('10003', { extPrices: '[{"stdprice10":"35"}]' });
    const { tagprice, purprice, stdprice1, extPrices } = stored('10003');
    await open({ id: '10003' });
    await open({ rows: container.resolve(GoodsItemBuilder).copyRowsOf(store.model!) });
    type({ code: 'UNSEEN' });
    const { val } = await store.save();
    expect(stored(val)).toMatchObject({ tagprice, purprice, stdprice1, extPrices });
  });

  test('that was stored without a response says that its opening stock cannot be changed any more', async () => {
    await start({ dres_style_auto_code: '1' });
    await open();
    const { colorIds: colorid, sizeIds: sizeid } = store.skuAxes;
    type({ name: 'Glove' });
    store.setOpeningStock([{ colorid, sizeid, num: 3 }]);
    // The service stores the style, but the form gets a network error and cannot know that it was
    // created.
    service.loseAnswer(goodsOps.save);
    await expect(store.save()).rejects.toThrow(/network/i);
    store.setOpeningStock([{ colorid, sizeid, num: 5 }]);
    // This save finds the stored style and changes it. The stock was already posted as 3, so the
    // later 5 is reported as not saved, once, and the next save goes through.
    await expect(store.save()).rejects.toThrow(/Opening stock.*not saved/);
    const { val } = await store.save();
    expect(stockOf(bookOf(set), { styleId: val })).toMatchObject([{ num: '3' }]);
  });

  test('whose barcodes are refused is changed by the next save, not created again', async () => {
    await start({ dres_style_auto_code: '1' });
    await open();
    const count = set.table(styles).all().length;
    const { colorIds: colorid, sizeIds: sizeid } = store.skuAxes;
    store.markUnchanged();
    type({ name: 'Hat' });
    store.setOpeningStock([{ colorid, sizeid, num: 3 }]);
    store.setBarcodes([{ key: `${colorid}_${sizeid}`, code: '6900000000014' }]);
    await expect(store.save()).rejects.toThrow(PartlySavedError);
    // Marking the form unchanged is not enough to make it clean, because the refused barcodes are
    // still waiting to be stored.
    store.markUnchanged();
    expect(store.hasChanges).toBe(true);

    store.setBarcodes([{ key: `${colorid}_${sizeid}`, code: 'HAT' }]);
    const { val } = await store.save();
    store.markUnchanged();
    expect(store.hasChanges).toBe(false);
    // One style more than before, although `save` ran twice. The opening stock also stays at 3.
    expect(set.table(styles).all()).toHaveLength(count + 1);
    expect(skusOf(set, val)).toMatchObject([{ barcode: 'HAT' }]);
    expect(stockOf(bookOf(set), { styleId: val })).toMatchObject([{ num: '3' }]);
  });
});

describe('an existing style', () => {
  test('keeps what rights and layout hide', async () => {
    await start();
    const bizParams = container.resolve(BizParamsStore);
    for (const field of ['purprice', 'stdprice2', 'styleproviderid'])
      bizParams.updateSensitiveField(field, '0');
    bizParams.updateSensitiveField('stdprice1_readonly', '1');
    // 10008 has SKU prices, which are switched off.
    set.table(styles).change('10008', { origin: 'Porto', extPrices: '[{"stdprice10":"5"}]' });
    const before = stored('10008');
    // Takes the price row of the second SKU before the edit, to compare it after the save.
    const pricesBefore = set.table(skuPrices).get(skusOf(set, '10008')[1]!.id);
    await open({ id: '10008' });
    // Three of these are hidden by rights and `origin` by the layout. The save must send them back
    // as they were, or they would be lost.
    expect(visibleKeys().filter((key) => /^(purprice|stdprice2|dwid|origin)$/.test(key))).toEqual([]);
    expect(store.rowsMap.get('stdprice1')?.disabled).toBe(true);

    type({ name: 'Renamed' });
    choose('customizeProps.element', '31,33');
    await store.save();
    // Compares the whole record, so a change to another field fails the test. Apart from the two
    // edits just `optime` may differ.
    expect(stored('10008')).toMatchObject({
      ...before,
      name: 'Renamed',
      'customizeProps.element': '31,33',
      optime: expect.any(String),
    });
    expect(set.table(skuPrices).get(pricesBefore.id).stdPrice2).toBe(pricesBefore.stdPrice2);
  });

  test('switches to SKU prices, which reach the local table and a copy', async () => {
    await start({ sc_enableSkuPrice: '1', sales_show_ext_price: '1' });
    const bizParams = container.resolve(BizParamsStore);
    bizParams.updateSensitiveField('stdprice3_readonly', '1');
    await open({ id: '10003' });
    choose('multiSpecification', '1');
    // The style's own prices give way to the single item with the SKU rows. The tag price and the
    // additional price type stay.
    expect(visibleKeys().filter((key) => /price/i.test(key))).toEqual([
      'tagprice',
      'stdprice10',
      'skuPriceDTOList',
    ]);

    const grid = container.resolve(SkuPriceEditStore);
    grid.setRouteParam({ rows: skuPriceRows(), completeHandler: () => {} });
    // A thousands separator is refused, while the unfinished '99.' is accepted and stored as 99.
    grid.setColumn('stdPrice1', '1,000');
    expect(grid.checkNumbers()).toBe(false);
    grid.setColumn('stdPrice1', '99.');
    grid.setMode('size');
    // In the size mode one entry applies to each SKU of that size, and 120.456 is stored as
    // 120.46. The 1 for the third price must have no effect, since that price is read-only.
    grid.setBatchPrice(grid.skus[1]!, { stdPrice1: '120.456', stdPrice3: '1' });
    store.updateItemPropsForKey('skuPriceDTOList', { paramValue: grid.rows });
    await store.save();

    // The rows reach the local table through the sync, one for each SKU.
    await container.resolve(DBSyncSvc).syncDataWithTypes(['dres_style_detail_price']);
    expect(await container.resolve(GoodsSkuPriceDao).getSkuPriceWithID('10003')).toHaveLength(
      grid.skus.length,
    );
    await open({ id: '10003' });
    const expected = grid.skus.map(({ sizeId }) => ({
      stdPrice1: sizeId === grid.skus[1]!.sizeId ? '120.46' : '99',
      stdPrice3: stored('10003').stdprice3,
    }));
    expect(skuPriceRows()).toMatchObject(expected);

    await open({ rows: container.resolve(GoodsItemBuilder).copyRowsOf(store.model!) });
    expect(visibleKeys()).not.toContain('stdprice1');
    expect(skuPriceRows()).toMatchObject(expected);
    // A copied row must not carry the `skuId` of the style it comes from, because the new style
    // gets its own SKUs.
    expect(skuPriceRows().filter(({ skuId }) => skuId)).toEqual([]);
  });

  test('cannot lose a colour that bills refer to', async () => {
    await start();
    await open({ id: '10004' });
    // Keeps the first colour and drops the others. The service refuses this, and its message must
    // reach the caller unchanged.
    choose('colorids', store.textOf('colorids').split(',')[0]!);
    await expect(store.save()).rejects.toThrow('不能删除');
  });

  test('has three items in the warehouse mode, and its barcodes come from the record', async () => {
    await start();
    // The mode has to be set before `open`, because the store reads it once in its constructor.
    runInAction(() => Object.assign(container.resolve(AppStore), { currentMode: AppMode.WMS }));
    const before = stored('10005');
    await open({ id: '10005' });
    expect(visibleKeys()).toEqual(['fileid', 'colorsizeBarCode', 'locationid']);
    // The barcodes are loaded without `open` waiting for them, so the test has to.
    await waitFor(() => expect(store.barcodeParam?.items).toHaveLength(skusOf(set, '10005').length));

    const [first, second] = store.barcodeParam!.items;
    // The two SKUs swap their codes, so at the time of the save each new code still belongs to the
    // other SKU.
    store.setBarcodes([
      { ...first!, code: second!.code },
      { ...second!, code: first!.code },
    ]);
    choose('locationid', '4');
    await store.save();
    expect(stored('10005')).toMatchObject({ ...before, locationid: '4', optime: expect.any(String) });
    expect(skusOf(set, '10005')[0]?.barcode).toBe(second!.code);
  });
});

test('an edit of several styles sends only what was set, and can be undone from the history', async () => {
  await start();
  const ids = ['10011', '10012', '10013'];
  const before = ids.map(stored);
  await open({ ids: ids.join() });
  // Nothing was set yet, so the save must be refused before a request is sent.
  await expect(store.save()).rejects.toThrow('at least one');
  store.updateItemPropsForKey('brandid', { value: 'Brand', paramValue: '4' });
  type({ rem: 'Sale' });
  await store.save();
  // Beside the ids the request has just the two fields that were set. Empty items must not be
  // sent, as they would overwrite the styles.
  expect(service.callsOf(goodsOps.saveSeveral)[0]?.params.jsonparam).toEqual({
    pks: ids.join(),
    brandid: '4',
    rem: 'Sale',
  });

  // One style gets another remark after the edit. The undo restores the brand of all three, but
  // the remark just where it is still 'Sale', so the later text survives.
  set.table(styles).change('10013', { rem: 'Changed later' });
  const history = container.resolve(GoodsPropertyEditHistoryStore);
  await history.load(true);
  const record = history.rows[0]!.originData!;
  expect(history.changesOf(record)).toMatchObject([
    { key: 'brandid' },
    { key: 'rem', before: '', after: 'Sale' },
  ]);
  await history.revoke(record);
  expect(ids.map((id) => stored(id).brandid)).toEqual(before.map(({ brandid }) => brandid));
  expect(ids.map((id) => stored(id).rem)).toEqual(['', '', 'Changed later']);
});
