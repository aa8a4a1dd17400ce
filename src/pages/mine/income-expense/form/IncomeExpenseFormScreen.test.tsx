/*
 * Runs the income and expense form on a rendered page and checks what is stored or sent. One test
 * enters an expense, lets the day change before saving and reopens the stored bill; the other
 * opens an expense without telling its kind and saves it.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { TextInput, View } from 'react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { ENGLISH_LOGIN } from '../../../../../local-server/seed/accounts';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import { IncomeExpenseType } from '../IncomeExpenseType';

// The spies sit on shared objects, `View.prototype` and `dateUtil`, and would otherwise reach into
// the next test.
afterEach(() => jest.restoreAllMocks());

test('the account of an expense is shown once it is chosen, and on the saved bill, which is moved to the next day', async () => {
  await renderPage('IncomeExpenseForm', { type: IncomeExpenseType.expense }, { login: ENGLISH_LOGIN });
  // Answers at once with a fixed place in the window: x 0, y 80, width 100, height 30.
  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementation((tell) => tell(0, 80, 100, 30));
  // A function, so that each check looks at the row as it is then rendered.
  const account = () => screen.getByTestId('account_accountid');
  // The title of the first category line, which is added only after accounts and categories have
  // loaded.
  await screen.findByText('01');
  expect(account()).toHaveTextContent('Select an account');
  fireEvent.press(screen.getByText(/^Account/));
  await pressText('City Bank 8866');
  await waitFor(() => expect(account()).toHaveTextContent('City Bank 8866'));

  fireEvent.press(screen.getByText(/^Expense category/));
  await pressText('Rent');
  fireEvent.changeText(within(screen.getByTestId('item_money')).UNSAFE_getByType(TextInput), '300');
  // The form was filled with today's date. Once `currentDate` returns the next day, the untouched
  // date counts as a former one, and saving asks whether to change it.
  const tomorrow = dateUtil.transferDaySinceToday(-1);
  jest.spyOn(dateUtil, 'currentDate').mockReturnValue(tomorrow);
  await pressText('Save');
  await pressText('Change to today');
  // A saved new bill empties the form, so the returning placeholder tells that the save is done.
  await waitFor(() => expect(account()).toHaveTextContent('Select an account'));

  const { dataList } = await container.resolve(IncomeExpenseApi).fetchIncomeExpenseDataList({ pagesize: 1 });
  expect(dataList).toMatchObject([{ prodate: tomorrow }]);
  await act(async () => masterNavigator.navigate('HomeTab'));
  await act(async () => masterNavigator.navigate('IncomeExpenseForm', { id: dataList![0]!.id }));
  await waitFor(() => expect(account()).toHaveTextContent('City Bank 8866'));
});

// The fields are put over the response to the load: none in the first case, while the second takes
// the kind away, so that the store has to look the categories up in its list.
test.each([
  ['if the response names it', {}],
  ['if only its categories tell it', { inouttype: undefined }],
])('an expense that is opened without its kind stays an expense %s', async (_, fields) => {
  const service = await renderPage('HomeTab', undefined, { login: ENGLISH_LOGIN });
  const api = container.resolve(IncomeExpenseApi);
  const { dataList = [] } = await api.fetchIncomeExpenseDataList({ pagesize: 0 });
  const { id } = dataList.find(({ inouttype }) => Number(inouttype) === IncomeExpenseType.expense)!;
  service.change(incomeExpenseOps.load, fields);
  // Without a `type` the screen starts as income, so the store must switch to expense while
  // loading.
  await act(async () => masterNavigator.navigate('IncomeExpenseForm', { id }));
  await screen.findByText(/^Expense category/);
  await pressText('Save');
  await waitFor(() => expect(service.callsOf(incomeExpenseOps.save)).toHaveLength(1));
  expect(service.callsOf(incomeExpenseOps.save)[0]?.params['jsonparam']).toMatchObject({
    pk: id,
    inouttype: IncomeExpenseType.expense,
  });
});
