/*
 * Checks the DAOs against a local database filled through the same DBSyncSvc.writeTask for every
 * table. Most checks reduce a result to its ids or names in order, so they cover sorting as well
 * as filtering. Rows are not removed between tests, so rows added to a table that another test
 * reads must stay outside that test's conditions.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { setUpLog } from '@client/base/log/kwlog';
import type { SyncRow, SyncType } from '@client/contract/baseData';
import { UserStore } from '@/core/session/UserStore';
import { connect } from '../connection';
import { DBConfigure } from '../DBConfigure';
import { DBSyncSvc } from '../DBSyncSvc';
import { Spu } from '../entities/Spu';
import { ColorSizeDao } from './ColorSizeDao';
import { ColorSizeGroupDao } from './ColorSizeGroupDao';
import { CustomerDao, type CustomerFilter } from './CustomerDao';
import { GoodsClassDao } from './GoodsClassDao';
import { GoodsDao, type GoodsFilter } from './GoodsDao';
import { GoodsDetailDao } from './GoodsDetailDao';
import { GoodsSkuPriceDao } from './GoodsSkuPriceDao';
import { multiQueryWidthIds } from './query';
import { StaffDao, type StaffFilter } from './StaffDao';

/** Writes rows as the server sends them; a missing field is stored as "undefined". */
async function write(type: SyncType, rows: SyncRow[]): Promise<void> {
  // The sync type selects the entity, so tests pass the server's name, such as sc_dwxx, rather
  // than that of the local table.
  const config = container.resolve(DBConfigure);
  const database = await connect(config.dbName);
  await database.write((manager) =>
    container.resolve(DBSyncSvc).writeTask(type, rows, manager.getRepository(config.tables[type].entity)),
  );
}

const get = <Dao>(Class: StoreClass<Dao>): Dao => container.resolve(Class);
/**
 * Keeps the order of the rows, so "2 1" and "1 2" are different results.
 */
const idsOf = (rows: { id: string }[]) => rows.map(({ id }) => id).join(' ');

/**
 * An active customer of shop 1 unless the row overrides it. The id becomes the day of the time
 * stamp, so a higher id is newer: partner 4 gets 2024-01-04. This works for ids of one digit only.
 */
const partner = (id: string, row: SyncRow): SyncRow => ({
  id,
  name: `partner ${id}`,
  dwxzcode: '10',
  delflag: '0',
  invid: '1',
  optime: `2024-01-0${id} 10:00:00`,
  ...row,
});

beforeAll(async () => {
  setUpLog({ product: '', uploadUrl: '' });
  container.resolve(UserStore).bizUnitId = 'dao';
  // Each partner differs in what a filter must notice: 2 has neither a shop nor a delflag, 3 is
  // disabled, 4 belongs to shop 2 and 5 is a provider.
  await write('sc_dwxx', [
    partner('1', { name: "Ann's 50% corner", namepy: 'ann', phone: '13800000001' }),
    partner('2', { name: 'Bolt 500', namepy: 'bolt', superid: '1', invid: null, delflag: undefined }),
    partner('3', { name: 'Cotton_co', namepy: 'cotton', superid: '1', delflag: '1' }),
    partner('4', { name: 'Dye "House"', namepy: 'dye', invid: '2', rem: 'pays late' }),
    partner('5', { name: 'Elm mill', namepy: 'elm', dwxzcode: '20' }),
  ]);
});

