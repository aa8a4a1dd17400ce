/*
 * Runs the layout stores and the custom property stores against a local test service, checking
 * what the stores show, what they write to the user store and what the service returns on a new
 * read. One service and one session are started for the whole run, so records saved by one test
 * are still there for the next, and the order of the tests matters. Failures and lost answers are
 * set up on the service just before the call that should meet them.
 */
import { container } from '@client/base/container/storeContainer';
import { goodsPropOps } from '@client/contract/goodsProps';
import { userDataOps } from '@client/contract/userData';
import { runInAction } from 'mobx';
import { UserApi } from '@/core/api/UserApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { CustomPropEditStore } from './custom/CustomPropEditStore';
import { CustomPropListStore } from './custom/CustomPropListStore';
import { GoodsPropsCustomStore } from './layouts/GoodsPropsCustomStore';
import { ProViderPropsCustomStore } from './layouts/partnerLayoutStores';

/**
 * How many answers in a row the service loses before a save is expected to give up with an error.
 */
const ATTEMPTS = 3;
const BUSY = { code: -1, msg: 'Busy' };

/**
 * Shared by all tests below; the user store is resolved only once the session has been loaded.
 */
let service: TestService;
let userStore: UserStore;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
  userStore = container.resolve(UserStore);
});
afterAll(() => service.stop());

/** Opens the goods layout, from the given record instead of the stored one if there is one. */
async function openLayout(record?: { tds: string; allTds?: string }) {
  if (record) {
    // Empties the layout texts first, so that whatever the store shows afterwards comes from the
    // given record and not from an earlier test.
    runInAction(() =>
      Object.assign(userStore, { goodsPropsTds: '', goodsPropsRequires: '', allPropsTds: '' }),
    );
    // JSON.stringify leaves out an undefined allTds, so a record in the old format gets the
    // options "{}".
    const options = JSON.stringify({ allTds: record.allTds });
    service.change(userDataOps.selfViews, { listSelfView: [{ viewType: '1', tds: record.tds, options }] });
  }
  const store = container.resolve(GoodsPropsCustomStore);
  await store.getSelfView();
  return store;
}

/**
 * Includes the section headers, whose keys are their numbers.
 */
const keysOf = (store: GoodsPropsCustomStore) => store.propItems.flat().map(({ key }) => key);
const shownOf = (store: GoodsPropsCustomStore) =>
  store.propItems.flat().flatMap(({ key, isSelected }) => (isSelected ? key : []));

describe('the goods layout', () => {
  // The cases follow the branches of flagsOf. With "code" in tds, a key listed in allTds follows
  // the record and one that is not listed follows the defaults: in the last case "rem" is listed
  // but not chosen, so it is hidden, while "class" is not listed and still shows. Without "code",
  // allTds does not decide the flags.
  test.each([
    ['the old format', { tds: 'barcode,brand' }, ['barcode', 'brand', 'name'], ['class', 'rem']],
    ['the defaults', { tds: '1', allTds: 'group,rem,code' }, ['rem', 'class'], ['fabric']],
    ['a record without a fixed field', { tds: 'code', allTds: 'group,code,name,rem' }, ['name'], ['rem']],
    ['the new format', { tds: 'code,fabric', allTds: 'group,code,fabric,rem' }, ['fabric', 'class'], ['rem']],
  ])('reads %s', async (_, record, shown, hidden) => {
    const keys = shownOf(await openLayout(record));
    // Filtering the expected keys by the shown ones gives exactly the first list only if each of
    // its keys is shown and none of the hidden ones is.
    expect([...shown, ...hidden].filter((key) => keys.includes(key))).toEqual(shown);
  });

  test('puts missing prices among those of their class', async () => {
    // Set before the layout is opened, because the rows are built from the form's items at that
    // moment.
    container.resolve(BizParamsStore).syncSystemParamMap('sales_show_ext_price', { name: '', val: '1' });
    const store = await openLayout({ tds: 'code', allTds: 'group,code,stdprice10,stdprice1,stdprice4' });
    const prices = keysOf(store).filter((key) => key.startsWith('stdprice'));
    // The stored order 10, 1, 4 is kept. The missing 2 and 3 go between 1 and 4, and 5 goes after
    // 4, so 10 stays in front.
    expect(prices).toEqual([10, 1, 2, 3, 4, 5].map((sid) => `stdprice${sid}`));
  });

  test('saves dragged headers and flags for this user only, and resets them', async () => {
    const store = await openLayout();
    const rows = store.propItems.flat();
    // Moves the second header to the end. The fields it headed join the first section, the headers
    // are numbered again, and the last section has no fields, which is why the saved order ends in
    // "group".
    store.chgItemsSortStatus([...rows.filter(({ key }) => key !== '2'), store.propItems[1]![0]!]);
    store.chgItemRequireStatus('brand', true);
    store.chgItemRequireStatus('rem', true);
    store.chgItemSelectStatus('rem', false);
    await store.saveSelfView();
    expect(userStore.allPropsTds).toMatch(/^group,fileid,code,.*,group$/);
    // "rem" was marked as required too, but it is no longer selected, and only selected rows are
    // saved as required.
    expect(userStore.goodsPropsRequires).toBe('code,name,brand,shopid');
    // Opening without a record reads back what the service stored, so this compares the saved
    // order, headers included, with the one on screen.
    expect(keysOf(await openLayout())).toEqual(keysOf(store));

    const jsonparam = { menuCode: store.menuCode };
    // Reads the same menu code as another user, whose layout must still end in "rem" after this
    // user has hidden it.
    const ofOther = await testRequester(service, '13800000013')(userDataOps.selfViews, { jsonparam });
    const own = await container.resolve(UserApi).fetchSelfView({ jsonparam });
    expect([ofOther, own].map(({ listSelfView }) => listSelfView[0]?.tds?.endsWith(',rem'))).toEqual([
      true,
      false,
    ]);

    await store.resetSelfView();
    expect(store.propItems).toHaveLength(9);
    expect(shownOf(store)).toContain('rem');
    expect(userStore.goodsPropsRequires).toBe('code,name,shopid');
  });

  test('saves nothing after a failed read, and changes no form after a failed save', async () => {
    const store = container.resolve(GoodsPropsCustomStore);
    service.fail(userDataOps.selfViews, BUSY);
    await expect(store.getSelfView()).rejects.toThrow('Busy');
    // After a failed read the store refuses to save, so an incomplete layout cannot replace the
    // stored one.
    await expect(store.saveSelfView()).rejects.toThrow('Loading failed');

    await store.getSelfView();
    const before = userStore.goodsPropsTds;
    store.chgItemSelectStatus('brand', false);
    service.fail(userDataOps.saveSelfView, BUSY);
    await expect(store.saveSelfView()).rejects.toThrow('Busy');
    // saveLayout changes the user store only after the request has succeeded, so the old text must
    // still be there.
    expect(userStore.goodsPropsTds).toBe(before);
  });
});

