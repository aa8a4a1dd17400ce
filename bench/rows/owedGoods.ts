/*
 * Measures a tap on the minus key in a list of goods still to be delivered. Each figure first
 * gives a new customer a single bill of the wanted length, then opens that customer's delivery
 * page and takes the median script time of seven taps. The list of 500 lines is compared with one
 * of 5, which goes through the same steps.
 */
import { ClientPage } from '../../e2e/ClientPage';
import { bookOf } from '../../local-server/book/bookOf';
import { saleKind } from '../../local-server/book/kinds/sale';
import { pricedLine } from '../../local-server/book/lines';
import { SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import { skus } from '../../local-server/seed/goods';
import { partners } from '../../local-server/seed/partners';
import type { Figure, Measurement, Surroundings } from '../measurement';
import { median, scriptTimer } from '../scriptTime';

const ACCOUNT_SET = '7008';
const REPEATS = 7;

/** A customer whose only bill has `count` lines to deliver. */
function addDebtor({ state }: Surroundings, count: number) {
  const set = state.accountSet(ACCOUNT_SET);
  const book = bookOf(set);
  const { shopId, partnerId, operatorId } = book.validBills(saleKind).at(-1)!;
  // The bill goes to a copy of an existing partner, added as a partner of its own, so that the
  // debts of earlier bills do not lengthen the list.
  const { id } = set.table(partners).add({ ...set.table(partners).get(partnerId), id: '' });
  const lines = set
    .table(skus)
    .all()
    .slice(0, count)
    .map(({ styleid: styleId, colorid: colorId, sizeid: sizeId }) =>
      pricedLine({ styleId, colorId, sizeId }, { num: '20', price: '10', cost: '5' }),
    );
  book.post(saleKind, { shopId, partnerId: id, lines, deliversLater: true }, { operatorId });
  return { id, title: 'Debtor' };
}

const figure = (name: string, count: number): Figure => ({
  name,
  async measure(surroundings) {
    const customerItem = addDebtor(surroundings, count);
    const options = { login: SEPARATE_DELIVERY_LOGIN, language: 'en' };
    const client = await ClientPage.open(surroundings.browser, surroundings.url, options);
    try {
      await client.waitForLocalData();
      await client.navigate({ route: 'SaleDeliverNewOwe', params: { customerItem } });
      // Every line owes 20 pieces, so the page must show 10000 for 500 lines and 100 for 5. The
      // right sum tells that all lines have arrived.
      await client.see(`To deliver: ${20 * count}`);
      const minus = client.byId(/^line_.*_minus$/).first();
      await client.settle();
      const time = await scriptTimer(client);
      const times: number[] = [];
      // All taps hit the first line. Seven of them stay within its 20 pieces, so each tap still
      // has a piece to take away.
      for (let repeat = 0; repeat < REPEATS; repeat += 1) times.push(await time(() => minus.click()));
      return median(times);
    } finally {
      await client.close();
    }
  },
});

export const owedGoodsStep: Measurement = {
  ...figure('Step in a list of 500 owed lines', 500),
  unit: 'ms',
  reference: figure('5 lines', 5),
  goal: '2 x, 16 ms',
};
