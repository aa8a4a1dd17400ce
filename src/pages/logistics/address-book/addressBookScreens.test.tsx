/*
 * Drives the address book and the waybill page through the rendered app, by visible texts and the
 * current route. The first test adds both kinds of address from the customer form, and the later
 * ones start on the waybill page. Navigation and saving are asynchronous, so the tests wait for a
 * route, a text or a callback before they go on. The seeded state is changed before the launch,
 * and rights or held answers are set before the page opens.
 */
import { container } from '@client/base/container/storeContainer';
import { logisticsOps } from '@client/contract/logistics';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { choose } from '@/app/testing/choose';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { master_dispatch } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { partners } from '../../../../local-server/seed/partners';

test('the customer form receives what is added in its address book', async () => {
  const updateDataHandle = jest.fn();
  const updateOtherAddressHandle = jest.fn();
  const params = { tag: 'customer', dwid: '', updateDataHandle, updateOtherAddressHandle } as const;
  await renderPage('LogisticsAddressListV2', params, { login: ENGLISH_LOGIN });
  // The buttons come in the order of the sections, structured addresses first.
  const [addStructured, addOther] = await screen.findAllByText('Add');

  fireEvent.press(addOther!);
  fireEvent.changeText(await screen.findByLabelText('Address details'), 'Mill Road 2, ');
  // Pressing the suggestion appends it to the typed text, which gives "Mill Road 2, Warehouse".
  fireEvent.press(screen.getByText('Warehouse'));
  fireEvent.press(screen.getByText('Save'));
  await waitFor(() =>
    expect(updateOtherAddressHandle).toHaveBeenCalledWith([
      expect.objectContaining({ addr: 'Mill Road 2, Warehouse', flag: 1 }),
    ]),
  );
  // The list has to be back in front before the second add button, found at the start, is pressed.
  await waitFor(() => expect(currentRoute().name).toBe('LogisticsAddressListV2'));

  fireEvent.press(addStructured!);
  fireEvent.press(await screen.findByText('Region*'));
  // Each choice brings up the options of the next level, so the regions are awaited and pressed
  // one after another.
  for (const region of ['Yorkshire', 'Leeds', 'Holbeck']) fireEvent.press(await screen.findByText(region));
  await screen.findByText('Yorkshire/Leeds/Holbeck');
  fireEvent.changeText(await screen.findByPlaceholderText("Enter the contact's name"), 'Bob');
  const phone = screen.getByPlaceholderText('Enter the phone number');
  fireEvent(phone, 'focus');
  fireEvent.changeText(phone, '+44 7700 900123');
  fireEvent(phone, 'blur');
  fireEvent.changeText(screen.getByPlaceholderText('Street, building and house number'), '2');
  fireEvent.press(screen.getByText('Save'));
  // The entry has to carry an id, although it is not stored yet: the book finds its structured
  // entries by id when they are edited or removed.
  await waitFor(() =>
    expect(updateDataHandle).toHaveBeenCalledWith([
      expect.objectContaining({
        name: 'Bob',
        mobile: '+44 7700 900123',
        area: 'Holbeck',
        isManuadd: true,
        id: expect.any(String),
      }),
    ]),
  );
});

/** Opens the waybill of a sale to a customer with this phone number in the address book. */
async function openWaybill(mobile: string, beforeOpen?: () => void) {
  const address = { id: '1', name: 'Ann', mobile, detail: '2 Mill Road', defaultFlag: '1' };
  const region = { province: 'Yorkshire', city: 'Leeds', area: 'Holbeck' };
  const dwid = '2002';
  // The id is empty until beforeLaunch has found a bill and writes it into this same object.
  const params = { dwid, id: '' };
  const service = await renderPage('SetLogistics', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch({ state }) {
      const set = state.accountSet('7007');
      set.table(partners).change(dwid, { addressBook: [{ ...address, ...region }] } as object);
      // Takes the first valid sale to this customer that has no waybill yet.
      const bill = bookOf(set)
        .validBills(saleKind)
        .find(({ partnerId, marks }) => partnerId === dwid && !marks.waybill);
      params.id = bill!.id;
    },
    beforeOpen,
  });
  // Waits for the address, so that callers start on a page that has finished loading it.
  await screen.findByText(/2 Mill Road/);
  return service;
}

