/*
 * Lets one client act as a print station for another under the same login. The station reads a
 * printer's label with a fake camera, picks a model and saves; once the service knows it as the
 * holder of the printer, a second client prints a bill, and the paper recorded by the service
 * shows whether it came out there.
 */
import { browserTest } from './browserTest';
import { ClientPage } from './ClientPage';
import { codePicture, showToCamera } from './fakeCamera';
import { printSaleRow } from './printSaleRow';

const OPTIONS = { login: '13800000012', language: 'en' };
const ACCOUNT_SET = '7003';
const PRINTER = 'CC3-0003';

browserTest(
  'a printer is added by its label, and its device then prints the bill of another',
  async ({ client: station, service }) => {
    const { page } = station;
    // The picture has to be in front of the camera before the page that scans it is opened.
    await showToCamera(station, await codePicture(`${PRINTER}&0000`, 'QRCode'));
    await page.goto(`${service.origin}/?devices=sample&route=PrintTemplateScreen`);
    await page.getByRole('button', { name: 'Add by QR code' }).click();
    await station.see('Other devices (4)');
    await station.tap('Add by QR code');
    await station.see('Current printer');
    await station.tap('Choose');
    await station.tap('芝柯CC3');
    await station.tap('Save');
    await station.see('Saved');

    // Saved on the screen doesn't yet mean registered at the service, so the second client waits
    // until the printer has a holder.
    while (!service.state.printStations.holderOf(ACCOUNT_SET, PRINTER)) await station.settle();
    const other = await ClientPage.open(page.context().browser()!, `${service.origin}/`, OPTIONS);
    try {
      await other.navigate({ route: 'SaleBillList' });
      const billNo =
        (
          await other.page
            .getByText(/#XS\d+/)
            .first()
            .innerText()
        ).match(/#XS\d+/)?.[0] ?? '';
      // Both start together, so that the station's message is caught even if it shows before the
      // swipe and tap have finished.
      await Promise.all([station.see('Print job received from device'), printSaleRow(other, billNo)]);
      while (!JSON.stringify(service.state.paper.printouts()).includes(billNo)) await station.settle();
      expect(service.state.paper.printouts()).toMatchObject([{ printer: PRINTER }]);
      expect(other.errors).toEqual([]);
    } finally {
      await other.close();
    }
  },
  OPTIONS,
);
