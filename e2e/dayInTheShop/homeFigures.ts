import { minus } from '../../local-server/core/numbers';
import { eventually, type Shopkeeper } from './Shopkeeper';

const FIGURES = {
  sales: 'Net sales',
  pieces: 'Net quantity',
  received: 'Received',
  debt: 'Debt',
  debtors: 'Customers in debt',
  ordered: 'Ordered',
  notDelivered: 'To deliver',
  bought: 'Purchase Quantity',
  purchases: 'Purchase Quantity \\S+ Amount',
  toReceive: 'To receive',
  stock: 'Stock Quantity',
  stockValue: 'Stock Quantity \\S+ Amount',
  inTransit: 'In transit',
};

type HomeFigures = Record<keyof typeof FIGURES, string>;

/** The sample bills depend on the date, so the figures are compared with those at the start. */
export async function readHome(keeper: Shopkeeper): Promise<HomeFigures> {
  const text = (await keeper.screenText()).replaceAll(',', '');
  const figures = Object.entries(FIGURES).map(([name, label]) => {
    const figure = text.match(new RegExp(`${label} ([\\d.]+)`))?.[1];
    // Every figure is 0 until it is loaded, and none is 0 in the sample data.
    if (!figure || figure === '0') throw new Error(`The home has no figure for "${label}": ${text}`);
    return [name, figure];
  });
  return Object.fromEntries(figures);
}

/** Waits until the figures have changed by `expected` since `start`, and all others not at all. */
export function expectHomeChanges(
  keeper: Shopkeeper,
  start: HomeFigures,
  expected: Partial<HomeFigures>,
): Promise<void> {
  return eventually(async () => {
    const figures = Object.entries(await readHome(keeper));
    const changes = figures
      .map(([name, figure]) => [name, minus(figure, start[name as keyof HomeFigures])])
      .filter(([, change]) => change !== '0');
    expect(Object.fromEntries(changes)).toEqual(expected);
  });
}
