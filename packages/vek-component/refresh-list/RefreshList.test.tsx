import { i18n } from '@client/base/i18n/i18n';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { FlashList } from '@shopify/flash-list';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { needsLayoutCacheReset } from './footerRules';
import { RefreshList } from './RefreshList';

const [a, b, c] = [{}, {}, {}];

test.each([
  [undefined, [a], false],
  [[a], [a, b], false],
  [[a, b], [a], true],
  [[a, b], [a, c], true],
  [[a], undefined, true],
])('the layout cache is kept only while rows are appended (%#)', (previous, next, isReset) => {
  expect(needsLayoutCacheReset(previous, next)).toBe(isReset);
});

type ListProps = Omit<ComponentProps<typeof RefreshList<string>>, 'renderItem'>;

/** Renders a list of texts that follows the observables which `readProps` reads. */
const renderList = (readProps: () => ListProps) =>
  render(
    <LocalizationProvider>
      <Observer>
        {() => <RefreshList initFetch renderItem={({ item }) => <Text>{item}</Text>} {...readProps()} />}
      </Observer>
    </LocalizationProvider>,
  );

test('a failed page is requested again, although the store has already counted it', async () => {
  const store = observable({ rows: [] as string[], page: 0 });
  const asked: number[] = [];
  async function onLoadData(page: number) {
    asked.push(page);
    runInAction(() => Object.assign(store, { page }));
    await null;
    if (asked.length % 2 === 1) throw new Error('Offline');
    runInAction(() => store.rows.push(`row ${page}`));
  }
  renderList(() => ({
    data: store.rows,
    pagination: { page: store.page, hasMore: store.rows.length < 2, onLoadData },
    ListEmptyComponent: <Text>Empty</Text>,
  }));
  expect(screen.queryByText('Empty')).toBeNull();
  await screen.findByText('Offline');
  fireEvent.press(screen.getByText('Try again'));
  await screen.findByText('row 1');

  await act(async () => screen.UNSAFE_getByType(FlashList).props['onEndReached']());
  fireEvent.press(await screen.findByRole('button'));
  await screen.findByText('row 2');
  await screen.findByText(i18n.t('hasLoadAllData'));
  expect(asked).toEqual([1, 1, 2, 2]);
});

test('pages are requested until the list is full', async () => {
  const store = observable({ rows: [] as string[], page: 0 }, { rows: observable.ref });
  async function onLoadData(page: number) {
    await null;
    runInAction(() => Object.assign(store, { page, rows: [...store.rows, `row ${page}`] }));
    // The list draws the rows, and reports its end, before the load has ended.
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
  renderList(() => ({
    data: store.rows,
    pagination: { page: store.page, hasMore: store.page < 3, onLoadData },
  }));
  await screen.findByText('row 3');
});
