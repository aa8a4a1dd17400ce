import { observable, runInAction } from 'mobx';
import { ReportTabsStore } from './ReportTabsStore';

const Screen = () => null;

test('a tab appears when its right arrives after the page has opened', () => {
  const rights = observable({ providers: false });
  const store = new ReportTabsStore({
    title: 'goods',
    tabs: [
      { key: 'provider', title: 'provider', Screen, isOffered: () => rights.providers },
      { key: 'shop', title: 'shop', Screen },
    ],
  });
  expect([store.tabs.length, store.activeIndex]).toEqual([1, 0]);
  runInAction(() => {
    rights.providers = true;
  });
  expect([store.tabs.length, store.tabMode, store.activeIndex]).toEqual([2, 'shop', 1]);
});
