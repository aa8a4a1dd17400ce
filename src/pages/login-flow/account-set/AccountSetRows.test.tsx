/*
 * Checks that a second tap is dropped while the first choice is still pending.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccountSetRows } from './AccountSetRows';

test('ignores other choices while an account set is being entered', async () => {
  const accountSets = ['North', 'South'].map((shortName, index) => ({
    id: `${index}`,
    bizUnitId: `${index}`,
    bizTenantSn: '88',
    shortName,
  }));
  // This promise never settles, so the first choice stays pending for the whole test.
  const onChoose = jest.fn(() => new Promise(() => {}));
  render(<AccountSetRows accountSets={accountSets} onChoose={onChoose} />);
  await act(async () => {
    fireEvent.press(screen.getByText('North'));
    fireEvent.press(screen.getByText('South'));
  });
  // One call, with the first account set only.
  expect(onChoose.mock.calls).toEqual([[accountSets[0]]]);
});
