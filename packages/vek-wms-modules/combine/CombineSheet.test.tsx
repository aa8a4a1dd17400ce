/*
 * Checks that combining bills in one tab of the sheet makes the other tab load again, but not the
 * tab that reported the change.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { CombineSheet } from './CombineSheet';

test('a tab loads again after the other one has combined picking bills', () => {
  // Gets a name whenever a tab mounts, which stands for loading its list.
  const loads: string[] = [];
  function Tab({ name, onChanged }: { name: string; onChanged(): void }) {
    useEffect(() => void loads.push(name), [name]);
    return <Text onPress={onChanged}>{`combine by ${name}`}</Text>;
  }
  render(
    <CombineSheet
      title="Combine"
      byOrder={(onChanged) => <Tab name="order" onChanged={onChanged} />}
      byCustomer={(onChanged) => <Tab name="customer" onChanged={onChanged} />}
      onClose={() => {}}
    />,
  );
  const [byOrder, byCustomer] = screen.getAllByRole('tab');
  fireEvent.press(byCustomer!);
  fireEvent.press(byOrder!);
  // Going back to the first tab adds no entry, since it stayed mounted.
  expect(loads).toEqual(['order', 'customer']);
  fireEvent.press(screen.getByText('combine by order'));
  fireEvent.press(byCustomer!);
  expect(loads).toEqual(['order', 'customer', 'customer']);
});
