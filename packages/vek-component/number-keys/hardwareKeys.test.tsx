/** @jest-environment jsdom */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ThrottleButton } from '../controls/ThrottleButton';
import { KeyboardProvider } from './KeyboardProvider';
import { NumberField } from './NumberField';

jest.mock('./useHardwareKeys', () => jest.requireActual('./useHardwareKeys.web'));

function renderField(value: number | undefined, isPopover = true) {
  const confirmed: string[] = [];
  const save = jest.fn();
  render(
    <>
      <KeyboardProvider>
        <NumberField
          testID="field"
          usePoperKeyBoard={isPopover}
          value={value}
          confirmHandlerOk={(text) => confirmed.push(text)}
        />
        <ThrottleButton waitsForNotice onPress={save}>
          <Text>Save</Text>
        </ThrottleButton>
      </KeyboardProvider>
      <DialogHost />
    </>,
    { wrapper: LocalizationProvider },
  );
  fireEvent.press(screen.getByTestId('field'));
  return { confirmed, save };
}

/** Slower than a scanner. */
const KEY_MS = 100;

let time = 0;

const type = (...keys: string[]) =>
  act(() => {
    for (const key of keys) {
      time += KEY_MS;
      const event = new KeyboardEvent('keydown', { key, bubbles: true });
      Object.defineProperty(event, 'timeStamp', { value: time });
      document.body.dispatchEvent(event);
    }
  });

/** The start of the touch reaches the keys before the button has its press. */
function pressSave() {
  const [content] = screen.UNSAFE_root.findAll(({ props }) => props.onStartShouldSetResponderCapture);
  act(() => void content?.props.onStartShouldSetResponderCapture());
  fireEvent.press(screen.getByText('Save'));
}

test.each([
  ['12,5', '12.5'],
  ['0,125', '0.125'],
  ['1200,50', '1200.5'],
  ['９９。５', '99.5'],
  ['1,200', '“1,200” is not a number, so 35 was put back'],
  ['1,200.50', '“1,200.50” is not a number, so 35 was put back'],
  ['1.200,50', '“1.200,50” is not a number, so 35 was put back'],
])('on a field that shows 35, a computer types %s: %s', (typed, outcome) => {
  const { confirmed } = renderField(35);
  type(...typed);
  expect(screen.getByTestId('field')).toHaveTextContent(typed.normalize('NFKC').replace('。', '.'));
  type('Enter');
  if (outcome.includes('back')) screen.getByText(outcome);
  expect(confirmed).toEqual(outcome.includes('back') ? [] : [outcome]);
});

test.each([
  ['popover', true],
  ['bar', false],
])('with the keys in the %s, a press on "Save" first shows the value that was put back', (_, isPopover) => {
  const { confirmed, save } = renderField(35, isPopover);
  type(...'1,200');
  pressSave();
  expect(save).not.toHaveBeenCalled();
  pressSave();
  expect([confirmed, save.mock.calls.length]).toEqual([[], 1]);
});
