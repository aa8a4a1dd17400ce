import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { chooseOne } from './chooseOption';
import { rebaseRememberedRange } from './filterRemember';
import { type FilterOption, SearchType } from './filterRow';
import { SlideFilterStore } from './SlideFilterStore';

class GoodsFilter extends SlideFilterStore {
  /** The defaults passed to each build of the rows. */
  readonly builtWith: unknown[] = [];

  setUpFilterSearchData(defaults?: Record<string, string>): void {
    this.builtWith.push(defaults);
    const { start = '', end = '' } = defaults ?? {};
    const text = { type: SearchType.SearchTypeInput, value: '', paramValue: '' };
    this.setFilterRows([
      { key: 'prodate', type: SearchType.SearchTypeDate, title: 'Date', start, end },
      { ...text, key: 'name', title: 'Name' },
      { ...text, key: 'shop', title: 'Shop', rememberKey: 'lastShop' },
      { ...text, key: 'note', title: 'Note', rememberIgnored: true },
    ]);
  }
}

const newFilter = () =>
  new GoodsFilter(container.resolve(BizParamsStore), container.resolve(UserStore), undefined);
const type = (filter: GoodsFilter, key: string, text: string) =>
  filter.updateFilterRow(key, { value: text, paramValue: text });

beforeEach(clearGlobalData);

test('confirmed edits are kept on reopening, and unconfirmed ones are discarded', () => {
  const filter = newFilter();
  type(filter, 'name', 'coat');
  expect(filter.getFilterParam()).toEqual({ name: 'coat' });
  filter.onFilterConfirm(filter.filterSections);
  type(filter, 'name', 'shirt');
  filter.onLoadFilterDataFromCache(false);
  expect(filter.getFilterParam()).toEqual({ name: 'shirt' });
  filter.onLoadFilterDataFromCache();
  expect(filter.getFilterParam()).toEqual({ name: 'coat' });
});

test('default values are shown, kept, and restored by a reset', () => {
  const filter = newFilter();
  const march = { start: '2024-03-01', end: '2024-03-07' };
  filter.defaultFilterUpdate({ prodate: march });
  expect(filter.builtWith).toEqual([undefined, march]);

  const expected = { prodate1: march.start, prodate2: march.end };
  filter.updateFilterRow('prodate', { start: '', end: '' });
  filter.onLoadFilterDataFromCache();
  expect(filter.getFilterParam()).toEqual(expected);
  filter.updateFilterRow('prodate', { start: '', end: '' });
  filter.onRestFilterDataToInit();
  expect(filter.getFilterParam()).toEqual(expected);

  filter.defaultFilterUpdate({ unknown: { paramValue: '1' } });
  expect(filter.builtWith).toHaveLength(3);
});

test('a reset restores the initial rows but keeps the remember switches', async () => {
  const filter = newFilter();
  filter.setPageKey('Goods');
  await filter.saveRememberEnabled('name', true);
  type(filter, 'name', 'coat');
  filter.onFilterConfirm(filter.filterSections);
  filter.onRestFilterDataToInit();
  expect(filter.filterRowsMap.get('name')).toMatchObject({ value: '', rememberEnabled: true });
});

test('a row can be set to a range or a value from outside, optionally keeping its label', () => {
  const filter = newFilter();
  filter.changeFilterParam('prodate', { startDate: '2024-03-01', endDate: '2024-03-07' });
  filter.changeFilterParam('name', 'c', 'Coat');
  filter.changeFilterParam('name', 's');
  expect(filter.getFilterParam()).toEqual({ prodate1: '2024-03-01', prodate2: '2024-03-07', name: 's' });
  expect(filter.filterRowsMap.get('name')?.value).toBe('Coat');
});

