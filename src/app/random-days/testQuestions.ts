/*
 * Turns the amounts in a question's text into signed cents, folding each find into one record
 * through `change`.
 */
import { type Amounts, change } from './testPayment';
import { centsOf } from './testTrade';

const TITLES: Readonly<Record<string, string>> = {
  cash: 'cash',
  'bank card': 'card',
  card: 'card',
  'bank transfer': 'remit',
};

/** What the clerk reads in a question: "… ¥95 by cash", or "… Cash ¥40, Card ¥55". */
export function readAmounts(question: string): Amounts {
  const [, single, title = ''] = /¥([\d.,]+) by (.+)$/.exec(question) ?? [];
  // The list form also captures the comma in "Cash ¥40, Card ¥55"; `centsOf` strips it, giving
  // 4000 and 5500.
  const named = single
    ? [[title, single]]
    : [...question.matchAll(/([A-Z][a-z ]+) ¥([\d.,]+)/g)].map(([, way = '', amount = '']) => [way, amount]);
  const sign = question.includes('pay back') ? -1 : 1;
  // A way missing from `TITLES` keeps its own spelling as the key.
  return named.reduce(
    (all, [way = '', amount]) => change(all, TITLES[way.toLowerCase()] ?? way, sign * centsOf(amount)),
    {},
  );
}
