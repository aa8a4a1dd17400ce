/*
 * Draws barcodes, a QR code and a style's picture, feeds them to Chromium's fake camera or a file
 * chooser, and checks what the client makes of them. The browser reads the camera's video when a
 * page opens the camera, so each test calls `showToCamera` before the step that does so. The tests
 * cover codes that match nothing, a label that stays in view, and a search by picture. All of them
 * log in with the same owner.
 */
import { drawPicture } from '../local-server/documents/pictureIds';
import { colorCode } from '../local-server/seed/dictionaries';
import { styles } from '../local-server/seed/goods';
import { BillType } from '../src/billing/BillType';
import { browserTest } from './browserTest';
import { codePicture, showToCamera } from './fakeCamera';

const OWNER = { login: '13800000001', language: 'en' };

browserTest(
  'the scanner reads the camera and a photo with a decoder from our own server',
  async ({ client, service }) => {
    // Collects the requests that go to an origin other than the service's. The listener is added
    // before the scan page opens, so that a decoder loaded from elsewhere would be noticed.
    const foreignRequests: string[] = [];
    client.page.on('request', (request) => {
      if (new URL(request.url()).origin !== service.origin) foreignRequests.push(request.url());
    });

    await showToCamera(client, await codePicture('4006381333931', 'EAN13'));
    await client.navigate({ route: 'MixScan' });
    await client.see('Code not recognised: 4006381333931');
    await client.tap('Confirm');

    // The chooser opens during the tap, so the wait for it has to start earlier.
    const choosing = client.page.waitForEvent('filechooser');
    await client.tap('Album');
    const buffer = await codePicture('from a photo', 'QRCode');
    await (await choosing).setFiles({ name: 'code.png', mimeType: 'image/png', buffer });
    await client.see('Code not recognised: from a photo');
    expect(foreignRequests).toEqual([]);
  },
  OWNER,
);

browserTest(
  'a label in front of the camera goes into a bill once',
  async ({ client }) => {
    await client.waitForLocalData();
    await showToCamera(client, await codePicture('6900000000014', 'EAN13'));
    await client.navigate({ route: 'ScanBillingPage', params: { billType: BillType.Sale } });
    await client.see('Total: 1 pcs');
    // The camera goes on reading the label for as long as the toast is shown.
    await client.page.getByText('Scanned:').waitFor({ state: 'hidden' });
    // If a repeated reading of the same label counted as another piece, the total would by now be
    // above 1.
    expect(await client.page.getByText('Total:').innerText()).toBe('Total: 1 pcs');
  },
  OWNER,
);

browserTest(
  'a style is found from a photo of its picture',
  async ({ client, service }) => {
    // The picture is drawn from the style's own file id, so the first result with a stock has to
    // contain this style's code.
    const { code, fileid } = service.state.accountSet('7001').table(styles).get('10001');
    await showToCamera(client, drawPicture(fileid, colorCode, 480)!);
    await client.navigate({ route: 'SearchGoodsByPic' });
    await client.page.getByLabel('Take a photo').click();
    await client.see('Stock');
    expect(await client.page.getByRole('button').filter({ hasText: 'Stock' }).first().innerText()).toContain(
      code,
    );
  },
  OWNER,
);
