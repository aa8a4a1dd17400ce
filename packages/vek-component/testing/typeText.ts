import { fireEvent } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/** For tests: taps an input and types behind its text, or over it if the input selects its text on focus. */
export function tapAndType(find: () => ReactTestInstance, text: string) {
  const { selectTextOnFocus, value = '' } = find().props;
  fireEvent(find(), 'focus');
  let shown = selectTextOnFocus ? '' : value;
  for (const key of text) {
    fireEvent.changeText(find(), `${shown}${key}`);
    shown = find().props.value ?? '';
  }
}

/** For tests: replaces an input's text key by key. Each key is added to the text that the input then shows. */
export function typeText(find: () => ReactTestInstance, text: string) {
  fireEvent.changeText(find(), '');
  for (const key of text) fireEvent.changeText(find(), `${find().props.value ?? ''}${key}`);
}
