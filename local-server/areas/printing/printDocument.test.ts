import { saleBillOps } from '@client/contract/saleBills';
import { bookOf } from '../../book/bookOf';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { scarves } from '../sales/testSales';
import { billDocument } from './printDocument';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a printed bill says what is still open after payments and offset bills', async () => {
  const { set, ann } = new TestShop(service);
  const send = testRequester(service, ENGLISH_LOGIN);
  const sell = async (num: number, payment: object) => {
    const jsonparam = { action: 'add' as const, dwid: ann, details: [scarves(num)], ...payment };
    const { pk } = await send(saleBillOps.save, { jsonparam });
    return pk;
  };
  const sumsOf = (pk: string) =>
    billDocument(set, bookOf(set).get(pk)).sums.map((row) => `${row[0]} ${row.at(-1)}`);
  const returned = await sell(-2, {});
  expect(sumsOf(returned)).toEqual(['Total -20', 'Paid 0', 'Balance 20']);
  const offset = { finpay_verifysum: 20, finpay_verifybillids: returned };
  expect(sumsOf(await sell(5, { finpay_cash: 10, ...offset }))).toEqual(['Total 50', 'Paid 10', 'Debt 20']);
  expect(sumsOf(returned)).toEqual(['Total -20', 'Paid 0']);
});
