import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
// biome-ignore lint/style/noRestrictedImports: the back key is a React Native event
import { BackHandler, DeviceEventEmitter, Text, View } from 'react-native';
import { clearGlobalData } from '../container/storeContainer';
import { alertHelper } from './alertHelper';
import { DialogHost } from './DialogHost';
import { DiyAlertMode, DiyAlertView } from './DiyAlertView';
import { modalPortal } from './modalPortal';
import { slideModal } from './slideModal';
import { toast } from './toast';

/** Runs a step and waits for its animation to end. */
const run = (step: () => unknown, time = 250) =>
  act(async () => {
    step();
    await jest.advanceTimersByTimeAsync(time);
  });
const shown = (...texts: string[]) => texts.filter((text) => screen.queryByText(text));
const Sheet = ({ name }: { name: string }) => <Text>{name}</Text>;
const pressBack = () => DeviceEventEmitter.emit('hardwareBackPress');

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

test('showing a dialog before the host is mounted is a no-op', async () => {
  const done = jest.fn();
  toast.success('early', 1, done);
  alertHelper.alert('early');
  await modalPortal.show(<Sheet name="early" />).hide();
  await slideModal.hide();
  render(<DialogHost />);
  expect(shown('early')).toEqual([]);
  expect(done).toHaveBeenCalled();
});

describe('modals and sheets', () => {
  beforeEach(() => render(<DialogHost />));

  test('stack, close from the top through either API, and notify their callers', async () => {
    const events: string[] = [];
    const options = (name: string) => ({
      onModalDidShow: () => events.push(`${name} shown`),
      onModalDidHidden: () => events.push(`${name} gone`),
    });
    await run(() => modalPortal.show(<Sheet name="modal" />, options('modal')));
    await run(() =>
      slideModal.show(<Sheet name="sheet" />, { slideModalType: 'right', ...options('sheet') }),
    );
    expect(shown('modal', 'sheet')).toEqual(['modal', 'sheet']);

    await run(() => modalPortal.hide());
    expect(shown('modal', 'sheet')).toEqual(['modal']);
    await run(() => slideModal.hide());
    expect(shown('modal', 'sheet')).toEqual([]);
    expect(events).toEqual(['modal shown', 'sheet shown', 'sheet gone', 'modal gone']);
    await run(() => modalPortal.hide());
  });

  test('a unique modal replaces one of the same kind and leaves others open', async () => {
    const unique = { unique: true, animation: false };
    const picker = (
      <View>
        <Text>picker</Text>
      </View>
    );
    await run(() =>
      modalPortal.show(
        <View>
          <Sheet name="first" />
        </View>,
        unique,
      ),
    );
    await run(() => modalPortal.show(picker, unique));
    await run(() =>
      modalPortal.show(
        <View>
          <Sheet name="second" />
        </View>,
        unique,
      ),
    );
    expect(shown('first', 'picker', 'second')).toEqual(['picker', 'second']);
  });

  test('a handle closes its own modal, wherever it is in the stack', async () => {
    let below: { hide(): Promise<void> } | undefined;
    await run(() => {
      below = modalPortal.show(<Sheet name="below" />);
      modalPortal.show(<Sheet name="above" />);
    });
    await run(() => below?.hide());
    expect(shown('below', 'above')).toEqual(['above']);
  });

  test('the back key closes the topmost modal and then returns to the page', async () => {
    const page = jest.fn(() => true);
    BackHandler.addEventListener('hardwareBackPress', page);
    await run(() => slideModal.show(<Sheet name="sheet" />, { maskClosable: false }));
    await run(pressBack);
    expect(shown('sheet')).toEqual([]);
    expect(page).not.toHaveBeenCalled();
    await run(pressBack);
    expect(page).toHaveBeenCalledTimes(1);
  });
});