// With no filter the result is "4 2 1": 3 is disabled and 5 is a provider, while 2 counts as
// active although its delflag was never sent. "50%" must not find "Bolt 500", which it would if
// the percent sign were a wildcard. The range that names 5 and 1 gives only 1, because the
// customer condition still applies. A sortMode of 0 means falling for namepy but rising for other
// columns, and an unknown column falls back to the time stamp.
test.each<[string, CustomerFilter, string]>([
  ['newest first', {}, '4 2 1'],
  ['an apostrophe', { filterStr: "ann's" }, '1'],
  ['a percent sign stands for itself', { filterStr: '50%' }, '1'],
  ['an underscore stands for itself', { filterStr: 'n_c', isAll: true }, '3'],
  ['double quotes are left out', { filterStr: '"ann"' }, '1'],
  ['a value that was never sent is no text', { filterStr: 'undefined' }, ''],
  ['a statement stays a text', { filterStr: "' OR 1=1 --" }, ''],
  ['remark and phone', { filterStr: '0001' }, '1'],
  ['sub-customers with their superior', { superId: 1 }, '2 1'],
  ['sub-customers that match the text', { superId: '1', filterStr: 'bolt' }, '2'],
  ['disabled ones on demand', { superId: '1', isAll: true }, '3 2 1'],
  ['one shop', { invid: 1 }, '1'],
  ['one shop and what all share', { invid: 1, showFlag: true }, '2 1'],
  ['the range of the user', { dwxxRange: "dw.invid in ('2') and dw.dwxzcode = '10'" }, '4'],
  ['a range leaves the other conditions alone', { dwxxRange: 'dw.id = 5 or dw.id = 1' }, '1'],
  ['by name code rising', { sortBy: 'namepy' }, '1 2 4'],
  ['by name code falling', { sortBy: 'namepy', sortMode: 0 }, '4 2 1'],
  ['by another column rising', { sortBy: 'id', sortMode: 0 }, '1 2 4'],
  ['an unknown column sorts as usual', { sortBy: 'id) --', sortMode: 0 }, '1 2 4'],
])('customers: %s', async (_, filter, expected) => {
  expect(idsOf(await get(CustomerDao).getCustomerItems(filter))).toBe(expected);
});

test('customers are paged, separate from providers, and found by id in any state', async () => {
  const dao = get(CustomerDao);
  // The full list is "4 2 1"; an offset of 1 skips partner 4 and the limit of 2 takes the rest.
  expect(idsOf(await dao.getCustomerItems({}, 2, 1))).toBe('2 1');
  expect(idsOf(await dao.getCustomerItems({}, 0))).toBe('4 2 1');
  expect(idsOf(await dao.getProviderItems())).toBe('5');
  // Partner 3 is disabled and so missing from the normal list, but a lookup by id must still find
  // it. Its price type was not sent and reads back as undefined, not as a text.
  expect(await dao.getCustomerWithID(3)).toMatchObject({ name: 'Cotton_co', pricetype: undefined });
  expect(await dao.getCustomerWithID('9')).toBeUndefined();
});

// Staff member 3 is the newest and belongs to shop 1, yet is in no expected result because of the
// delflag 1.
test.each<[string, StaffFilter, string]>([
  ['newest first', {}, '2 1'],
  ['one shop', { depid: 1 }, '1'],
  ['by code', { filterStr: 's2' }, '2'],
  ['sorted', { orderBy: 'name' }, '1 2'],
  ['sorted falling', { orderBy: 'name', orderDesc: true }, '2 1'],
])('staff: %s', async (_, filter, expected) => {
  // Spread before the delflag of the third row, so that the later "1" wins. The rows are written
  // again for each case; their ids stay the same, so they replace the earlier ones instead of
  // adding to them.
  const row = { compid: '1', epid: '1', delflag: '0' };
  await write('hr_staff', [
    { id: '1', name: 'Ann', code: 's1', depid: '1', optime: '2024-01-01', ...row },
    { id: '2', name: 'Bob', code: 's2', depid: '2', optime: '2024-01-02', ...row },
    { id: '3', name: 'Cid', code: 's3', depid: '1', optime: '2024-01-03', ...row, delflag: '1' },
  ]);
  expect(idsOf(await get(StaffDao).getStaffItems(filter))).toBe(expected);
});

