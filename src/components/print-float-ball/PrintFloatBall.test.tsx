/*
 * Mounts the ball with a dialog host and drives it through failed print tasks, one test for cloud
 * tasks and one for a Bluetooth printer. In both, the ball appears because of a failure and goes
 * away once no failed task remains.
 */
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { printTaskOps } from '@client/contract/printTasks';
import { billOf, paperOf, printers } from '@client/print-module/testing/printBench';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { BlePrintHost } from '@/core/print/BlePrintHost';
import {
  addFailedTasks,
  bluetoothConfig,
  press,
  startPrinting,
  testService,
} from '@/core/print/testing/printingBench';
import { PrintFloatBall } from './PrintFloatBall';
import { printTaskPanelLatch } from './panelLatch';

const findBall = () => screen.findByLabelText('Print jobs');
/**
 * `queryAllByLabelText` returns an empty list when nothing is found, where a `getBy` query would
 * throw.
 */
const ballHides = () => waitFor(() => expect(screen.queryAllByLabelText('Print jobs').length).toBe(0));

/**
 * `rerender` needs an earlier render, so `startPrinting` has to come first.
 */
const mountBall = () =>
  screen.rerender(
    <LocalizationProvider>
      <DialogHost />
      <PrintFloatBall />
    </LocalizationProvider>,
  );

// The latch is shared by the tests, so a panel left open in one must not block the next.
afterEach(() => printTaskPanelLatch.markClosed());

test('two taps open one panel, where a failed cloud task is retried and the other cleared', async () => {
  addFailedTasks(await startPrinting([]), 2);
  mountBall();
  const ball = await findBall();
  // Both presses come without waiting in between, before the first panel has been found on screen.
  fireEvent.press(ball);
  fireEvent.press(ball);
  await screen.findByText('#B1');
  expect(screen.getAllByText('Clear failed')).toHaveLength(1);

  await press('Try again');
  await screen.findByText('Retry failed (1)');
  // Of the two failed tasks only the retried one reached paper; the count in the button fell to 1.
  expect(testService().state.paper.printouts()).toHaveLength(1);
  await press('Clear failed');
  await press('Confirm');
  await ballHides();
  expect(testService().callsOf(printTaskOps.clearFailed)).toHaveLength(1);
});

test('a failed Bluetooth ticket shows the ball and prints again from the list', async () => {
  const printer = printers.plain;
  await startPrinting([bluetoothConfig(printer)]);
  mountBall();
  const service = await container.resolve(BlePrintHost).load();
  await service.getPrintDeviceId('1', undefined, 1);
  await service.disConnectByDevice();
  // While the printer is taken the ticket fails, which brings up the ball. Releasing it below lets
  // the second attempt succeed.
  printer.isTaken = true;
  await act(() =>
    service.printBills([billOf('Again', 'billNo="0"')], undefined, { sceneId: '1', printerId: 1 }),
  );

  fireEvent.press(await findBall());
  await screen.findByText('Bill: 0');
  printer.isTaken = false;
  await press('Print again');
  await ballHides();
  // Exactly one ticket is on paper, so the failed attempt printed nothing.
  await waitFor(() => expect(paperOf(printer)).toEqual([['Again']]));
});
