/*
 * Opens bill pages on bills that the service already holds. `sharedSaleId` and `lastPurchase` read
 * them straight from the book of account set `7001`, without a request, and serve other sample
 * modules too. The lookups run inside `open`, so they see the state of that moment.
 */
import { bookOf } from '../../local-server/book/bookOf';
import { purchaseKind } from '../../local-server/book/kinds/purchase';
import { saleKind } from '../../local-server/book/kinds/sale';
import { testLine } from '../../src/billing/lines/testLines';
import { ignore, type RouteSample, type RouteSamples, type Surroundings } from './RouteSample';

/** The id of a sales bill that was corrected and shared. */
export function sharedSaleId({ service }: Surroundings): string {
  const sales = bookOf(service.state.accountSet('7001')).validBills(saleKind);
  // Takes the last match: with shared bills at positions 1 and 4, the one at 4 wins. If none is
  // shared, reading `id` throws.
  return sales.findLast(({ marks }) => marks.isShared)!.id;
}

/**
 * Gives the whole bill, not just its id. Without a valid purchase `at(-1)` is undefined despite
 * the `!`, and the caller fails when it reads a field.
 */
export const lastPurchase = ({ service }: Surroundings) =>
  bookOf(service.state.accountSet('7001')).validBills(purchaseKind).at(-1)!;

const historySample = (route: 'BillChangeHistory' | 'BillChangeTrack'): RouteSample<never> => ({
  open: async (surroundings) =>
    surroundings.client.navigate({
      route,
      params: { billid: sharedSaleId(surroundings), billType: 21 },
    }),
});

export const billSamples: RouteSamples = {
  BillCenter: {},
  BillChangeHistory: historySample('BillChangeHistory'),
  BillChangeTrack: historySample('BillChangeTrack'),
  BillFormDetail: {
    open: async (surroundings) =>
      surroundings.client.navigate({ route: 'BillFormDetail', params: { pk: sharedSaleId(surroundings) } }),
  },
  BillSettlement: {
    mayDropInput: true,
    async open({ client }) {
      await client.navigate({ route: 'SaleBillForm', params: { skus: [testLine({ sku: '10001_1_1' })] } });
      // Accepts the button in English, Chinese or Russian; the anchors exclude longer names.
      await client.press(/^(Settle|结算|Расчёт)$/);
    },
  },
  BillSuccess: {
    params: {
      config: {
        title: 'Saved',
        items: [{ title: 'Bill number', value: 1 }],
        bottomItems: [{ type: 'backRoot', title: 'Home' }],
      },
    },
  },
  BillVertifyList: { params: { dwid: '2002', defaultCheckedIds: [], completeHanlder: ignore } },
  NewBillDetail: {
    open: async (surroundings) =>
      surroundings.client.navigate({
        route: 'NewBillDetail',
        params: { id: sharedSaleId(surroundings) },
      }),
  },
  VertifyListNew: {
    params: { dwid: '2002', customer: { id: '2002', name: 'Ann' }, completeHanlder: ignore },
  },
  PDF: { params: { title: '-', source: { uri: 'about:blank' }, needShare: true } },
};
