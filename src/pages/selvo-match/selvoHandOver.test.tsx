/*
 * Runs the export of a partner's bill against a sale bill form that is already open in another
 * tab. The first two tests share `exportBeside`, which ends after the confirmation, so each test
 * checks just the outcome: the form is reused, or the export is refused before anything is
 * committed. The last test opens the form directly with handed over lines and checks their price.
 */
import { selvoOps } from '@client/contract/selvo';
import { deviceInfo } from '@client/platform/device/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { master_push } from '@/core/navigation/masterDetailNav';
import { styles } from '../../../local-server/seed/goods';

beforeAll(() => {
  deviceInfo.simulatedFoldable = { insets: { top: 40, right: 0, bottom: 20, left: 0 } };
});

/** Leaves a bill form open in the home tab, and exports one line of a partner's bill in another. */
async function exportBeside(params: BillFormParams | undefined) {
  // The form must be rendered first: switching to the other tab afterwards is what leaves it open
  // but hidden.
  const service = await renderPage('SaleBillForm', params);
  fireEvent.press(await screen.findByRole('tab', { name: 'Apps' }));
  await act(async () => master_push('SelvoMatch', { code: 'SELVO:7002.800044' }));
  await pressText(/^To match/);
  // The count has to fit the seeded bill. `getExportGate` refuses the export while a kept row is
  // still pending, so all unmatched rows are removed first.
  for (let pending = 4; pending; pending -= 1) await pressText('Remove');
  await pressText('Export to a bill');
  await pressText('Sales bill');
  await pressText('Confirm');
  return service;
}

test('an empty bill form in a hidden tab is shown and gets the lines', async () => {
  await exportBeside(undefined);
  await waitFor(() => expect(currentRoute().name).toBe('SaleBillForm'));
  await screen.findAllByText(/CS206/);
});

test('a bill form with goods in a hidden tab keeps its lines, and nothing is stored', async () => {
  const service = await exportBeside({ skus: [testLine({ sku: '10001_1_1', price: 5, num: 2 })] });
  await screen.findByText('Please save or close the open Sales bill first');
  expect(service.callsOf(selvoOps.commitRels)).toEqual([]);
  expect(currentRoute().name).toBe('SelvoMatch');
});

// The line arrives with price 0, and the style's `stdprice3` is set to 77 before launch. Two
// pieces at 77 make the 154 that is looked for, so the total appears only if the form fills in the
// price.
test('goods on special offer get their price, too, when a new bill takes the lines of a partner', async () => {
  const line = { ...testLine({ sku: '10001_1_1', num: 2, price: 0 }), specialpriceflag: 1 };
  await renderPage(
    'SaleBillForm',
    { skus: [line], isFromCopy: true, selvo: { styleIds: ['10001'] } },
    {
      beforeLaunch: ({ state }) =>
        void state.accountSet('7001').table(styles).change('10001', { stdprice3: '77' }),
    },
  );
  await screen.findAllByText(/154/);
});
