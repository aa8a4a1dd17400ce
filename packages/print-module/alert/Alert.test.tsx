/*
 * Checks the alert dialogs through a rendered `DialogHost`, from the call on `Alert` to the
 * button's action. The host is mounted before each test, because alerts are shown through
 * `modalPortal` and not rendered by the tests themselves.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
// biome-ignore lint/style/noRestrictedImports: the back key is a React Native event
import { BackHandler, DeviceEventEmitter, Text } from 'react-native';
import { Alert } from './Alert';

/**
 * The async `act` lets pending promises and renders settle, which matters because a button's
 * action runs only after `hide()` resolves.
 */
const run = (step: () => unknown) => act(async () => void step());
const pressButton = (index: number) =>
  run(() => fireEvent.press(screen.getByTestId(`alert__button_${index}`)));

beforeEach(() => render(<DialogHost />));

test.each([
  ['a text', 'No paper'],
  ['an error', new Error('No paper')],
  ['options', { message: 'No paper' }],
])('shows %s with the default title and one button that closes it', async (_, options) => {
  await run(() => Alert.alert(options));
  expect(screen.getByTestId('title')).toHaveTextContent('Notice');
  expect(screen.getByTestId('message')).toHaveTextContent('No paper');
  await run(() => fireEvent.press(screen.getByText('Confirm')));
  expect(screen.queryByText('No paper')).toBeNull();
});

test('a button closes its own dialog, not a modal opened later, and its action may fail', async () => {
  // The rejection must end in the dialog's own `catch`; otherwise it would surface as an unhandled
  // one.
  const onPress = jest.fn(() => Promise.reject(new Error('failed')));
  await run(() => Alert.alert({ message: 'Below', buttons: [{ text: 'No' }, { text: 'Yes', onPress }] }));
  const yes = screen.getByTestId('alert__button_1');
  await run(() => modalPortal.show(<Text>Above</Text>, { animation: false }));
  // Both presses land before the dialog is gone, yet the action runs once, without arguments:
  // `[[]]`.
  await run(() => {
    fireEvent.press(yes);
    fireEvent.press(yes);
  });
  expect(onPress.mock.calls).toEqual([[]]);
  // Hidden elements are included, since a dialog that is merely covered would otherwise pass as
  // closed.
  expect(screen.queryByText('Below', { includeHiddenElements: true })).toBeNull();
  expect(screen.getByText('Above')).toBeTruthy();
});

test('an input dialog passes its default text or the typed one', async () => {
  const onPress = jest.fn();
  const ask = () =>
    run(() => Alert.alertInput({ defaultInputValue: 'a', buttons: [{ text: 'OK', onPress }] }));
  await ask();
  await pressButton(0);
  await ask();
  fireEvent.changeText(screen.getByTestId('text-input'), 'typed');
  await pressButton(0);
  expect(onPress.mock.calls).toEqual([['a'], ['typed']]);
});

test('consumes the back key and stays open; a unique alert replaces it', async () => {
  // Plays the page below the dialog, whose handler must not see the key.
  const page = jest.fn(() => true);
  BackHandler.addEventListener('hardwareBackPress', page);
  await run(() => Alert.alert('First'));
  await run(() => DeviceEventEmitter.emit('hardwareBackPress'));
  expect(page).not.toHaveBeenCalled();
  expect(screen.getByText('First')).toBeTruthy();
  await run(() => Alert.alert({ message: 'Second', unique: true }));
  expect(screen.queryByText('First', { includeHiddenElements: true })).toBeNull();
});
