import { TabPeriods } from './TabPeriods';

const day = (date: string) => ({ start: `2026-05-${date}`, end: `2026-05-${date}` });

test('a tab opens with the period that was chosen last, also if that was in an earlier tab', () => {
  const periods = new TabPeriods();
  const shown = { shop: day('01'), goods: day('01') };
  periods.follow('shop', () => shown.shop);
  shown.shop = day('02');
  periods.leave('shop');
  periods.follow('goods', () => shown.goods);
  shown.goods = day('03');
  periods.leave('goods');
  // Nothing was chosen there meanwhile.
  periods.leave('shop');
  expect(periods.chosen).toEqual(day('03'));
  shown.shop = day('01');
  periods.leave('shop');
  expect(periods.chosen).toEqual(day('01'));
});
