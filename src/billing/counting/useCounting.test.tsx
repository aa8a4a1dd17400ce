/*
 * Renders a form whose goods are counted and checks what its lines, style mark and main buttons
 * show as counts come in. `open` fills a store with two lines, mounts the form with a
 * `LineCounter`, and returns the counter along with the queries that the tests share. Some steps
 * go through presses and keys, others call the counter directly. The navigation is a stub, so a
 * camera scan is played by calling the handler that the form passed to it.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { KeyboardProvider } from '@client/vek-component/number-keys/KeyboardProvider';
import { pressKeys } from '@client/vek-component/number-keys/testKeys';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { observer } from 'mobx-react-lite';
import type { ContextType } from 'react';
import { skus } from '../../../local-server/seed/goods';
import { testLine } from '../lines/testLines';
import { BillFormFrame } from '../screen/BillFormFrame';
import { billSession } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import { LineCounter } from './LineCounter';
import { useCounting } from './useCounting';

// Jest hoists this call above the imports, so the factory has to load the mock with its own
// `require`.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

const session = billSession();
const navigation = {
  navigate: jest.fn(),
  isFocused: () => true,
  addListener: () => () => {},
  getState: () => ({ routes: [], type: 'tab' }),
};

/**
 * `useCounting` reads the store and the counter during render, so it is called inside an observer,
 * which renders again when they change.
 */
const CountingForm = observer(function CountingForm(props: { store: TestBillStore; counter: LineCounter }) {
  const { store, counter } = props;
  return (
    <BillFormFrame
      store={store}
      config={useCounting(store, counter, { confirmTitle: 'Receive', confirm: jest.fn() })}
    />
  );
});

/** Two lines of one style, of which a barcode names the first. */
async function open(isRFID = false) {
  const store = await session.open();
  store.usertStore.setPersonalSetting([
    { data: [{ code: 'rfid_bill', value: isRFID ? 1 : 0 }] },
  ] as Parameters<typeof store.usertStore.setPersonalSetting>[0]);
  const { styleid, colorid, sizeid, barcode } = session.set.table(skus).get('500001')!;
  await store.setSkus([
    testLine({ sku: [styleid, colorid, sizeid].join('_') }),
    testLine({ sku: [styleid, colorid, '99'].join('_'), num: 3 }),
  ]);
  const counter = new LineCounter(store);
  render(
    <LocalizationProvider>
      <NavigationContext value={navigation as unknown as ContextType<typeof NavigationContext>}>
        <KeyboardProvider>
          <CountingForm store={store} counter={counter} />
          <DialogHost />
        </KeyboardProvider>
      </NavigationContext>
    </LocalizationProvider>,
  );
  // Lets effects and promises that are still pending after the mount settle before the first
  // query.
  await act(async () => {});
  return {
    counter,
    barcode,
    style: within(screen.getByTestId(`spu_${styleid}`)),
    field: `count_sku_${styleid}_`,
  };
}

test('a style is marked as checked once all its lines are counted, by scans from the camera or by hand', async () => {
  const { counter, barcode, style, field } = await open();
  fireEvent.press(screen.getByTestId('count_scan'));
  // The second argument of `navigate` holds the camera's options; calling its handler stands for
  // one scanned code.
  const [, { completeHanlder }] = navigation.navigate.mock.lastCall;
  await act(async () => completeHanlder(barcode));
  expect(screen.getByTestId(`${field}0`)).toHaveTextContent('1');
  style.getByText('Unchecked');

  // Four is more than the 3 planned, and the field still shows 0. Typing 3 is accepted and
  // completes the style.
  fireEvent.press(screen.getByTestId(`${field}1`));
  await act(async () => pressKeys('4\n'));
  expect(screen.getByTestId(`${field}1`)).toHaveTextContent('0');
  fireEvent.press(screen.getByTestId(`${field}1`));
  await act(async () => pressKeys('3\n'));
  style.getByText('Checked');
  screen.getByText('Receive');

  // At 2 of 3 the second line differs from its plan, so it stays in the list of differences, while
  // the fully counted first line leaves it.
  fireEvent.press(screen.getByTestId(`${field}1_minus`));
  await act(async () => counter.setShowDiffOnly(true));
  expect([screen.queryByTestId(`${field}0`), screen.queryByTestId(`${field}1`)]).toEqual([
    null,
    expect.anything(),
  ]);
  await act(async () => counter.matchAll());
  expect(screen.queryByTestId(`${field}1`)).toBeNull();
});

test('the confirm key leads to the next line, and says so until the last one', async () => {
  const { field } = await open();
  fireEvent.press(screen.getByTestId(`${field}0`));
  expect(screen.getByTestId('key_confirm')).toHaveTextContent('Next');
  await act(async () => pressKeys('1\n'));
  expect(screen.getByTestId('key_confirm')).toHaveTextContent('Done');
});

test('with a reader, the counts come from its reads, and the form is confirmed after the first one', async () => {
  const { counter, field } = await open(true);
  expect(screen.getByTestId(`${field}0_plus`)).toBeDisabled();
  expect(screen.queryByText('Receive')).toBeNull();
  screen.getByText('Start scanning');
  // A read without any tags is enough to move the bar on from its start button.
  await act(async () => void counter.checkRFIdGoods([]));
  screen.getByText('Receive');
  screen.getByText('Scan again');
});
