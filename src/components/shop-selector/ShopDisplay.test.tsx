/*
 * Drives `ShopDisplay` through its real sheet: renders the chip, presses it, then reads the
 * offered shops and the chip's label. The table covers what is shown for a given choice, and the
 * last two tests cover what is reported, and when.
 */
import { offered, press, pressText, renderWithSheets } from '@client/vek-component/drop-sheet/testSheet';
import { screen, within } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { ShopDisplay } from './ShopDisplay';

/**
 * Mixes number and string ids on purpose, as a choice has to match its shop whichever type either
 * of them has.
 */
const shopData = [
  { id: 1, name: 'North' },
  { id: '2', name: 'South' },
  { id: 3, name: 'Faulty goods', typeid: '11' },
];

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const chip = () => screen.getByTestId('shop');
/**
 * The pattern matches any text that is not empty, so the label can be read without knowing it
 * beforehand.
 */
const label = () => within(chip()).getByText(/./).props['children'];

async function open(props: Partial<ComponentProps<typeof ShopDisplay>>) {
  renderWithSheets(<ShopDisplay shopData={shopData} testID="shop" {...props} />);
  await press(chip());
}

// Each row gives the props, the chip's label and the offered shops, where "*" marks a chosen one.
// For `curShop: 9` no shop is marked, so the label falls back to "Shop".
test.each<[string, Partial<ComponentProps<typeof ShopDisplay>>, string, string[]]>([
  ['all shops', { curShop: '0' }, 'All shops', ['All shops*', 'North', 'South', 'Faulty goods']],
  ['an empty choice', { curShop: '' }, 'All shops', ['All shops*', 'North', 'South', 'Faulty goods']],
  [
    'one shop, whose id is a number',
    { curShop: 2 },
    'South',
    ['All shops', 'North', 'South*', 'Faulty goods'],
  ],
  ['a shop that is not offered', { curShop: 9 }, 'Shop', ['All shops', 'North', 'South', 'Faulty goods']],
  ['no faulty goods', { curShop: 1, hideDefectiveLoc: true }, 'North', ['All shops', 'North*', 'South']],
  ['single shops only', { curShop: '1', showAllShop: false }, 'North', ['North*', 'South', 'Faulty goods']],
  [
    'a list that names all shops itself',
    { shopData: [{ id: 0, name: 'All' }, ...shopData.slice(0, 1)] },
    'All shops',
    ['All shops*', 'North'],
  ],
])('shows %s', async (_, props, name, shops) => {
  await open(props);
  expect([label(), offered()]).toEqual([name, shops]);
});

test('reports the shop after the sheet has closed', async () => {
  // The check sits inside the callback because it must hold at the moment of the call: by then the
  // sheet's shops are gone from the screen.
  const onConfirm = jest.fn(() => expect(screen.queryByText('North')).toBeNull());
  await open({ curShop: 1, onConfirm });
  await pressText('All shops');
  expect(onConfirm.mock.calls).toEqual([[{ name: 'All shops', value: 0 }]]);
  // `curShop` is still 1 here, so the new label comes from the component's own state.
  expect(label()).toBe('All shops');
});

test('several shops are reported together, and "all shops" excludes single ones', async () => {
  const onConfirmMultiple = jest.fn();
  await open({ curShop: '0', multiple: true, showSelectAll: true, onConfirmMultiple });
  await pressText('North');
  expect(offered()).toEqual(['All shops', 'North*', 'South', 'Faulty goods']);
  // Marks the three single shops and not "All shops". The press on "South" then takes one away,
  // which leaves North and Faulty goods.
  await pressText('Select all');
  await pressText('South');
  expect(onConfirmMultiple).not.toHaveBeenCalled();
  await pressText('Confirm');
  expect(onConfirmMultiple.mock.calls).toEqual([
    [
      [
        { name: 'North', value: 1 },
        { name: 'Faulty goods', value: 3 },
      ],
    ],
  ]);
  expect(label()).toBe('(2) North, Faulty goods');
});
