/*
 * Checks the two form stores directly, then runs one export through the rendered app. The store
 * tests cover which choices complete a form and what is sent, and the page test follows the taps
 * from the menu to the opened PDF and the request behind it.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { documentOps } from '@client/contract/documents';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { View } from 'react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { CustomerShopCreditDetailsPdfExportStore } from './CustomerShopCreditDetailsPdfExportStore';
import { PdfExportBaseStore } from './PdfExportBaseStore';

const today = dateUtil.currentDate();

test('an export needs both dates and a template, and sends only what is chosen', () => {
  const store = new PdfExportBaseStore();
  expect(store.canExport).toBe(false);
  store.choose('target', '14493');
  expect(store.canExport).toBe(true);
  expect(store.getParam()).toEqual({ exportPdf: 1, prodate1: today, prodate2: today, target: '14493' });
  store.choose('orderby', '1');
  expect(store.getParam()).toMatchObject({ orderby: '1' });

  // Without dates the template alone is not enough. The second reset brings today back and also
  // drops the chosen template and order, so only the dates are left to send.
  store.reset(true);
  store.choose('target', '14494');
  expect(store.canExport).toBe(false);
  store.reset(false);
  expect(store.getParam()).toEqual({ exportPdf: 1, prodate1: today, prodate2: today });
});

test("the export of a shop's statement needs an order, too", () => {
  const store = container.resolve(CustomerShopCreditDetailsPdfExportStore);
  store.checkExportItemForKey('14493');
  expect(store.canExport).toBe(false);
  store.checkOrderItemAtIndex(2);
  expect(store.canExport).toBe(true);
  // The three orders have the indexes 0 to 2, so 3 clears the choice made before.
  store.checkOrderItemAtIndex(3);
  expect(store.canExport).toBe(false);
  store.checkOrderItemAtIndex(0);
  // The key '1' belongs to an order, not to a template, so it unchecks template 14493 while the
  // order stays set.
  store.checkExportItemForKey('1');
  expect(store.canExport).toBe(false);
});

test("a parent customer's statement is exported with its child customers, and opens as a PDF", async () => {
  const service = await renderPage('CustomerBySuperDetails', { dwid: '2060' });
  // Reports a fixed place for each measured view, 44 by 44 at x 300 and y 0, because no native
  // layout runs in the test.
  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementation((tell) => tell(300, 0, 44, 44));
  fireEvent.press(await screen.findByLabelText('More'));
  fireEvent.press(await screen.findByText('Export statement'));
  fireEvent.press(await screen.findByText('By bill'));
  fireEvent.press(screen.getByRole('button', { name: 'Export' }));
  await waitFor(() => expect(currentRoute().name).toBe('PDF'));
  expect(currentRoute().params).toMatchObject({
    ...{ title: 'By bill', needShare: true },
    text: `Start date: ${today} \nEnd date: ${today}`,
  });
  // The route's `dwid` is sent as `clientid`. No order was picked, and the export goes through
  // without one.
  expect(service.callsOf(documentOps.sharePdf)[0]!.params).toMatchObject({
    ...{ clientid: '2060', withChildren: '1' },
    ...{ prodate1: today, prodate2: today, target: '14493' },
  });
});
