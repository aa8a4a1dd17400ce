import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

test('the customer form receives what is added in its address book', async () => {
  const updateDataHandle = jest.fn();
  const updateOtherAddressHandle = jest.fn();
  const params = { tag: 'customer', dwid: '', updateDataHandle, updateOtherAddressHandle } as const;
  await renderPage('LogisticsAddressListV2', params, { login: ENGLISH_LOGIN });
  const [addStructured, addOther] = await screen.findAllByText('Add');

  fireEvent.press(addOther!);
  fireEvent.changeText(await screen.findByLabelText('Address details'), 'Mill Road 2, ');
  fireEvent.press(screen.getByText('Warehouse'));
  fireEvent.press(screen.getByText('Save'));
  await waitFor(() =>
    expect(updateOtherAddressHandle).toHaveBeenCalledWith([
      expect.objectContaining({ addr: 'Mill Road 2, Warehouse', flag: 1 }),
    ]),
  );
  await waitFor(() => expect(currentRoute().name).toBe('LogisticsAddressListV2'));

  fireEvent.press(addStructured!);
  fireEvent.press(await screen.findByText('Region*'));
  for (const region of ['Yorkshire', 'Leeds', 'Holbeck']) fireEvent.press(await screen.findByText(region));
  await screen.findByText('Yorkshire/Leeds/Holbeck');
  fireEvent.changeText(await screen.findByPlaceholderText("Enter the contact's name"), 'Bob');
  fireEvent.changeText(screen.getByPlaceholderText('Enter the phone number'), '13800000000');
  fireEvent.changeText(screen.getByPlaceholderText('Street, building and house number'), '2');
  fireEvent.press(screen.getByText('Save'));
  await waitFor(() =>
    expect(updateDataHandle).toHaveBeenCalledWith([
      expect.objectContaining({ name: 'Bob', area: 'Holbeck', isManuadd: true, id: expect.any(String) }),
    ]),
  );
});