describe('dialogs', () => {
  beforeEach(() => render(<DialogHost />));

  test('a confirmation resolves once, and the back key means no', async () => {
    const yes = jest.fn();
    const no = jest.fn();
    await run(() => alertHelper.alertConfirm('Delete?', yes, no, { confirmTitle: 'Delete' }));
    const button = screen.getByText('Delete');
    await run(() => {
      fireEvent.press(button);
      fireEvent.press(button);
    });
    await run(() => alertHelper.alertConfirm('Leave?', yes, no));
    await run(pressBack);
    expect([yes.mock.calls.length, no.mock.calls.length]).toEqual([1, 1]);
    expect(shown('Delete?', 'Leave?')).toEqual([]);
  });

  test("shows an error's message, and a repeated message only once", async () => {
    await run(() => {
      alertHelper.alert(new Error('No connection'));
      alertHelper.alert('No connection');
    });
    expect(screen.getAllByText('No connection')).toHaveLength(1);
    await run(() => fireEvent.press(screen.getByText('Confirm')));
    expect(shown('No connection')).toEqual([]);
  });

  test('hiding a sheet leaves the dialog above it alone', async () => {
    await run(() => slideModal.show(<Sheet name="sheet" />));
    await run(() => alertHelper.alert('Saved'));
    await run(() => slideModal.hide());
    expect(shown('sheet', 'Saved')).toEqual(['Saved']);
  });

  test('stay open when the session ends, while sheets close', async () => {
    await run(() => slideModal.show(<Sheet name="sheet" />));
    await run(() => alertHelper.alert('Logged in elsewhere'));
    await run(clearGlobalData);
    expect(shown('sheet', 'Logged in elsewhere')).toEqual(['Logged in elsewhere']);
  });

  test('passes the typed text to the caller', async () => {
    const confirmHandler = jest.fn();
    await run(() => alertHelper.alertInput({ title: 'Name', defaultValue: 'A', confirmHandler }));
    fireEvent.changeText(screen.getByDisplayValue('A'), 'Alpha');
    await run(() => fireEvent.press(screen.getByText('Confirm')));
    expect(confirmHandler).toHaveBeenCalledWith('Alpha');
  });

  test('closes for the scan page and passes the scanned code to the caller', async () => {
    const cancelHandler = jest.fn();
    const handlerScanClick = jest.fn();
    const navigate = jest.fn();
    const options = { type: DiyAlertMode.SCAN, navigation: { navigate }, value: '12', plachholder: 'No.' };
    const diyElement = (
      <DiyAlertView options={options} onChangeText={() => {}} handlerScanClick={handlerScanClick} />
    );
    await run(() => alertHelper.alertInput({ title: 'Parcel', maxLength: 20, diyElement, cancelHandler }));
    expect(screen.getByDisplayValue('12').props.maxLength).toBe(20);
    await run(() => fireEvent.press(screen.getByRole('button', { name: 'Start scanning' })));

    expect(shown('Parcel')).toEqual([]);
    expect(cancelHandler).not.toHaveBeenCalled();
    const [route, params] = navigate.mock.calls[0];
    params.completeHanlder('34');
    expect([route, handlerScanClick.mock.calls]).toEqual(['Scan', [['34']]]);
  });
});

test('the buttons of a question follow their order on the screen, also one under the other', async () => {
  render(<DialogHost />);
  const titles = () =>
    screen.getAllByRole('button').map((button) => within(button).getByText(/./).props.children);
  await run(() => alertHelper.alertConfirm('Leave?'));
  expect(titles()).toEqual(['Cancel', 'Confirm']);
  await run(() => fireEvent.press(screen.getByText('Cancel')));

  const [agree, decline] = ['Agree and continue', 'Decline and leave the application'];
  await run(() =>
    alertHelper.alertConfirm('Agree?', undefined, undefined, { confirmTitle: agree, cancleTitle: decline }),
  );
  expect(titles()).toEqual([agree, decline]);
});

describe('toasts', () => {
  beforeEach(() => render(<DialogHost />));

  test('shows one message at a time, each for its duration', async () => {
    await run(() => toast.loading('Saving'));
    await run(() => toast.success('Saved', 1));
    expect(shown('Saving', 'Saved')).toEqual(['Saved']);
    await run(() => toast.show('Next', 3));
    await run(() => {}, 1500);
    expect(shown('Saved', 'Next')).toEqual(['Next']);
    await run(() => {}, 1500);
    expect(shown('Next')).toEqual([]);
  });

  test('loading stays until it is dismissed', async () => {
    await run(() => toast.loading('Saving'));
    await run(() => {}, 120_000);
    expect(shown('Saving')).toEqual(['Saving']);
    const after = jest.fn();
    await run(() => toast.dismiss(after));
    expect(shown('Saving')).toEqual([]);
    expect(after).toHaveBeenCalled();
  });

  test('a message that interrupts a loading toast leaves the screen blocked until the work is done', async () => {
    const isBlocked = () => screen.getByTestId('toast_place').props.pointerEvents === 'auto';
    await run(() => toast.loading('Saving'));
    await run(() => toast.interrupt('Not added', 2), 1000);
    expect([shown('Saving', 'Not added'), isBlocked()]).toEqual([['Not added'], true]);
    await run(() => {}, 1500);
    expect([shown('Saving', 'Not added'), isBlocked()]).toEqual([['Saving'], true]);

    await run(() => toast.interrupt('Not added', 2), 1000);
    await run(toast.dismissLoading, 500);
    expect([shown('Saving', 'Not added'), isBlocked()]).toEqual([['Not added'], false]);
    await run(() => {}, 1000);
    expect(shown('Saving', 'Not added')).toEqual([]);
  });

  test('a message leaves the centre to an open question', async () => {
    const place = () => screen.getByTestId('toast_place');
    await run(() => toast.show('Not added', 5));
    expect(place()).toHaveStyle({ justifyContent: 'center' });
    await run(() => alertHelper.alertConfirm('Leave?'));
    expect(place()).toHaveStyle({ justifyContent: 'flex-start' });
    await run(() => fireEvent.press(screen.getByText('Confirm')), 0);
    expect(place()).toHaveStyle({ justifyContent: 'center' });
  });
});