test('categories have their parent attached, down to grandchildren', async () => {
  // Equal showorder values leave the order to the id. Class 3 overrides its value with 9 to come
  // first.
  const row = { epid: '1', delflag: '0', showorder: '1' };
  await write('dres_style_class', [
    { id: '1', name: 'Clothes', parentid: '0', ...row },
    { id: '2', name: 'Shirts', parentid: '1', ...row },
    { id: '3', name: 'Linen shirts', parentid: '2', ...row, showorder: '9' },
    { id: '4', name: 'Short linen shirts', parentid: '3', ...row },
    { id: '5', name: 'Hats', parentid: '0', ...row, delflag: '1' },
  ]);
  const dao = get(GoodsClassDao);

  // Class 1 yields its child 2 and grandchild 3, but not 4, which is one level deeper. Class 3
  // leads because of its larger showorder.
  expect(await dao.getChildClassIDs(1)).toEqual(['3', '2']);
  // The argument true also brings in the disabled class 5. Among the classes with showorder 1 the
  // higher id comes first, and top classes have no parent attached.
  const all = await dao.getAllGoodsClassItems(true);
  expect(all.map(({ id, parent }) => `${id}<${parent?.id}`)).toEqual([
    '3<2',
    '5<undefined',
    '4<3',
    '2<1',
    '1<undefined',
  ]);
  // The text matches classes 3 and 4 in that order; the offset of 1 skips 3, and the limit of 1
  // leaves 4.
  expect(idsOf(await dao.getGoodsClassItems('linen', 1, 1))).toBe('4');
});

