import { fireEvent, screen } from '@testing-library/react-native';

/** Presses the number keys that are shown. A line break is the confirm key. */
export function pressKeys(keys: string): void {
  for (const key of keys) fireEvent.press(screen.getByTestId(key === '\n' ? 'key_confirm' : `key_${key}`));
}

/** Types a number into the field with this test id and confirms it. */
export function typeNumber(testID: string, number: string): void {
  fireEvent.press(screen.getByTestId(testID));
  pressKeys(`${number}\n`);
}
