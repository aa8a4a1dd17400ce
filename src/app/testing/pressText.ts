import { fireEvent, screen } from '@testing-library/react-native';

const SECONDS_BETWEEN_PRESSES = 2;
const { now } = Date;
let elapsed = 0;

/**
 * Presses the last element with this text, as if some time had passed since the previous press: buttons ignore presses
 * that follow each other, or the opening of their page, too quickly.
 */
export function pressShownText(text: string | RegExp): void {
  const element = screen.getAllByText(text).at(-1)!;
  elapsed += SECONDS_BETWEEN_PRESSES * 1000;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + elapsed);
  fireEvent.press(element);
}

/** Waits for the text, then presses it like `pressShownText`. */
export async function pressText(text: string | RegExp): Promise<void> {
  await screen.findAllByText(text);
  pressShownText(text);
}
