import { fireEvent } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/** For tests: replaces an input's text key by key. Each key is added to the text that the input then shows. */
export function typeText(find: () => ReactTestInstance, text: string) {
  fireEvent.changeText(find(), '');
  for (const key of text) fireEvent.changeText(find(), `${find().props.value ?? ''}${key}`);
}
