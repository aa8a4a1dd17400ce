/*
 * Gives sales tests a running service, ready-made bill lines and a fresh customer with helpers to
 * sell and measure. The service is shared by the tests of a file, so the helpers reset parameters
 * and count stock from a starting point. Call salesCounters while the test file is being set up,
 * since it registers hooks, and call the function it returns inside a test.
 */
import type { BillLineBody } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import { bookOf } from '../../book/bookOf';
import type { Caller } from '../../core/rights';
import { sumRows } from '../../core/sums';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

const SCARF = { styleId: '10001', colorId: '1', sizeId: '1' };

/**
 * Fields in more come last and win, so a test can replace the style or set a realprice that
 * differs from price.
 */
export const scarves = (num: number, price = 10, more: Partial<BillLineBody> = {}): BillLineBody => ({
  mat_propdres_styleid: SCARF.styleId,
  mat_propdres_colorid: SCARF.colorId,
  mat_propdres_sizeid: SCARF.sizeId,
  num,
  price,
  realprice: price,
  ...more,
});

/**
 * Reuses the scarf line but puts the given kind in place of the style and 0 for colour and size.
 */
export const charge = (kindId: string, num: 1 | -1, price: number) =>
  scarves(num, price, {
    flag: '2',
    mat_propdres_styleid: kindId,
    mat_propdres_colorid: 0,
    mat_propdres_sizeid: 0,
  });

/** Starts a service for the test file. Each call of the returned function gives a new customer of shop 1. */
export function salesCounters() {
  let service: TestService;
  let customers = 0;
  beforeAll(async () => {
    service = await TestService.start();
  });
  afterAll(() => service.stop());

  return async (params: Record<string, string> = {}) => {
    const send = testRequester(service, ENGLISH_LOGIN);
    const { sessionId, extProps } = service.login(ENGLISH_LOGIN);
    const set = service.state.accountSet(extProps.bizUnitId);
    const owner: Caller = { set, session: service.state.session(sessionId) };
    // The account set outlives a test, so parameters set for an earlier customer would otherwise
    // still apply.
    set.params.clear();
    for (const [code, value] of Object.entries(params)) set.params.set(code, value);
    const book = bookOf(set);
    const { pk: dwid = '' } = await send(customerOps.save, {
      jsonparam: { nameshort: `Test Boutique ${++customers}` },
    });
    // Counts one colour and size of the scarf in shop 1, the article that scarves() sells by
    // default.
    const stockNow = () => Number(sumRows(book.movements, 'num', { shopId: '1', ...SCARF }));
    // Taken before the test sells anything. If the stock is 20 now and 17 later, figures() reports
    // -3 whatever earlier tests sold.
    const firstStock = stockNow();
    return {
      send,
      owner,
      /** Sends operations as another user. */
      as: (mobile: string) => testRequester(service, mobile),
      set,
      book,
      dwid,
      // The body overrides the defaults, so a test can also send another dwid or action.
      sell: (body: Partial<SaleBillBody>) =>
        send(saleBillOps.save, { jsonparam: { action: 'add', dwid, details: [], ...body } }),
      loadSale: (pk: string) => send(saleBillOps.load, { jsonparam: { pk } }),
      /** The change of the scarves' stock since the customer came, and the customer's balance. */
      figures: async () => ({
        stock: stockNow() - firstStock,
        balance: (await send(customerOps.balanceAndScore, { dwid })).balance,
      }),
    };
  };
}
