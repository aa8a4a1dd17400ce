/*
 * Checks through the service that a user without the right to amounts gets the history of a
 * purchase without them. The same edit is read by two logins, so the first shows that the price is
 * there to be hidden.
 */
import { billHistoryOps, OpType } from '@client/contract/billHistory';
import { purchaseKind } from '../../book/kinds/purchase';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

/** Sees no amounts and no suppliers. */
const TRAINEE_LOGIN = '13800000017';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('the history of a purchase has no prices for a user who may not see them', async () => {
  const { book } = new TestShop(service);
  const bill = book.validBills(purchaseKind).at(-1)!;
  // One unusual price on each line makes it easy to find in the answer.
  const [first, ...others] = bill.lines.map((line) => ({ ...line, price: '37.41', realprice: '37.41' }));
  // The changed quantity keeps the first line in the history once its price change is removed.
  book.edit(bill.id, { lines: [{ ...first!, num: '12' }, ...others] }, { operatorId: '101' });
  const changeSeenBy = async (login: string) => {
    const send = testRequester(service, login);
    const params = { billid: bill.id, opTypes: OpType.edit, curpageno: 1, pagesize: 20 };
    const { dataList = [] } = await send(billHistoryOps.list, params);
    return JSON.stringify(dataList[0]);
  };
  expect(await changeSeenBy(ENGLISH_LOGIN)).toContain('37.41');
  const seen = await changeSeenBy(TRAINEE_LOGIN);
  // The lines are JSON text inside a record that is turned into JSON again, hence the escaped
  // quotes.
  expect(seen).toContain('newVal\\":\\"12');
  expect(seen).not.toMatch(/37\.41|price|totalsum/);
});
