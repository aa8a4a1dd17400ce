/*
 * Runs the dictionary stores against a local test service, from the form or store down to the
 * device's database. One service and one session serve all tests, so records added by one test are
 * still there for the next; each test therefore uses names of its own. Most check what a fresh
 * load returns after a save, and some look at the requests sent or at the local copies instead.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { logisCompanyOps } from '@client/contract/logisCompanies';
import { sameValue } from '@/components/form-edit/formItem';
import { flattenTree } from '@/components/tree-check-list/treeItems';
import { BrandDao } from '@/core/database/dao/BrandDao';
import { BrandDiscountDao } from '@/core/database/dao/BrandDiscountDao';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { IncomeExpenseCategoryStore } from '../income-expense/categories/IncomeExpenseCategoryStore';
import { BrandDiscountEditStore } from './brand-discount/BrandDiscountEditStore';
import { CategoryStore } from './category/CategoryStore';
import { BrandEditStore } from './entries/BrandEditStore';
import { CustomerCateStore } from './entries/CustomerCateStore';
import type { DictionaryStore } from './entries/DictionaryStore';
import { EntryFormStore } from './entries/EntryFormStore';
import { logisListStore } from './entries/logisListStore';
import { PackageStatusStore } from './entries/PackageStatusStore';
import { UnitStore } from './entries/UnitStore';

let service: TestService;
// The session needs a running service to log in to, so the order matters.
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: '13800000015' });
});
afterAll(() => service.stop());

test.each<[string, StoreClass<DictionaryStore>]>([
  ['unit', UnitStore],
  ['brand', BrandEditStore],
  ['package status', PackageStatusStore],
  ['customer category', CustomerCateStore],
  ['logistics company', logisListStore],
])('a %s is added, renamed, disabled and enabled', async (_kind, Store) => {
  const store = container.resolve(Store);
  // Gives the first entry that matches the search text, or undefined when the list is empty.
  const found = async () => (await store.load(true))[0];
  // Adds or renames depending on what the search finds: without a match the form starts a new
  // entry, with one it edits that entry.
  async function save(name: string) {
    const form = new EntryFormStore(store, { entry: await found() });
    await form.loadGoodsForm();
    form.updateItemPropsForKey('name', sameValue(name));
    await form.save();
  }
  // Limits every later load to this test's entries, so the first row is the one under test.
  store.setSearchText('Zeta');

  // A name of blanks counts as empty, and the refused save leaves nothing behind for the next step
  // to find.
  await expect(save(' ')).rejects.toThrow(/enter .* name/);
  await save('Zeta 1');
  // Goes past the form without an id, so it is a second add under the same name and not an edit.
  await expect(store.saveEntry({ name: 'Zeta 1' })).rejects.toThrow('already exists');
  // The search now finds "Zeta 1", so this call renames it.
  await save('Zeta 2');
  await store.toggleEntry((await found())!);
  // The entry is disabled, and the list leaves disabled entries out by default.
  expect(await found()).toBeUndefined();

  // The entry has to be visible to be toggled back. Hiding disabled ones again before the last
  // load proves that it is enabled.
  store.setShowDisableItem(true);
  await store.toggleEntry((await found())!);
  store.setShowDisableItem(false);
  expect(await store.load(true)).toMatchObject([{ name: 'Zeta 2' }]);
});

test.each([
  ['logistics company', logisListStore, logisCompanyOps.load, logisCompanyOps.save],
  [
    'category',
    IncomeExpenseCategoryStore,
    incomeExpenseOps.loadCategory,
    incomeExpenseOps.saveCategory,
  ] as const,
])('a %s that loads without its id is changed, and no other is added', async (_kind, Store, load, save) => {
  // The id is read from the list before the detail response is changed, as the form can then get
  // it from nowhere else.
  const store = container.resolve<DictionaryStore>(Store);
  const [entry] = await store.load(true);
  service.change(load, { id: undefined }, 2);
  const form = new EntryFormStore(store, { id: entry!.id });
  await form.loadGoodsForm();
  form.updateItemPropsForKey('name', sameValue('Eta'));
  await form.save();
  // The request must carry the id the form was opened with; without it the save would count as an
  // add.
  expect(service.callsOf(save).at(-1)?.params['pk']).toBe(String(entry!.id));
});

test('the logistics companies may come as rows', async () => {
  // This list is wrapped in rows and names the company in nameshort, which the store has to turn
  // into a title.
  const rows = [{ id: '7', nameshort: 'Arrow Express' }];
  service.respond(logisCompanyOps.list, { code: 0, data: { rows } });
  const store = container.resolve(logisListStore);
  await store.load(true);
  expect(store.rows.map(({ title }) => title)).toEqual(['Arrow Express']);
});

test('a saved unit and a saved brand reach the copies that bills read', async () => {
  await container.resolve(UnitStore).saveEntry({ name: 'bale' });
  await container.resolve(BrandEditStore).saveEntry({ name: 'Wool' });
  // Both copies are read directly, without loading a list first, so the save itself must have
  // refreshed them.
  expect(container.resolve(UserStore).basicDictModel.sql_style_unit?.at(-1)?.name).toBe('bale');
  expect(await container.resolve(BrandDao).getBrandItems('Wool')).toHaveLength(1);
});

test('a brand that is switched off from an older list keeps its new name, and a rename leaves it off', async () => {
  const store = container.resolve(BrandEditStore);
  store.setSearchText('Nordic');
  await store.saveEntry({ name: 'Nordic' });
  // Keeps the entry as an outdated list would: named "Nordic" and enabled, whatever is saved
  // afterwards.
  const [older] = await store.load(true);
  await store.saveEntry({ ...older!, name: 'Nordic Sea' });
  // The old entry counts as enabled, so the toggle disables the brand. The next save starts from
  // the same old entry and must not enable it again.
  await store.toggleEntry(older!);
  await store.saveEntry({ ...older!, name: 'Nordic Sun' });
  store.setShowDisableItem(true);
  // The array has to match in length too, so the edits must have left a single brand.
  expect(await store.load(true)).toMatchObject([{ name: 'Nordic Sun', delflag: '1' }]);
});

describe('categories', () => {
  let store: CategoryStore;
  // Searches all levels by name and gives undefined if the category is absent or no tree is
  // loaded.
  const node = (name: string) => flattenTree(store.list ?? []).find(({ value }) => value === name);
  beforeEach(() => {
    store = container.resolve(CategoryStore);
    // Returning the promise makes Jest wait for the tree before the test starts.
    return store.getCategoryTree();
  });

  // Each row names the category being edited, where undefined means a new one, then the parent to
  // choose and part of the expected message.
  test.each([
    ['a fourth level', undefined, 'Overcoats', 'at most three levels'],
    ['a branch that would reach a fourth level', 'Coats', 'Jackets', 'at most three levels'],
    ['the category itself', 'Coats', 'Coats', 'into itself'],
    ['a category below it', 'Women', 'Dresses', 'into itself'],
  ])('the parent choice refuses %s', (_case, edited, parent, message) => {
    store.edit(edited ? node(edited) : undefined);
    const before = store.currentItem;
    expect(() => store.chooseParent(node(parent))).toThrow(message);
    // Compares identity, so a refused choice must leave the very same object in the form, not an
    // equal copy.
    expect(store.currentItem).toBe(before);
  });

  test('a category is added on the third level and hidden once disabled', async () => {
    store.edit();
    store.change({ value: 'Maxi' });
    // Dresses is on the second level, which puts the new category on the third, the deepest
    // allowed.
    store.chooseParent(node('Dresses'));
    await store.saveCategory();
    await store.getCategoryTree();
    expect(node('Dresses')?.items).toMatchObject([{ value: 'Maxi' }]);

    // Looked up again because the reload has built the tree anew, and the saved category is found
    // only there.
    store.edit(node('Maxi'));
    store.change({ isEnabled: false });
    await store.saveCategory();
    await store.getCategoryTree();
    expect(node('Maxi')).toBeUndefined();
    // Awaited, since the disabled category has to be in the tree before the next lookup.
    await store.setShowDisableItem(true);
    expect(node('Maxi')?.flag).toBe(1);
  });

  test('an imported category brings its parent, unless the company has that already', async () => {
    await store.loadStandardCategoryTree();
    // Passes the two chosen categories without their parents, which the import has to work out.
    await store.importCategories(
      flattenTree(store.importList).filter(({ value }) => ['Suits', 'Hats'].includes(value)),
    );
    await store.getCategoryTree();
    // Women was there already and is not doubled, while Accessories is new and comes along with
    // Hats. Belts was not chosen and stays out.
    expect(store.list?.map(({ value }) => value)).toEqual(['Women', 'Men', 'Children', 'Accessories']);
    expect([node('Suits')?.parentName, node('Hats')?.parentName, node('Belts')]).toEqual([
      'Women',
      'Accessories',
      undefined,
    ]);
  });
});

test('a brand discount counts an empty factor as 1, and is refused with a wrong factor or a second time', async () => {
  const store = container.resolve(BrandDiscountEditStore);
  // Stands in for typing in the form, where values are held in the shape that sameValue builds.
  const type = (key: string, text: string) => store.updateItemPropsForKey(key, sameValue(text));
  await store.loadGoodsForm();
  await expect(store.save()).rejects.toThrow(/brand/i);
  type('brandsid', '3');
  // Ends in the letter o, not a zero, so it is no number. The message names the faulty factor.
  type('discount2', '5o');
  await expect(store.save()).rejects.toThrow('Wholesale: ');
  // Both refusals must come before any request is sent.
  expect(service.callsOf(goodsBaseDataOps.saveBrandDiscount)).toEqual([]);

  type('discount2', '0.55');
  await store.save();
  // Only discount2 was filled in, so the other factors are stored as "1".
  expect(await container.resolve(BrandDiscountDao).getBrandDis('3')).toMatchObject({
    discount0: '1',
    discount2: '0.55',
    discount10: '1',
  });
  // The first save created a rule for this brand, so repeating it unchanged is refused.
  await expect(store.save()).rejects.toThrow('already has a discount rule');
});