describe('goods', () => {
  beforeAll(async () => {
    // Styles 2 and 3 share the code B-1, but 3 is deleted, which separates searches that hide
    // deleted styles from lookups that return them.
    const style = { epid: '1', delflag: '0', colorids: '1,2', sizeids: '1', skuPriceFlag: '1' };
    await write('dres_style', [
      { id: '1', code: 'A-1', name: 'Linen shirt', stdprice2: '88.5', optime: '2024-01-01', ...style },
      { id: '2', code: 'B-1', name: 'Set', stdprice2: '20', optime: '2024-01-02', ...style, comboFlag: '1' },
      {
        id: '3',
        code: 'B-1',
        name: 'Old set',
        stdprice2: '20',
        optime: '2024-01-03',
        ...style,
        delflag: '1',
      },
    ]);
    const sku = { epid: '1', sizeid: '1', optime: '2024-01-01' };
    // SKUs 11 and 21 share barcode 690, and 21 has the later time stamp. SKU 22 has no barcode at
    // all.
    await write('dres_style_detail', [
      { id: '11', styleid: '1', colorid: '1', barcode: '690', ...sku },
      { id: '21', styleid: '2', colorid: '2', barcode: '690', ...sku, optime: '2024-01-02' },
      { id: '22', styleid: '2', colorid: '1', ...sku },
    ]);
    // The second price refers to SKU 99, which is never written, so it has no colour or size to
    // join.
    await write('dres_style_detail_price', [
      { id: '1', skuId: '11', styleId: '1', stdPrice1: '9' },
      { id: '2', skuId: '99', styleId: '1', stdPrice1: '8' },
    ]);
  });

  // Style 3 is deleted and stays out even when the range names it. The text "88" matches only the
  // price 88.5 of style 1, and only once price type 2 is given. A price type that is not a plain
  // known number adds no price condition, so "set" still finds style 2 by its name.
  test.each<[string, GoodsFilter, string]>([
    ['newest first', {}, '2 1'],
    ['by code', { filterStr: 'a-' }, '1'],
    ['a price only when asked for', { filterStr: '88' }, ''],
    ['by price', { filterStr: '88', pricetype: '2' }, '1'],
    ['an unknown price type finds by code and name', { filterStr: 'set', pricetype: '2 OR 1=1' }, '2'],
    ['the range of the user', { styleRange: 'spu.id = 1 or id = 3' }, '1'],
  ])('search: %s', async (_, filter, expected) => {
    expect(idsOf(await get(GoodsDao).getGoodsItems(filter))).toBe(expected);
  });

  test('are found by id and code', async () => {
    const dao = get(GoodsDao);
    // The flag was sent as the text "1" and is read back as a number, as its integer column
    // requires.
    expect(await dao.getGoodsWithID(1)).toMatchObject({
      code: 'A-1',
      skuPriceFlag: 1,
      extendJson: undefined,
    });
    // Lookups by id and by code include the deleted style 3. The unknown id 7 is left out without
    // an error.
    expect(idsOf(await dao.getGoodsWithIDs([1, '3', '7']))).toBe('1 3');
    expect(idsOf(await dao.getGoodsWithCode('B-1'))).toBe('2 3');
  });

  test('are found by one of the ids joined in a column', async () => {
    // Id 7 stands alone, first, last and in the middle, and 45 holds the other wanted id, 12. Row
    // 46 must not match: with commas added at both ends it becomes ",17,71,", which contains
    // neither ",7," nor ",12,".
    const joined = { 41: '7', 42: '7,1', 43: '1,7', 44: '1,7,2', 45: '12', 46: '17,71' };
    // Marked as deleted so that these extra styles stay out of the goods searches.
    const style = { epid: '1', delflag: '1', sizeids: '1', optime: '2024-01-01', code: 'C', name: 'C' };
    await write(
      'dres_style',
      Object.entries(joined).map(([id, colorids]) => ({ id, colorids, ...style })),
    );
    const repo = await get(GoodsDao).getRepo(Spu);
    // Queries the table directly, because the goods searches would hide these deleted rows. The
    // bound leaves out styles 1 to 3.
    const query = repo.createQueryBuilder('spu').where('spu.id > 40');
    expect(idsOf(await multiQueryWidthIds(query, '7,12', 'colorids').getMany())).toBe('41 42 43 44 45');
  });

  test('SKUs are found by barcode, the newest owner first', async () => {
    const dao = get(GoodsDetailDao);
    // Both SKU 11 and SKU 21 carry this barcode; 21 wins with 2024-01-02 against 2024-01-01.
    expect(await dao.getGoodsDetailWithBarcode('690')).toMatchObject({
      id: '21',
      styleid: '2',
      colorid: '2',
    });
    // This text marks a barcode that was never sent, as for SKU 22, so it must not work as a
    // search key.
    expect(await dao.getGoodsDetailWithBarcode('undefined')).toBeUndefined();
  });

  test('only a combination has a list of valid colours and sizes', async () => {
    const dao = get(GoodsDetailDao);
    // SKU 21 has colour 2 and size 1, which gives "2_1"; SKU 22 gives "1_1". The set ignores
    // order.
    expect(await dao.getComboValidColorSizeKeys({ id: '2', comboFlag: 1 })).toEqual(new Set(['2_1', '1_1']));
    // An ordinary style gives undefined, not an empty set, so callers can tell "no restriction
    // list" from "no valid pairs".
    expect(await dao.getComboValidColorSizeKeys({ id: '1', comboFlag: 0 })).toBeUndefined();
  });

  test('SKU prices include the colour and size of their SKU, if it exists', async () => {
    const dao = get(GoodsSkuPriceDao);
    // The price of SKU 99 must remain in the result although its SKU does not exist.
    expect(await dao.getSkuPriceWithID(1)).toMatchObject([
      { skuId: '11', stdPrice1: '9', colorid: '1', sizeid: '1' },
      { skuId: '99', stdPrice1: '8', colorid: undefined },
    ]);
    expect(await dao.getSkusPriceWithIDs([])).toEqual([]);
  });
});

