/*
 * Renders whole form pages against a test service and checks how a save meets a colleague's
 * change, and what a user without the right can do. Each test posts a bill in beforeLaunch and
 * passes its id to the page through a params object shared with renderPage. Expectations are then
 * read from the screen and, in the first test, from the shop's book.
 */
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { customerAdjustmentKind } from '../../../../../local-server/book/kinds/customerAdjustment';
import { topUpKind } from '../../../../../local-server/book/kinds/topUp';
import { ENGLISH_LOGIN } from '../../../../../local-server/seed/accounts';
import { TestShop } from '../../../../../local-server/TestShop';

const { basicMessage, finance } = permissionMap;

test('the question about a colleague\'s change names the input that is at stake, and "Save mine" merges', async () => {
  let shop!: TestShop;
  // Handed to renderPage with an empty id and filled in beforeLaunch, so the object has to be
  // mutated, not replaced.
  const params = { id: '' };
  await renderPage('ReceivableAdjustBillEdit', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      shop = new TestShop(service);
      const input = { shopId: '1', partnerId: shop.ann, total: '145' };
      params.id = shop.book.post(customerAdjustmentKind, input, { operatorId: '101' }).id;
    },
  });
  await screen.findByDisplayValue('145');
  // Must follow the wait for 145: the form then holds the old state, and its save is refused as
  // outdated.
  shop.book.edit(params.id, { total: '450' }, { operatorId: '102' });
  const note = within(screen.getByTestId('form_rem')).UNSAFE_getByType(TextInput);
  fireEvent.changeText(note, 'March');
  await pressText('Save');
  await screen.findByText(/changed meanwhile.* Amount: 145 → 450 .*drops your input/);
  await pressText('Save mine');
  await waitFor(() => expect(currentRoute().name).not.toBe('ReceivableAdjustBillEdit'));
  // Only fields that differ from the loaded bill are put on the stored one. The amount was left at
  // 145, so the colleague's 450 stays, while the note was changed and is kept.
  expect(shop.book.get(params.id)).toMatchObject({ total: '450', remark: 'March' });
});

test.each([
  ['RechargeBillEdit', topUpKind, basicMessage.customer.collect],
  ['ReceivableAdjustBillEdit', customerAdjustmentKind, finance.receivableAdjust.add],
] as const)('without the right to save it, %s can only be read', async (page, kind, right) => {
  const params = { id: '' };
  await renderPage(page, params, {
    login: ENGLISH_LOGIN,
    withoutRights: [right.id],
    beforeLaunch(service) {
      const shop = new TestShop(service);
      const payments = [{ way: 'finpay_cash' as const, accountId: '', amount: '145' }];
      const input = {
        shopId: '1',
        partnerId: shop.ann,
        total: '145',
        ...(kind === topUpKind && { payments }),
      };
      params.id = shop.book.post(kind, input, { operatorId: '101' }).id;
    },
  });
  // The amount is matched as text here, not as an input's value. Waiting for it also keeps the
  // absence checks below from passing before the bill is shown.
  await screen.findByText('145');
  // With the right, this would move the payment.
  for (const way of screen.queryAllByText('Alipay')) fireEvent.press(way);
  // Passes both when the field is missing and when it is there but empty.
  expect(screen.queryByTestId('amount_finpay_alipay')?.props['value']).toBeFalsy();
  expect(screen.queryByText('Save')).toBeNull();
});
