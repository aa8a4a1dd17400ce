/*
 * Drives the match page through its visible texts against a local test service, from the opened
 * bill to the sales bill form. The service keeps its state during a test, so the first test can
 * ask it afterwards which relations were stored. The other tests cover a line without an own style
 * and a scan that replaces a rejected bill.
 */
import type { AnswerOf } from '@client/contract/operation';
import { SelvoState, selvoOps } from '@client/contract/selvo';
import { camera } from '@client/platform/camera/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { testRequester } from '../../../local-server/testRequester';

const code = 'SELVO:7002.800044';

/**
 * Each press is awaited before the next one, because a text may appear only after the sheet or tab
 * before it has opened.
 */
async function pressAll(...texts: (string | RegExp)[]) {
  for (const text of texts) await pressText(text);
}

test('the lines of a partner bill are matched and become an own sales bill', async () => {
  const service = await renderPage('SelvoMatch', { code });
  await screen.findByText('Still to match: 4');

  // Two own dresses may be meant.
  await pressAll('Choose', '黑色 / L', 'Confirm');
  await screen.findByText('Still to match: 3');
  // The own jumper lacks the colour.
  await pressAll('Choose', '白色', 'Confirm');
  await screen.findByText('Still to match: 2');

  // Going back with relations made asks first; Cancel stays on the page, so the remaining steps go
  // on with the same bill.
  fireEvent.press(screen.getByLabelText('Back'));
  await screen.findByText(/not saved/);
  await pressText('Cancel');

  // Both open lines are removed and one is put back, so the count goes from 2 to 0 and then to 1.
  await pressAll(/^To match/, 'Remove', 'Remove', /^Removed/, 'Put back');
  await screen.findByText('Still to match: 1');
  await pressAll(/^To match/, 'Remove', 'Export to a bill', 'Sales bill', 'Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('SaleBillForm'));

  // The form receives own style codes, and the returned quantity -1 arrives with its sign.
  const { skus = [] } = currentRoute().params as BillFormParams;
  expect(skus.map((line) => [line.show_mat_propdres_styleid, line.num])).toEqual([
    ['HZ101', 2],
    ['HZ101', 4],
    ['HZ101', -1],
    ['HZ102', 5],
    ['LY103B', 5],
    ['CS206', 3],
  ]);

  // Asking the service directly shows what was stored. The chosen lines are now RELATED, while the
  // two removed ones keep STYLE_DISABLED and NO_STYLE, so removing a line does not change its
  // match state there.
  const { data } = await testRequester(service)(selvoOps.preview, { code });
  expect(data?.details.map(({ matchState }) => matchState)).toEqual([
    'AUTO_EXACT',
    'AUTO_EXACT',
    'AUTO_EXACT',
    'AUTO_EXACT',
    'RELATED',
    'RELATED',
    'STYLE_DISABLED',
    'NO_STYLE',
    'RELATED',
  ]);
});

test('a line without an own style is matched to the first that the service proposes', async () => {
  const service = await renderPage(
    'SelvoMatch',
    { code },
    {
      beforeOpen: (started) =>
        started.change<AnswerOf<typeof selvoOps.preview>>(selvoOps.preview, ({ data }) => {
          // Cuts the bill down to one line whose own style fields are taken out, leaving the
          // candidates as the source of a style.
          const row = data!.details.find(({ matchState }) => matchState === SelvoState.colorPending)!;
          const { localStyleId: _, localStyleCode: _code, localStyleName: _name, ...unmatched } = row;
          return { data: { ...data!, details: [unmatched] } };
        }),
    },
  );
  // Only a colour is pressed, so the size must come preselected, or Confirm would stay disabled.
  await pressAll('Choose', '白色', 'Confirm');
  await screen.findByText('Export to a bill');
  expect(service.callsOf(selvoOps.saveRel)[0]!.params['styleId']).not.toBe('');
});

test('a bill for another company is explained, and a rescan opens the next bill', async () => {
  await renderPage('SelvoMatch', { code: 'SELVO:7002.800001' });
  await screen.findByText('This bill was written for another company');
  fireEvent.press(screen.getByLabelText('Scan again'));
  // The code is shown once a camera is running, that is, when the scan page is ready for it.
  await waitFor(() => expect(camera.running.size).toBe(1));
  await act(async () => camera.show(code, 'qr'));
  await screen.findByText('Still to match: 4');
});
