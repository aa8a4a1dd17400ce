/*
 * Saves a sales bill of 90 lines through the service, opens it in the client and downloads its
 * picture twice, once from the print preview and once from the share sheet. Each file is decoded
 * down to its pixels, so a ticket that is cut off or followed by blank space fails by its measured
 * height and last dark row. A cloud printer configuration for the client's own device number is
 * added to the service's state before the bill opens.
 */
import { readFile } from 'node:fs/promises';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { printConfigOps } from '@client/contract/printing';
import { saleBillOps } from '@client/contract/saleBills';
import { decode } from 'jpeg-js';
import { printerConfigs } from '../local-server/areas/printing/printerConfigs';
import { scarves } from '../local-server/areas/sales/testSales';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';
import type { ClientPage } from './ClientPage';

/**
 * With 90 lines the picture must be higher than 90 * 60 = 5400 pixels, so a picture of just the
 * visible part would fail.
 */
const LINES = 90;
/**
 * Markup on purpose: the test waits for this exact text in the frame, which is found only if the
 * remark is shown as text and not run as a script.
 */
const REMARK = '<script>document.write("ran")</script>';

/** Presses "Save picture", and returns the file's size and how far down its last dark pixel is. */
async function savePicture(client: ClientPage) {
  // The wait starts before the tap, because an event that fires earlier would be missed.
  const download = client.page.waitForEvent('download');
  await client.tap('Save picture');
  const { width, height, data } = decode(await readFile(await (await download).path()));
  // The data has four bytes per pixel, and JPEG has no transparency, so a value below 100 comes
  // from a colour channel. At a width of 912, index 3,648,000 is pixel 912,000 and thus row 1000.
  // A picture without dark pixels gives -1.
  const lastInk = Math.floor(data.findLastIndex((value) => value < 100) / 4 / width);
  return { width, height, lastInk };
}

browserTest(
  'saves the whole ticket of a long bill from the preview and from the share sheet',
  async ({ client, service }) => {
    const { page } = client;
    const details = Array.from({ length: LINES }, (_, index) => scarves(1, index + 1));
    const bill = { action: 'add' as const, dwid: '2002', details, remark: REMARK };
    const { pk } = await testRequester(service, ENGLISH_LOGIN)(saleBillOps.save, { jsonparam: bill });
    // The device number is known only from the client's own request for its printers, so the test
    // polls until that call has arrived.
    while (!service.callsOf(printConfigOps.list).length) await client.settle(100);
    const clientDeviceNo = String(service.callsOf(printConfigOps.list)[0]?.params['clientDeviceNo']);
    service.state
      .accountSet('7007')
      .table(printerConfigs)
      .add({ clientDeviceNo, connectTypeId: ConnectType.cloud, scene: ConfigScene.ticket, code: '1' });
    await client.goTo({ route: 'SaleBillForm', params: { id: pk } });

    // The widths are those of the layout, and the saved picture has twice as many pixels: 912 for
    // the preview and 840 for the share sheet.
    for (const [entry, width] of [
      ['Print preview', 456],
      ['Share', 420],
    ] as const) {
      await page.getByRole('button', { name: 'More' }).last().click();
      await client.tap(entry);
      await page.frameLocator('iframe').getByText(REMARK).waitFor();
      const picture = await savePicture(client);
      expect(picture.width).toBe(width * 2);
      expect(picture.height).toBeGreaterThan(LINES * 60);
      // The remark, the ticket's last line, stands just above the bottom margin.
      expect(picture.height - picture.lastInk).toBeGreaterThan(20);
      expect(picture.height - picture.lastInk).toBeLessThan(120);
      // The next entry is reached through the bill's "More" button, so the preview has to be
      // closed first.
      await page.getByTestId('modal-close').click();
    }
  },
  // The frames of HTML texts block the scripts that the test driver adds to every frame.
  { language: 'en', login: ENGLISH_LOGIN, expectedErrors: /Blocked script execution in 'about:/ },
);
