/*
 * Runs `SelectPageStore` with the real presets against the request service of a kit test session.
 * `open` makes a store, applies a config and loads page 1; the tests then set a query, load again
 * and read the rows, the choice or the recorded calls. A new server-side query empties the list,
 * so page 1 has to be loaded again before its rows can be read.
 */
import { send } from '@client/base/request/send';
import { codeListOps } from '@client/contract/codeLists';
import { customerOps } from '@client/contract/customers';
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import { shopOps } from '@client/contract/shops';
import { staffOps } from '@client/contract/staff';
import { withKitSession } from '../testing/kitTestSession';
import type { SelectConfig } from './SelectConfig';
import { SelectPageStore } from './SelectPageStore';
import * as presets from './selectConfigs';

const session = withKitSession();

async function open(config: SelectConfig) {
  const store = new SelectPageStore();
  store.setConfig(config);
  await store.load(1);
  return store;
}

test('every preset lists entries with an id and a name, and searches on the server', async () => {
  // The location preset comes with an empty `jsonParam`. This value replaces it in a copy, so the
  // preset shared with the other tests stays as it is.
  const jsonParam = { invId: '3' };
  for (const [preset, config] of Object.entries(presets)) {
    const isLocation = config === presets.LOCATION_SELECT_CONFIG;
    const store = await open(
      isLocation
        ? { ...config, api: { ...config.api!, params: { ...config.api?.params, jsonParam } } }
        : config,
    );
    const all = store.rows;
    // The preset's name stands on both sides so that a failure shows which preset it was. More
    // than one row is required, because the search below has to make the list shorter.
    expect([preset, all.length > 1 && all.every(({ id, name }) => id && name)]).toEqual([preset, true]);

    const last = all.at(-1)!;
    // The first word of the last entry's name is searched for, which for styles is the code. With
    // a search key set, `rows` does no filtering of its own, so a shorter list proves that the
    // server used the text.
    store.setQuery(last.name.split(' ')[0]!);
    await store.load(1);
    expect([preset, store.rows.some(({ id }) => id === last.id), store.rows.length < all.length]).toEqual([
      preset,
      true,
      true,
    ]);
  }
});

test.each([
  ['a shop', presets.SHOP_SELECT_CONFIG, codeListOps.names, { codeName: 'invcode', text: 'Ann' }],
  [
    'a customer',
    presets.CUSTOMER_SELECT_CONFIG,
    codeListOps.names,
    { codeName: 'dwxxCustomCode', text: 'Ann' },
  ],
  [
    'staff',
    presets.STAFF_SELECT_CONFIG,
    staffOps.list,
    { name: 'Ann', delflag: '0', jsonparam: { name: 'Ann', delflag: 0 } },
  ],
])('a search for %s sends its text where the service expects it', async (_, preset, operation, sent) => {
  const store = await open(preset);
  store.setQuery('Ann');
  await store.load(1);
  // `toMatchObject` lets the call carry further fields, such as the page. For staff the text must
  // arrive twice, at the top level and inside `jsonparam`, because that preset has a `filterKey`.
  expect(session.service.callsOf(operation).at(-1)?.params).toMatchObject(sent);
});

test.each([
  ['a shop is found by its code', presets.SHOP_SELECT_CONFIG, () => send(shopOps.list, {}), 'code'],
  [
    'a customer is found by phone number',
    presets.CUSTOMER_SELECT_CONFIG,
    () => send(customerOps.list, {}),
    'phone',
  ],
])('%s', async (_, preset, list, field) => {
  const rows = (await list()).dataList as unknown as Record<string, string>[];
  // Takes the first row that has a value in this field, as an empty text would search for nothing.
  const sought = rows.find((row) => row[field])!;
  const store = await open(preset);
  store.setQuery(sought[field]!);
  await store.load(1);
  expect(store.rows.map(({ id }) => id)).toEqual([sought['id']]);
});

test.each([
  ['a brand', presets.BRAND_SELECT_CONFIG, goodsBaseDataOps.dictList],
  ['a customer category', presets.CUSTOMER_TYPE_SELECT_CONFIG, customerOps.categories],
])('%s is identified by its sid, or by its id if it has none', async (_, preset, operation) => {
  // Just the first record has a `sid`, so its id '1' becomes '11' while '2' and '3' stay.
  const dataList = [
    { id: '1', sid: '11', name: 'A' },
    { id: '2', name: 'B' },
    { id: '3', name: 'C' },
  ];
  session.service.change(operation, { dataList });
  expect((await open(preset)).rows.map(({ id }) => id)).toEqual(['11', '2', '3']);
});

test('pages are appended, and a response for an earlier search is ignored', async () => {
  const store = await open(presets.CUSTOMER_SELECT_CONFIG);
  await store.load(2);
  // The 40 rows are those of both pages together: page 2 did not replace page 1.
  expect([store.rows.length, store.page, store.hasMore]).toEqual([40, 2, true]);

  // Page 3 is deliberately not awaited, so the query changes while the request is under way. No
  // load follows for 'nobody', so a row in the list could come only from the late response.
  const late = store.load(3);
  store.setQuery('nobody');
  await late;
  expect(store.rows).toEqual([]);
});

test('a frontend search loads the whole list once and keeps choices that it hides', async () => {
  const searchConfig = { searchType: 'frontend' } as const;
  const store = await open({
    ...presets.SHOP_SELECT_CONFIG,
    searchConfig,
    isMultiSelect: true,
    value: [{ id: 1, name: 'Market Street' }],
  });
  expect(store.rows.map((row) => store.isChosen(row))).toEqual([true, false, false]);
  // 'DOCK' finds 'Dock Warehouse', so case is ignored. The toggle adds it to 'Market Street',
  // which the search hides at that moment but which stays chosen.
  store.setQuery('DOCK');
  store.toggle(store.rows[0]!);
  expect(store.chosen.map(({ name }) => name)).toEqual(['Market Street', 'Dock Warehouse']);
  // A single call is expected although the query changed, and its page size of 0 asks for all
  // rows.
  expect(session.service.callsOf(codeListOps.names).map(({ params }) => params.pageSize)).toEqual(['0']);
});
