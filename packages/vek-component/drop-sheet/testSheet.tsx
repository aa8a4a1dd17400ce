import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { View } from 'react-native';

/** For tests with fake timers: presses and waits for sheet animations to end. */
export const press = (element: Parameters<typeof fireEvent.press>[0]) =>
  act(async () => {
    fireEvent.press(element);
    await jest.advanceTimersByTimeAsync(300);
  });

export const pressText = (text: string) => press(screen.getByText(text));

/** Renders a control at a fixed position, with space for its sheet. */
export function renderWithSheets(control: ReactElement) {
  const place = jest.spyOn(View.prototype as unknown as View, 'measureInWindow');
  place.mockImplementation((tell) => tell(10, 80, 100, 30));
  const wrap = (element: ReactElement) => (
    <LocalizationProvider>
      {element}
      <DialogHost />
    </LocalizationProvider>
  );
  const { rerender, unmount } = render(wrap(control));
  return { unmount, update: (element: ReactElement) => rerender(wrap(element)) };
}

/** The options of the open sheet. Selected ones are marked with a star. */
export const offered = () =>
  screen.getAllByRole(/^(radio|checkbox)$/).map((chip) => {
    const title = within(chip).getByText(/./).props['children'] as string;
    return chip.props['accessibilityState'].checked ? `${title}*` : title;
  });
