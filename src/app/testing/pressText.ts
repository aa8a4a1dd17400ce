import { layers } from '@client/base/dialogs/layers';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

const SECONDS_BETWEEN_PRESSES = 2;
const { now } = Date;
let elapsed = 0;

/**
 * Presses an element as if some time had passed since the previous press: buttons and the mask beside a panel ignore
 * presses that follow each other, or the opening of their page, too quickly.
 */
export function pressLater(element: ReactTestInstance): void {
  elapsed += SECONDS_BETWEEN_PRESSES * 1000;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + elapsed);
  fireEvent.press(element);
}

/** Presses the last element with this text like `pressLater`. */
export const pressShownText = (text: string | RegExp): void => pressLater(screen.getAllByText(text).at(-1)!);

const isClosing = () => layers.getSnapshot().some(({ kind, leaving }) => leaving && kind !== 'notice');

/** Waits for the text, and for dialogs that are closing and may show it, too. Then presses it like `pressLater`. */
export async function pressText(text: string | RegExp): Promise<void> {
  await waitFor(() => expect(isClosing()).toBe(false));
  await screen.findAllByText(text);
  pressShownText(text);
}
