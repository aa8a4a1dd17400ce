import { observable, runInAction } from 'mobx';
import { ReportTabsStore } from './ReportTabsStore';

const Screen = () => null;

test.each([
  ['the first tab opens', '', 'provider'],
  ['the chosen tab stays open', 'shop', 'shop'],
])('when a right arrives after the page has opened, %s', (_, chosen, open) => {
  const rights = observable({ providers: false });
  const store = new ReportTabsStore({
    title: 'goods',
    tabs: [
      { key: 'provider', title: 'provider', Screen, isOffered: () => rights.providers },
      { key: 'shop', title: 'shop', Screen },
    ],
  });
  expect([store.tabs.length, store.tabMode]).toEqual([1, 'shop']);
  if (chosen) store.setTabMode(chosen);
  runInAction(() => {
    rights.providers = true;
  });
  expect([store.tabs.length, store.tabMode]).toEqual([2, open]);
});