test("the receiver's address book is the customer's, and the sender's is not, before anything else has loaded", async () => {
  const customers = { dwid: '2002', dwids: '2002,2003' };
  // Replaced by the real function once the service is available in beforeOpen.
  let release = () => {};
  await renderPage(
    'SetLogistics',
    { id: '1', ...customers },
    {
      beforeOpen: (service) => {
        // Holds back this answer, so both books are opened while the page is still waiting for it.
        release = service.hold(logisticsOps.merchantParams);
      },
    },
  );
  const openBook = async (text: string) => {
    await pressText(text);
    await waitFor(() => expect(currentRoute().name).toBe('LogisticsAddressListV2'));
    const { params } = currentRoute();
    // Leaves the book again, so that the next call starts on the waybill page. act() lets the
    // navigation update the screen before the params are returned.
    await act(async () => master_dispatch(CommonActions.goBack()));
    return params;
  };
  expect(await openBook('Receiver')).toMatchObject({ tag: 'receive', ...customers });
  const sender = await openBook('Sender');
  expect(sender).toMatchObject({ tag: 'send' });
  // A customer id among the sender's params would tie that book to the receiver, so none may be
  // there.
  expect(sender).not.toMatchObject({ dwid: expect.anything() });
  release();
});

test('a waybill shows a foreign phone number as it was entered', async () => {
  await openWaybill('+44 7700 900123');
  await screen.findByText('+44 7700 900123');
});

test('a user without the right to phone numbers orders a waybill, and changes the address, with the hidden number', async () => {
  const mobile = '13812345678';
  // The right is removed before the page opens, so the number is hidden from the first rendering
  // on.
  const service = await openWaybill(mobile, () =>
    container.resolve(BizParamsStore).sensitiveFieldsMap.set('mobile', { val: '0' }),
  );
  // Matches the number with or without spaces, as in "138 1234 5678". It looks only at texts; the
  // values of input fields are checked separately by display value.
  const expectNoNumber = () => expect(screen.queryByText(/138 ?1234 ?5678/)).toBeNull();

  expectNoNumber();
  await pressText('Enter waybill no.');
  await screen.findByTestId('waybillNumber');
  expect(screen.queryByDisplayValue(mobile)).toBeNull();
  await pressText('Arrange shipping');
  await pressText('Receiver');
  await screen.findByText('Ann');
  expectNoNumber();
  await pressText('Edit');
  // Only the street is changed. The number is neither shown nor entered, so saving has to keep it
  // by itself.
  fireEvent.changeText(await screen.findByDisplayValue('2 Mill Road'), '3 Mill Road');
  expect(screen.queryByDisplayValue(mobile)).toBeNull();
  await pressText('Save');
  await waitFor(() => expect(currentRoute().name).toBe('LogisticsAddressListV2'));
  // Choosing the address hands it to the waybill page and closes the book.
  await pressText(/3 Mill Road/);
  await waitFor(() => expect(currentRoute().name).toBe('SetLogistics'));
  await screen.findByText(/3 Mill Road/);
  expectNoNumber();
  await choose('Logistics company', 'Tongda Freight');
  await pressText('Order waybill');
  await waitFor(() => expect(currentRoute().name).toBe('LogisticsSuccess'));
  expectNoNumber();
  // The order contains the full number although no page displayed it, which shows that hiding it
  // did not empty or mask the data.
  expect(service.callsOf(logisticsOps.order)[0]?.params['jsonParam']).toMatchObject({
    receiverMobile: mobile,
  });
});
