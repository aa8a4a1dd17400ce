import { DialogHost } from '@client/base/dialogs/DialogHost';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ThrottleButton } from './ThrottleButton';

const press = async (title: string) => {
  // A dialog that is on its way out still shows its buttons.
  fireEvent.press(screen.getAllByText(title).at(-1)!);
  await act(() => new Promise((resolve) => setTimeout(resolve, 5)));
};

test('acts without asking as often as told, then asks and obeys the answer', async () => {
  const onPress = jest.fn();
  const onOk = jest.fn();
  const onCancel = jest.fn();
  const calls = () => [onPress, onOk, onCancel].map(({ mock }) => mock.calls.length);
  render(
    <>
      <ThrottleButton
        onPress={onPress}
        confirmConfig={{ message: 'Sure?', triggerClickTimes: 2, onOk, onCancel }}
      >
        <Text>Send</Text>
      </ThrottleButton>
      <DialogHost />
    </>,
  );

  await press('Send');
  await press('Send');
  expect(calls()).toEqual([0, 2, 0]);
  expect(screen.queryByText('Sure?')).toBeNull();

  await press('Send');
  await press('Cancel');
  expect(calls()).toEqual([0, 2, 1]);

  await press('Send');
  await press('Confirm');
  expect(calls()).toEqual([0, 3, 1]);
});
