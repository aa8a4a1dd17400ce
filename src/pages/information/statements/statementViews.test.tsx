/*
 * Drives the statement forms through rendered pages, with data from the local server's book and
 * seeds. Each test renders its page first, then presses texts as a user would and waits for the
 * resulting route, sheet or request. Between them they follow the way to the PDF, to the printer
 * settings and to the Excel export.
 */
import { container } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { exportOps } from '@client/contract/exports';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { partners } from '../../../../local-server/seed/partners';
import { StatementsStore } from './StatementsStore';
import { StatementsType } from './StatementsType';
import { StatementsView } from './StatementsView';
import { setUpStatement } from './setUpStatement';

/**
 * A page and the sheet above it can show the same text, so the last match is pressed. The search
 * rejects when nothing matches, so the list is never empty here.
 */
const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);

test.each([
  [StatementsType.StatementsTypeCustomer, 'customer', 'CustomerSelect', false],
  [StatementsType.StatementsTypeProvider, 'supplier', 'ProviderSelect', true],
])('type %i picks a %s and opens the PDF', async (type, unit, picker, hiddenESign) => {
  const service = await renderPage('Statement', { type });
  // The names of all partners are joined into one pattern, so the test depends on no particular
  // partner.
  const names = service.state
    .accountSet('7001')
    .table(partners)
    .all()
    .map(({ name }) => name);
  await press(`Select ${unit}`);
  expect(currentRoute().name).toBe(picker);
  await press(new RegExp(names.join('|')));
  await press('View statement');
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'PDF', params: { eSignatureParam: { hiddenESign } } }),
  );
});

test("a provider's sheet closes when a print leads to the printer settings", async () => {
  // The page gets this same object, so `beforeOpen` can fill in the id from the service's data
  // before the page opens.
  const params = { id: '' };
  await renderPage('ProviderInfo', params, {
    beforeOpen(service) {
      params.id = bookOf(service.state.accountSet('7001')).validBills(purchaseKind).at(-1)!.partnerId;
    },
  });
  await press('Statement');
  await press('Print');
  await press('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('PrintTemplateScreen'));
  // Hidden elements count too: a sheet that was merely covered by the new screen would otherwise
  // pass as closed.
  await waitFor(() =>
    expect(screen.queryAllByText('View statement', { includeHiddenElements: true })).toHaveLength(0),
  );
});

test('the export sheet closes for the choice of a template, comes back with its dates, and exports it', async () => {
  const service = await renderPage('CustomerList', undefined, { login: ENGLISH_LOGIN });
  const store = container.resolve(StatementsStore);
  setUpStatement(store, StatementsType.StatementsTypeExport, { id: '2002', name: 'Ann' });
  store.setDates({ prodate1: '2025-01-02' });
  // Passes itself as `reopen`, so the sheet returns with the same store and therefore the same
  // dates.
  const openSheet = () =>
    act(
      () => void slideModal.show(<StatementsView store={store} hide={slideModal.hide} reopen={openSheet} />),
    );

  openSheet();
  // No template is chosen yet, so nothing can be exported.
  expect(await screen.findByRole('button', { name: 'Export statement' })).toBeDisabled();
  await press('Select a statement type');
  await waitFor(() => expect(screen.queryByText('Export statement')).toBeNull());
  await press('By item/Statement with goods');
  await waitFor(() => expect(currentRoute().name).toBe('CustomerList'));

  // The reopened sheet shows the chosen template, which enables the export.
  await screen.findByText('By item/Statement with goods');
  await press('Export statement');
  await waitFor(() =>
    expect(service.callsOf(exportOps.generateXlsx)[0]?.params).toMatchObject({
      target: '14494',
      clientid: '2002',
      prodate1: '2025-01-02',
      // Names the file.
      excelTitle: 'Ann Statement',
    }),
  );
});