test('the provider layout saves its keys in page order, and "1" for none', async () => {
  const store = container.resolve(ProViderPropsCustomStore);
  await store.getCustPropSelfView();
  // Ticked last and also saved last, but because of its row: the saved text follows the rows, not
  // the order of the ticks.
  store.chgItemSelectStatus('dwxxextendPstcode', true);
  await store.saveCustPropSelfView();
  expect(userStore.providePropsTds).toBe(
    'openingPayable,dwxxextendCity,dwxxextendCompanyName,dwxxextendPstcode',
  );
  for (const { key } of store.propItems.flat()) store.chgItemSelectStatus(key, false);
  await store.saveCustPropSelfView();
  expect(userStore.providePropsTds).toBe('1');
});

describe('a custom property', () => {
  test('is added without blank options, hidden at first, loses removed options and can be stopped', async () => {
    const store = container.resolve(CustomPropEditStore);
    // Loads the properties again on each call, so the checks see the state of the service and not
    // an older copy.
    const collar = async () => {
      await userStore.loadCustomerProps();
      return userStore.goodsCustomProps.find(({ name }) => name === 'Collar');
    };
    await store.open('1');
    store.updateItemValueForKey('name', 'Collar');
    store.updateItemValueForKey('parenttypeid', '3');
    for (const [index, name] of ['Round', ' ', 'Polo'].entries()) {
      store.addChild();
      store.updateChild(index, name);
    }
    await store.save();
    expect(store.item.name).toBe('');
    const added = (await collar())!;
    // toMatchObject also compares the length of arrays, so a saved blank option would fail here.
    expect(added.children).toMatchObject([{ name: 'Round' }, { name: 'Polo' }]);
    const layout = await openLayout();
    const key = `customizeProps.${added.code}`;
    // The new field gets a row although the stored layout does not list it, and it stays
    // unselected because it is not among the default fields.
    expect([keysOf(layout).includes(key), shownOf(layout).includes(key)]).toEqual([true, false]);

    await store.open('1', String(added.id));
    store.removeChild(0);
    await store.save();

    const list = container.resolve(CustomPropListStore);
    const row = (await list.load(true)).find(({ name }) => name === 'Collar')!;
    await list.toggleEntry(row);
    expect(await collar()).toBeUndefined();
    // The row was read before the first toggle, so its flag is set by hand to stand for a stopped
    // property. The request must carry the remaining option along, or starting the property again
    // would lose it.
    await list.toggleEntry({ ...row, delflag: 1 });
    expect(service.callsOf(goodsPropOps.saveCustomProp).at(-1)?.params['jsonparam']).toMatchObject({
      children: [{ name: 'Polo' }],
    });
    expect((await collar())?.children).toMatchObject([{ name: 'Polo' }]);
  });

  test('gets a new option once, also if the first save got no response', async () => {
    const store = container.resolve(CustomPropEditStore);
    await store.open('1', '2');
    const names = store.children.map(({ name }) => name);
    for (const name of ['Linen', 'Hemp']) {
      store.addChild();
      store.updateChild(store.children.length - 1, name);
    }
    // The answers are lost, not the requests, so the service may already have stored both options
    // when the save fails.
    service.loseAnswer(goodsPropOps.saveCustomProp, ATTEMPTS);
    await expect(store.save()).rejects.toThrow("can't be reached");
    // Removes "Hemp" before the second save. The result must hold "Linen" once and no "Hemp",
    // whatever the first attempt left behind.
    store.removeChild(store.children.length - 1);
    await store.save();
    await store.open('1', '2');
    expect(store.children.map(({ name }) => name)).toEqual([...names, 'Linen']);
  });

  test('is not saved after a failed load', async () => {
    const store = container.resolve(CustomPropEditStore);
    service.fail(goodsPropOps.loadCustomProp, BUSY);
    await expect(store.open('1', '2')).rejects.toThrow('Busy');
    await expect(store.save()).rejects.toThrow('Loading failed');
  });
});
