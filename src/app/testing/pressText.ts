import { fireEvent, screen } from '@testing-library/react-native';

const SECONDS_BETWEEN_PRESSES = 2;
const { now } = Date;
let elapsed = 0;

/**
 * Presses the last element with this text, as if some time had passed since the previous press: buttons ignore presses
 * that follow each other, or the opening of their page, too quickly.
 */
export async function pressText(text: string | RegExp): Promise<void> {
  const element = (await screen.findAllByText(text)).at(-1)!;
  elapsed += SECONDS_BETWEEN_PRESSES * 1000;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + elapsed);
  fireEvent.press(element);
}