test('colours are cached until they change', async () => {
  // The position falls as the sid rises: sid 1 gets 9, 2 gets 8 and 3 gets 7. Sorting by position
  // therefore gives a different order from sorting by sid.
  const color = (sid: string, name: string, delflag = '0'): SyncRow => ({
    id: `id${sid}`,
    sid,
    name,
    delflag,
    epid: '1',
    parentid: '1',
    parenttypeid: String(10 - Number(sid)),
    optime: '',
  });
  const dao = get(ColorSizeDao);
  await write('sc_dict_color', [color('1', 'Red', '1'), color('2', 'Red')]);
  // Both colours are named Red, but sid 1 is disabled, so the lookup by name must pick sid 2. This
  // call also fills the cache that the next steps rely on.
  expect(await dao.getColorItemByName('Red')).toMatchObject({ sid: '2' });

  await write('sc_dict_color', [color('2', 'Scarlet'), color('3', 'Blue')]);
  // The table already says Scarlet, but the cached Red is returned until the event below drops the
  // cache. Emitting it earlier would leave this check without a stale value to see.
  expect(await dao.getColorItem(2)).toMatchObject({ name: 'Red' });
  EventBus.emit('SYNC_COLOR');

  expect(await dao.getColorItem(2)).toMatchObject({ name: 'Scarlet' });
  const names = async (sorted: boolean) =>
    (await dao.getColorItemsWithSids(['2', 3, '1', '9'], sorted)).map(({ name }) => name);
  // Unsorted results follow the order of the requested sids. The number 3 works like a text, the
  // disabled colour 1 is included, and the unknown 9 is skipped.
  expect(await names(false)).toEqual(['Scarlet', 'Blue', 'Red']);
  // Sorted by position: Blue 7, Scarlet 8, Red 9.
  expect(await names(true)).toEqual(['Blue', 'Scarlet', 'Red']);
});

test('groups contain only the matching sizes', async () => {
  // The id also serves as the position. Sizes 9 and 10 show that positions compare as numbers: L
  // comes before XL, whereas as text "10" would precede "9".
  const size = (id: string, parentid: string, name: string, delflag = '0'): SyncRow => ({
    id,
    sid: id,
    parentid,
    name,
    delflag,
    epid: '1',
    parenttypeid: id,
    num: '1',
    optime: '',
  });
  await write('sc_dict_size_group', [
    { id: '1', sid: '1', name: 'Adults', parenttypeid: '10', delflag: '0' },
    { id: '2', sid: '2', name: 'Children', parenttypeid: '9', delflag: '0' },
    { id: '3', sid: '3', name: 'Old', parenttypeid: '1', delflag: '1' },
  ]);
  await write('sc_dict_size', [
    size('10', '1', 'XL'),
    size('9', '1', 'L'),
    size('8', '3', 'XXL'),
    size('7', '2', 'S', '1'),
  ]);
  // Putting the array of names into the template joins them with commas, so a group reads "Adults:
  // L,XL" and one without sizes ends after the colon and space.
  const groups = async (filter: Parameters<ColorSizeGroupDao['getSizeGroupItems']>[0]) =>
    (await get(ColorSizeGroupDao).getSizeGroupItems(filter)).map(
      ({ name, sizes }) => `${name}: ${sizes.map((entry) => entry.name)}`,
    );

  // Children stays in the list with no sizes, because its only size is disabled. The disabled
  // group Old is left out.
  expect(await groups({})).toEqual(['Children: ', 'Adults: L,XL']);
  // isAll adds disabled groups and isSubAll adds disabled sizes, so Old and the size S both
  // appear.
  expect(await groups({ isAll: true, isSubAll: true })).toEqual(['Old: XXL', 'Children: S', 'Adults: L,XL']);
  // A search ignores case and drops groups without a matching size, so Children disappears here
  // instead of being listed empty. In Adults only XL remains, since L does not contain the text.
  expect(await groups({ searchText: 'xl', isAll: true })).toEqual(['Old: XXL', 'Adults: XL']);
});
