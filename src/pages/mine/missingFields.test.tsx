/*
 * Opens pages with server responses that carry only a few fields and checks that what the user
 * reads still makes sense. Both tables go through openPage, which signs in with the English seed
 * login and registers the responses in the beforeOpen hook. The first table waits for the expected
 * texts and then looks for leftovers of missing values. The second presses a row and checks which
 * form opens and with which parameters.
 */
import { accountOps } from '@client/contract/accounts';
import { customerBalanceOps } from '@client/contract/balances';
import { billPaymentOps } from '@client/contract/billPayments';
import { collectionOps } from '@client/contract/collections';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { loginOps } from '@client/contract/login';
import { logisticsOps } from '@client/contract/logistics';
import { packageTrackingOps } from '@client/contract/packageTracking';
import { saleSumOps } from '@client/contract/saleSums';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { ENGLISH_LOGIN as login } from '../../../local-server/seed/accounts';
import type { TestService } from '../../../local-server/testing';

/**
 * The operation type is taken from the parameter of `respond`, so these pairs follow its
 * signature.
 */
type Responses = [operation: Parameters<TestService['respond']>[0], response: object][];
/**
 * A string in `texts` has to equal a whole text on the page, while a pattern such as /: ¥30 /
 * matches inside a longer one.
 */
type Page = [route: RouteName, params: object | undefined, responses: Responses, texts: (string | RegExp)[]];

/**
 * The logistics page is expected to show the time without seconds, so 10:30:00 has to appear as
 * "10:30".
 */
const event = { acceptTime: '2026-03-12 10:30:00', acceptStation: 'Left Hangzhou' };
/**
 * The count 3 and the sum 50 must come out as "3 pcs / ¥50".
 */
const openBill = { id: '7', billno: 'XS7', orderType: '0', totalnum: '3', totalmoney: '50', balance: '-50' };

/**
 * The cast is needed because one table mixes routes, so the compiler can't tie a row's params to
 * its route.
 */
const openPage = (route: RouteName, params: object | undefined, responses: Responses) =>
  renderPage(route, params as RouteParams<RouteName>, {
    login,
    beforeOpen(service) {
      for (const [operation, response] of responses) service.respond(operation, response, 9);
    },
  });

test.each<Page>([
  [
    'LogisticsBillDetail',
    { id: '7' },
    [
      [logisticsOps.ofBill, { data: { id: '7', logisBillCode: 'SF100' } }],
      [logisticsOps.track, { data: [event] }],
    ],
    ['SF100', 'Left Hangzhou', '10:30'],
  ],
  [
    'LogisticsBillList',
    undefined,
    [[logisticsOps.list, { dataList: [{ id: '7', billNos: 'XS7' }] }]],
    ['#XS7'],
  ],
  [
    'OperationRecord',
    { billId: '7' },
    [[packageTrackingOps.records, { data: { rows: [{ id: '1', packFlagName: 'Sent' }] } }]],
    ['Sent'],
  ],
  ['CustomerTotalCreditDetailsForm', { pk: '7' }, [[customerBalanceOps.bill, { totalsum: '50' }]], ['¥50']],
  [
    'CustomerTotalCreditDetails',
    { dwid: '2002' },
    [[customerBalanceOps.openLines, { dataList: [{ id: '7', billno: 'XS7' }] }]],
    ['XS7'],
  ],
  [
    'CollectionRecordScreen',
    { billId: '7', billData: {} },
    [[collectionOps.ofBill, { dataList: [{ verifyBillId: '8', actualpay: '30', cash: '30' }] }]],
    ['¥30', 'Cash: 30'],
  ],
  [
    'CollectionRecordDetail',
    { id: '8' },
    [
      [collectionOps.load, { finpayPaysum: '30', cash: '30' }],
      [collectionOps.settledBills, { dataList: [] }],
    ],
    [/: ¥30 /],
  ],
  [
    'VertifyListNew',
    { dwid: '2002', customer: { id: '2002', name: 'Ann' } },
    [[billPaymentOps.verifiableBills, { dataList: [openBill] }]],
    ['3 pcs / ¥50'],
  ],
  [
    'SellerDetail',
    { id: '103' },
    [
      [
        saleSumOps.byStyleCode,
        { dataList: [{ mat_name: 'Scarf', mat_code: 'S1', num: '1', mat_money: '5' }] },
      ],
    ],
    ['S1'],
  ],
  [
    'AccountListNew',
    undefined,
    [[accountOps.list, { dataList: [{ id: '7', typeid: 'Vault', name: 'Safe', invalidflag: 'No' }] }]],
    ['Vault', 'Safe'],
  ],
  ['CurrentAccount', undefined, [[loginOps.boundChatApp, { data: { nickName: 'Ann' } }]], ['Ann']],
  [
    'IncomeExpenseTableList',
    undefined,
    [[incomeExpenseOps.list, { dataList: [{ id: '7', billno: 'SR7' }] }]],
    ['SR7'],
  ],
])('%s shows a record that has only some of its fields', async (route, params, responses, texts) => {
  await openPage(route, params, responses);
  // Several matches are fine, but each text must appear at least once.
  for (const text of texts) await screen.findAllByText(text);
  // The absence checks come after the waits, because a page that is still empty would pass them
  // without showing the record.
  expect(screen.queryByText(/undefined|NaN|Invalid/)).toBeNull();
  // None of the responses has a note, so its label must not appear on its own.
  expect(screen.queryByText(/Note/)).toBeNull();
});

// The kind of a bill may come from the page's params or from the row. In both cases the string '2'
// has to reach the form as the number 2.
test.each([
  ['of an expense category', { id: '5', inouttype: '2' }, {}, { id: '9', type: 2 }],
  ['that says that it is an expense', { id: '5' }, { inouttype: '2' }, { id: '9', type: 2 }],
  ['of a class of top-ups', { id: '1', billtype: '100' }, {}, { id: '9' }],
])('a sum detail %s opens its bill', async (_, params, fields, opened) => {
  // The bill to open is the row's mainId 9, not its own id 1. The fields of the case are spread
  // last, so they would win over the common ones.
  const row = { id: '1', mainId: '9', money: '30', accountname: 'Safe', ...fields };
  await openPage('IncomeExpenseSumDetails', params, [
    [incomeExpenseOps.sumDetails, { dataList: [row] }],
    [incomeExpenseOps.load, { details: [] }],
  ]);
  fireEvent.press(await screen.findByText('Safe'));
  // Both forms are accepted here, and the params checked next tell the cases apart.
  await waitFor(() => expect(currentRoute().name).toMatch(/IncomeExpenseForm|RechargeBillEdit/));
  expect(currentRoute().params).toMatchObject(opened);
});
