/*
 * Runs a `RefreshListStore` subclass against a test session that answers in place of the server,
 * and checks which pages it requests and which rows it keeps. `requested()` empties the call log,
 * so an expectation covers just the requests since the previous one. Setters such as
 * `setFilterValue` return no promise for the reload they start, so the tests wait with `idle`
 * before they read the rows.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { send } from '@client/base/request/send';
import { codeListOps } from '@client/contract/codeLists';
import type { PartnerName } from '@client/contract/pickingBills';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import type { FilterConfig } from '../filter/filterConfig';
import { GlobalData } from '../provider/GlobalData';
import { withKitSession } from '../testing/kitTestSession';
import { RefreshList } from './RefreshList';
import { RefreshListStore } from './RefreshListStore';

const { names } = codeListOps;

class CustomerListStore extends RefreshListStore<PartnerName> {
  override readonly pageSize = 10;

  override get filterConfigs(): FilterConfig[] {
    const options = [{ id: 'first' }, { id: 'other' }].map(({ id }) => ({ id, name: id }));
    return [
      { name: 'tab', label: '', type: 'select', options, initialValue: options[0] },
      { name: 'unset', label: '', type: 'input' },
    ];
  }

  protected requestPage(pageNo: number) {
    const jsonParam = { codeName: 'dwxxCustomCode' as const, text: this.searchKey, ...this.filterParams };
    // `requested()` reads the filter and search from the nested `jsonParam`, so it must be sent
    // besides the flat fields.
    return send(names, { ...jsonParam, pageNo, pageSize: 10, jsonParam });
  }
}

const session = withKitSession();
const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
// The last test compares the whole list of alerts, so none may remain from an earlier test. The
// mock itself stays in place.
afterEach(() => alert.mockClear());

/** The pages requested since the last call, with their filter and search. */
function requested() {
  const calls = session.service.callsOf(names).splice(0);
  session.service.calls.length = 0;
  return calls.map(({ params }) => {
    const { tab, text } = params.jsonParam as unknown as Record<string, string>;
    // An empty search drops out: page 1 without a search gives "1 first", not "1 first " with a
    // trailing space.
    return [params.pageNo, tab, text].filter(Boolean).join(' ');
  });
}

async function openOnPage(last: number, searchKey = '') {
  const store = new CustomerListStore();
  // Setting the field directly starts no typing pause, unlike `setSearchKey`, so the first load
  // already carries the search.
  store.searchKey = searchKey;
  for (let page = 1; page <= last; page += 1) await store.load(page);
  return store;
}

/**
 * `loading` is also true while a typed search waits for its pause, so this outlasts both the pause
 * and the request.
 */
const idle = (store: CustomerListStore) => waitFor(() => expect(store.pagination.loading).toBe(false));

test('a filter changed on page 3 replaces the rows, and page 2 of the new filter follows', async () => {
  const store = await openOnPage(3);
  expect(requested()).toEqual(['1 first', '2 first', '3 first']);
  expect([store.list.length, store.pagination.hasMore]).toEqual([30, true]);

  store.setFilterValue({ tab: { id: 'other' } });
  // Requested while the reload runs.
  await store.load(4);
  await idle(store);
  // Page 1 has replaced all 30 rows, and the call for page 4 has added nothing.
  expect([store.list.length, store.pagination.page]).toEqual([10, 1]);
  await store.load(store.pagination.page + 1);
  expect(store.list).toHaveLength(20);
  expect(requested()).toEqual(['1 other', '2 other']);
});

test('a search starts after the last key press, and drops the response to an earlier request', async () => {
  const store = await openOnPage(1);
  const sought = store.list[3]!;
  // Holds back the response, so that page 2 is still under way when the search changes.
  const release = session.service.hold(names);
  const late = store.load(2);
  for (const text of ['x', 'xy', sought.name]) store.setSearchKey(text);
  release();
  await late;
  // Page 2 would have made 20 rows, but `setSearchKey` has cancelled it.
  expect(store.list).toHaveLength(10);
  await idle(store);
  expect(store.list).toContainEqual(sought);
  // Page 2 had been sent before the typing, so it is logged. "x" and "xy" never are, because each
  // key press restarts the pause.
  expect(requested()).toEqual(['1 first', '2 first', `1 first ${sought.name}`]);
});

test("the user's next visit starts with the chosen filters, except for an option that is no longer offered", async () => {
  class KeptStore extends CustomerListStore {
    protected override get savedFilterKey() {
      return 'customers';
    }
  }
  class ShorterStore extends KeptStore {
    override get filterConfigs() {
      // Leaves only "first", so the stored "other" is not among the options.
      return super.filterConfigs.map((config) => ({ ...config, options: config.options?.slice(0, 1) }));
    }
  }
  const first = new KeptStore();
  await first.load(1);
  first.setFilterValue({ tab: { id: 'other' } });
  await idle(first);
  // Discards the requests of the first visit.
  requested();

  await new KeptStore().load(1);
  await new ShorterStore().load(1);
  expect(requested()).toEqual(['1 other', '1 first']);

  const { provider } = GlobalData;
  // The stored filters belong to a user: under another id the same key must yield the initial
  // "first".
  GlobalData.provider = { ...provider, userInfo: { id: 'colleague' } };
  await new KeptStore().load(1);
  // Put back before the expectation, so that a mismatch does not leave the other user to later
  // tests.
  GlobalData.provider = provider;
  expect(requested()).toEqual(['1 first']);
});

test('after a failed reload only rows of the same filter stay, and the list offers a retry', async () => {
  const name = 'Lucy Price (York)';
  const store = await openOnPage(1, name);
  render(
    <LocalizationProvider>
      <Observer>
        {() => (
          <RefreshList
            data={store.list}
            pagination={store.pagination}
            renderItem={({ item }) => <Text>{item.name}</Text>}
          />
        )}
      </Observer>
    </LocalizationProvider>,
  );
  // Two failures: one for `reload()` and one for the reload after the filter change. The retry, as
  // the third request, succeeds.
  session.service.fail(names, { code: -1, msg: 'Closed' }, 2);
  await store.reload();
  screen.getByText(name);

  // Unlike `reload()`, this raises the store's version, so the kept row goes and the list shows
  // the error with its retry.
  store.setFilterValue({ tab: { id: 'other' } });
  fireEvent.press(await screen.findByText('Try again'));
  await screen.findByText(name);
  // One alert for each failed `reload()`. The retry calls `load`, which leaves reporting to the
  // list.
  expect(alert.mock.calls).toEqual([['Closed'], ['Closed']]);
});
