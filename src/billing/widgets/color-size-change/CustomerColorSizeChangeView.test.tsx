import { toast } from '@client/base/dialogs/toast';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { fireEvent, render, screen } from '@testing-library/react-native';
import {
  type CustomerColorSizeChangeProps,
  CustomerColorSizeChangeView,
} from './CustomerColorSizeChangeView';

const named = (...names: string[]) => names.map((name) => ({ name }));

function open(props: Partial<CustomerColorSizeChangeProps>) {
  const callbacks = { onNumChanged: jest.fn(), onConfirm: jest.fn() };
  render(
    <CustomerColorSizeChangeView
      colors={named('Red', 'Blue')}
      sizes={named('S', 'M')}
      {...callbacks}
      {...props}
    />,
    { wrapper: LocalizationProvider },
  );
  return { ...callbacks, toasts: jest.spyOn(toast, 'show') };
}

function type(cell: string, text: string) {
  fireEvent.changeText(screen.getByLabelText(cell), text);
  return screen.getByLabelText(cell).props.value;
}

afterEach(() => jest.restoreAllMocks());

test.each([
  ['3.9', '3'],
  ['0012', '12'],
  ['x', ''],
])('typing %j stores and shows %j', (typed, stored) => {
  const { onNumChanged } = open({ initialNums: { S_Red: '1' } });
  expect(type('Red S', typed)).toBe(stored);
  expect(onNumChanged).toHaveBeenLastCalledWith({ S_Red: stored });
});

test('the total can never exceed the limit, and a colour that is unticked leaves it', () => {
  const { onNumChanged, onConfirm, toasts } = open({ limit: 10, initialNums: { S_Red: '4', M_Blue: '5' } });
  expect(type('Red M', '2')).toBe('');
  expect(toasts).toHaveBeenLastCalledWith("The total quantity can't be more than 10");

  fireEvent.press(screen.getByRole('checkbox', { name: 'Blue' }));
  expect(type('Red M', '6')).toBe('6');
  fireEvent.press(screen.getByText('Confirm'));
  expect(onNumChanged).toHaveBeenLastCalledWith({ S_Red: '4', M_Red: '6' });
  expect(onConfirm).toHaveBeenCalled();
});

test.each<[string[], number, RegExp]>([
  [[], 0, /colou?r/i],
  [['Red'], 0, /size/i],
  [['Red', 'S'], 10, /less than 10$/],
  [['Red', 'S'], 0, /equal to 0$/],
])('with %j chosen and a limit of %d, confirm is refused', (chosen, limit, message) => {
  const { onConfirm, toasts } = open({ limit });
  for (const name of chosen) fireEvent.press(screen.getByRole('checkbox', { name }));
  fireEvent.press(screen.getByText('Confirm'));
  expect(toasts).toHaveBeenCalledWith(expect.stringMatching(message));
  expect(onConfirm).not.toHaveBeenCalled();
});
