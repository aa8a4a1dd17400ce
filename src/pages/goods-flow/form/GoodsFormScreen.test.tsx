import { goodsOps } from '@client/contract/goods';
import { tapAndType } from '@client/vek-component/testing/typeText';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

const press = async (text: string | RegExp) => fireEvent.press(await screen.findByText(text));

test("a partner's line is saved only with a colour and a size, and is handed back", async () => {
  const onSaveSuccess = jest.fn();
  const selvoPrefill = { code: 'P1', name: 'Partner shirt', colorName: 'No such colour', sizeName: 'M' };
  const service = await renderPage('GoodsForm', { selvoPrefill, onSaveSuccess });
  await screen.findByText('Matched automatically');
  await press('Save');
  await screen.findByText(/choose a colour and a size/);
  expect(service.callsOf(goodsOps.save)).toEqual([]);

  await press('Select colour');
  await press('黑色');
  await press(/^Confirm/);
  // The button ignores a press that comes soon after the refused one.
  await waitFor(() => {
    if (!service.callsOf(goodsOps.save).length) fireEvent.press(screen.getByText('Save'));
    expect(service.callsOf(goodsOps.save)).toHaveLength(1);
  });
  await waitFor(() => expect(currentRoute().name).not.toBe('GoodsForm'));
  expect(onSaveSuccess.mock.calls).toMatchObject([
    [{ styleId: '10301', code: 'P1', name: 'Partner shirt', colorName: '黑色', sizeNames: ['M'] }],
  ]);
});

test('stock limits cannot be confirmed after a failed load; disabling asks first', async () => {
  const enableStateChangeHandler = jest.fn();
  const service = await renderPage('GoodsForm', { id: '10003', enableStateChangeHandler });
  service.fail(goodsOps.stockLimits, { code: -1, msg: 'Busy' });
  await press('Stock limits');
  await screen.findByText('Busy');
  expect(screen.queryByText('Confirm')).toBeNull();
  await press('Try again');
  await press('Confirm');

  await press('Disable');
  await screen.findByText('Disable these goods?');
  expect(service.callsOf(goodsOps.disable)).toEqual([]);
  await press('Confirm');
  await waitFor(() => expect(enableStateChangeHandler).toHaveBeenCalledWith('10003'));
});

test.each(['20', '19.95'])('a typed price of %s takes the place of the proposed one', async (typed) => {
  await renderPage('GoodsForm', undefined, { login: ENGLISH_LOGIN });
  const input = (key: string) => within(screen.getByTestId(`goods_${key}`)).getByDisplayValue(/.*/);
  await screen.findByTestId('goods_purprice');
  tapAndType(() => input('purprice'), '9.9');
  await waitFor(() => expect(Number(input('stdprice1').props.value)).toBeGreaterThan(9.9));
  tapAndType(() => input('stdprice1'), typed);
  await act(async () => fireEvent(input('stdprice1'), 'blur'));
  expect(input('stdprice1').props.value).toBe(typed);
});
