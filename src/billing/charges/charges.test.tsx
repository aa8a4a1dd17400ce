/*
 * Drives the charges page, the page where its kinds are edited and the stores behind them, with
 * `renderPage` supplying a logged-in session and a service whose calls can be read back. The page
 * tests type, press Back and look at what `completeHanlder` received. The store tests resolve a
 * store from the container, fill it through `setParams` or `open`, and read its rows, its charges
 * or the request of its save. Routes are awaited between presses, since leaving a page and loading
 * its kinds are asynchronous.
 */
import { container } from '@client/base/container/storeContainer';
import { specialGoodsOps } from '@client/contract/specialGoods';
import { typeText } from '@client/vek-component/testing/typeText';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { sameValue } from '@/components/form-edit/formItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { toChargeLines } from '../lines/chargeLines';
import { SpecialGoodsDetailEditStore } from './SpecialGoodsDetailEditStore';
import { SpecialGoodsStore } from './SpecialGoodsStore';

const ENGLISH = '13800000015';
const SWITCHED_OFF = { id: '905', code: 'alteration', name: 'Alteration', value: '8', negative: '0' };
const specialSKUs = toChargeLines([SWITCHED_OFF], []);

test('the page hands back the charges with an amount each time it is left', async () => {
  const completeHanlder = jest.fn();
  await renderPage(
    'SpecialGoods',
    { specialSKUs, completeHanlder, customer: { id: '1', score: 1234 } },
    { login: ENGLISH },
  );
  // Freight ends as 12, because "12." is taken and "12.x" after it is not. Rebate ends without an
  // amount, as a lone "-" replaces its 12. The 50 for the points is more than the customer's 1234
  // points allow.
  for (const [name, text] of [
    ['Freight', '12.'],
    ['Freight', '12.x'],
    ['Packing', '-3'],
    ['Rebate', '12'],
    ['Rebate', '-'],
    ['Points discount', '50'],
  ] as const) {
    fireEvent.changeText(await screen.findByLabelText(name), text);
  }
  // "1,000" is refused with a message and the page stays open, whereas the comma of "3,50" is read
  // as a decimal one and gives 3.5.
  typeText(() => screen.getByLabelText('Packing'), '1,000');
  fireEvent.press(screen.getByLabelText('Back'));
  await screen.findByText('Packing: Enter a valid amount');
  expect(currentRoute().name).toBe('SpecialGoods');
  typeText(() => screen.getByLabelText('Packing'), '3,50');
  fireEvent.press(screen.getByLabelText('Back'));
  await waitFor(() => expect(completeHanlder).toHaveBeenCalledTimes(1));
  // Rebate is missing because it has no amount. The alteration charge came with the bill and
  // stays, though the page was given no input for it. The points discount is held at 12.34.
  expect(completeHanlder).toHaveBeenCalledWith([
    { id: '901', code: 'freight', name: 'Freight', value: '12', negative: '0' },
    { id: '902', code: 'packing', name: 'Packing', value: '3.5', negative: '0' },
    SWITCHED_OFF,
    { id: '906', code: 'score', name: 'Points discount', value: '12.34', negative: '1' },
  ]);

  // Before the kinds have loaded, the bill's charges stay.
  const store = container.resolve(SpecialGoodsStore);
  // The customer has points here too, so only `hiddenScoreDiscount` can keep the discount out of
  // the rows after the load.
  store.setParams({ specialSKUs, customer: { id: '1', score: 1234 }, hiddenScoreDiscount: true });
  expect(store.getAvailableItems()).toEqual([SWITCHED_OFF]);
  await store.load();
  expect(store.rows.map(({ name }) => name)).not.toContain('Points discount');
});

test('received charges without a kind of this company have an amount each', () => {
  const store = container.resolve(SpecialGoodsStore);
  // Both charges share the id "0" and an empty code, so only the name tells them apart. Changing
  // the second must leave the first at 5.
  const received = ['Labels', 'Insurance'].map((name) => ({
    id: '0',
    code: '',
    name,
    value: '5',
    negative: '0',
  }));
  store.setParams({ specialSKUs: toChargeLines(received, []) });
  store.setAmount(store.rows[1]!, '7');
  expect(store.getAvailableItems().map(({ value }) => value)).toEqual(['5', '7']);
});

test('kinds that are switched off or added on their page show so on the way back', async () => {
  const completeHanlder = jest.fn();
  const service = await renderPage('SpecialGoods', { completeHanlder }, { login: ENGLISH });
  await screen.findByLabelText('Packing');
  fireEvent.press(screen.getByText('Edit'));
  await screen.findByText('Alteration');
  // One call with an empty list: going on to the edit page also counts as leaving, and no amount
  // was typed yet.
  expect(completeHanlder.mock.calls).toEqual([[[]]]);

  fireEvent(screen.getByLabelText('Packing'), 'valueChange', false);
  await waitFor(() => expect(screen.getByLabelText('Packing').props.accessibilityState.checked).toBe(false));
  // The whole kind is sent along with the flag, not just the field that changed.
  expect(service.callsOf(specialGoodsOps.save)[0]?.params.jsonparam).toEqual({
    ...{ action: 'edit', pk: '902', typeid: 9 },
    ...{ code: 'packing', name: 'Packing', flag: 1, negative: '0' },
  });

  fireEvent.press(screen.getByText('Add'));
  fireEvent.changeText(await screen.findByPlaceholderText('Enter name'), 'Voucher');
  fireEvent(screen.getByTestId('SWITCH'), 'valueChange', true);
  fireEvent.press(screen.getByText('Save'));
  await waitFor(() => expect(currentRoute().name).toBe('SpecialGoodsEdit'));
  fireEvent.press(screen.getByLabelText('Back'));
  await waitFor(() => expect(currentRoute().name).toBe('SpecialGoods'));
  // Waiting for the new kind first proves that the list was loaded again. Without it, the check
  // for the missing Packing row could run too early.
  await screen.findByLabelText('Voucher');
  expect(screen.queryByLabelText('Packing')).toBeNull();
});

test.each([
  ['keeps', '1', 'sub'],
  ['replaces', '0', '0'],
])('a save of a kind %s the stored form of its sign', async (_, shown, sent) => {
  const service = await renderPage('SpecialGoodsEdit', undefined, { login: ENGLISH });
  const api = container.resolve(SaleFlowApi);
  const { dataList = [] } = await api.fetchSpecialGoods({});
  // `negativeVal` differs from `negative` on purpose, so the request shows which of the two was
  // sent: "sub" if the sign stays "1", the plain "0" if it was changed.
  const rebate = { ...dataList.find(({ negative }) => negative === '1')!, negativeVal: 'sub' };
  service.change(specialGoodsOps.list, { dataList: [rebate] });

  const store = container.resolve(SpecialGoodsDetailEditStore);
  store.open(rebate);
  store.updateItemPropsForKey('name', sameValue('Bonus'));
  store.updateItemPropsForKey('negative', sameValue(shown));
  await store.save();
  expect(service.callsOf(specialGoodsOps.save)[0]?.params.jsonparam).toMatchObject({
    name: 'Bonus',
    negative: sent,
  });
});