describe('remembering', () => {
  /** Chooses a value in each row whose switch is on, and returns the initial state of the next visit. */
  async function visitTwice(pageKey: string | undefined, switchedOn: readonly string[]) {
    const first = newFilter();
    first.setPageKey(pageKey);
    for (const key of switchedOn) {
      await first.saveRememberEnabled(key, true);
      type(first, key, 'x');
    }
    for (const row of first.filterSections) await first.saveRememberValueByKey(row.key, row);
    const second = newFilter();
    if (pageKey) await second.restoreRemembered(pageKey, true);
    return second;
  }

  test('restores chosen values, only on their own page', async () => {
    const next = await visitTwice('Stock', ['name', 'note']);
    expect(next.getFilterParam()).toEqual({ name: 'x' });
    const other = newFilter();
    await other.restoreRemembered('Sales', true);
    expect(other.getFilterParam()).toEqual({});
    expect((await visitTwice(undefined, ['name'])).getFilterParam()).toEqual({});
  });

  test('forgets the value when switched off', async () => {
    const next = await visitTwice('Stock', ['name']);
    await next.saveRememberEnabled('name', false);
    await next.saveRememberEnabled('name', true);
    const last = newFilter();
    await last.restoreRemembered('Stock', true);
    expect(last.filterRowsMap.get('name')).toMatchObject({ value: '', rememberEnabled: true });
  });

  test('a custom storage key is shared between pages, and switching it on keeps the value', async () => {
    await visitTwice('Stock', ['shop']);
    const other = newFilter();
    other.setPageKey('Sales');
    await other.saveRememberEnabled('shop', true);
    await other.loadAndApplyRememberValue('shop');
    expect(other.getFilterParam()).toEqual({ shop: 'x' });
  });

  test('restores the selection among the current options', async () => {
    const options = (...titles: string[]) =>
      titles.map((title, index) => ({ title, paramValue: index, isSelected: index === 0 }));
    const filter = newFilter();
    const show = (data: FilterOption[]) =>
      filter.resetFilter([{ key: 'season', type: SearchType.SearchTypeSingleSelect, title: 'Season', data }]);
    filter.setPageKey('Seasons');
    show(options('Spring', 'Summer'));
    await filter.saveRememberEnabled('season', true);
    await filter.saveRememberValueByKey('season', { data: chooseOne(options('Spring', 'Summer'), 1) });
    show(options('Frühling', 'Sommer', 'Herbst'));
    await filter.loadAndApplyRememberValue('season');
    const { data } = filter.filterRowsMap.get('season')!;
    expect(data?.map(({ title, isSelected }) => [title, isSelected])).toEqual([
      ['Frühling', false],
      ['Sommer', true],
      ['Herbst', false],
    ]);
  });

  test('recomputes a relative date range from today', async () => {
    const filter = newFilter();
    filter.setPageKey('Days');
    await filter.saveRememberEnabled('prodate', true);
    const { transferDaySinceToday: daysAgo } = dateUtil;
    jest.spyOn(dateUtil, 'currentDate').mockReturnValueOnce(daysAgo(5));
    await filter.saveRememberValueByKey('prodate', { start: daysAgo(11), end: daysAgo(5) });
    await filter.loadAndApplyRememberValue('prodate');
    expect(filter.getFilterParam()).toEqual({ prodate1: daysAgo(6), prodate2: daysAgo(0) });
  });

  test.each([
    ['the last 7 days', ['2024-03-04', '2024-03-10'], '2024-03-15', ['2024-03-09', '2024-03-15']],
    ['yesterday', ['2024-03-09', '2024-03-09'], '2024-03-15', ['2024-03-14', '2024-03-14']],
    ['days of the user’s own', ['2024-03-01', '2024-03-05'], '2024-03-15', ['2024-03-01', '2024-03-05']],
    [
      'the last 7 days on the same day',
      ['2024-03-04', '2024-03-10'],
      '2024-03-10',
      ['2024-03-04', '2024-03-10'],
    ],
    ['an open range', ['', '2024-03-10'], '2024-03-15', ['', '2024-03-10']],
    ['a day that never was', ['2024-02-30', '2024-03-10'], '2024-03-15', ['2024-02-30', '2024-03-10']],
  ])('%s, chosen on 10 March', (_, [start, end], today, [from, to]) => {
    expect(rebaseRememberedRange({ start, end, rememberedAt: '2024-03-10' }, today)).toEqual({
      start: from,
      end: to,
    });
  });
});
