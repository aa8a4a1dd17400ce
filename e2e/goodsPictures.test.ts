/*
 * Tests a style's pictures from both ends: how they are added, uploaded and retried in the form,
 * and how they behave in full screen. The first test makes the uploads fail and then compares the
 * bytes stored on the server with the drawn pictures. The second reads the positions of the images
 * on the screen, since swiping and enlarging leave no trace on the server.
 */
import { colorDocsOf } from '../local-server/areas/goods/styleRecord';
import { drawGarment, garments } from '../local-server/documents/garments';
import { styles } from '../local-server/seed/goods';
import { browserTest } from './browserTest';
import { addPictures } from './steps';

/**
 * Each picture has its own garment and shade, so its bytes tell later which one was stored.
 */
const pictures = garments
  .slice(0, 3)
  .map((garment, at) => drawGarment(garment, [200, 80 * at, 60], false, 120));

browserTest(
  'pictures are added and given a colour, and those that failed after the save are retried',
  async ({ client, service }) => {
    const { page } = client;
    const table = service.state.accountSet('7001').table(styles);
    // The style starts without pictures, so that whatever it holds at the end comes from this
    // test.
    table.change('10001', { fileid: '', extendJson: '' });
    await client.goTo({ route: 'GoodsList' });
    await client.navigate({ route: 'GoodsForm', params: { id: '10001' } });
    await addPictures(client, ...pictures);
    await page.getByTestId('picture_2').waitFor();

    await client.tap('Set colour');
    await page.getByTestId('color-page-tile').first().click();
    await page.getByTestId('color-sheet').getByRole('radio').first().click();
    await page.getByTestId('color-sheet').waitFor({ state: 'detached' });
    await client.tap('Confirm');
    await page.getByTestId('color-pictures').waitFor();

    // Only the upload is answered with an error, so the style itself is saved and its three
    // pictures are left in the queue.
    await page.route('**/uploadMultiFile.do*', (route) => route.fulfill({ body: 'Disk full' }));
    await client.tap('Save');
    await page.getByRole('button', { name: 'Upload failed' }).click();
    await client.see('Upload failed (3)');
    await page.unrouteAll();
    // The locator is resolved anew at each use. Once the second row is deleted, `nth(1)` means the
    // row of the third picture, and that is where Try again is pressed.
    const row = page.getByTestId('failed-upload').filter({ hasText: 'Disk full' }).nth(1);
    await row.getByText('Delete').click();
    await row.getByText('Try again').click();
    await page.getByTestId('upload-queue').waitFor({ state: 'detached' });

    const style = table.get('10001');
    const ids = style.fileid.split(',');
    const placeOf = (id: string) =>
      pictures.findIndex((picture) => service.state.files.get(id)?.bytes.equals(picture));
    // The deleted second picture is missing and the others keep their order. A file that matches
    // no picture would give -1.
    expect(ids.map(placeOf)).toEqual([0, 2]);
    // Only the first picture was given a colour.
    expect(colorDocsOf(style).map(({ docId }) => docId)).toEqual([ids[0]]);
  },
  { login: '13800000001', language: 'en' },
);

browserTest(
  'in full screen, a quick swipe turns to the next picture, a double tap enlarges it, and a tap closes it',
  async ({ client }) => {
    const { page } = client;
    /** The left edge and the width of each picture in full screen, in widths of the window. */
    const places = () =>
      page.locator('img').evaluateAll((images) =>
        images
          .map((image) => image.getBoundingClientRect())
          .filter(({ height }) => height >= innerHeight)
          .map(({ x, width }) => [x, width].map((length) => Math.round(length / innerWidth)).join()),
      );
    /** A tap only counts once no second one has followed. */
    const waitForTap = () => page.waitForTimeout(700);
    await client.goTo({ route: 'GoodsDetails', params: { id: '10003' } });
    await page.getByLabel('Picture 1').click();
    await client.settle();
    // The first picture fills the window, and the second waits one window to the right.
    expect(await places()).toEqual(['0,1', '1,1']);

    await page.mouse.move(300, 400);
    await page.mouse.down();
    await page.mouse.move(100, 400, { steps: 5 });
    await page.mouse.up();
    await waitForTap();
    // The swipe moves both one window to the left and brings in a third, so the open picture is
    // now at index 1.
    expect(await places()).toEqual(['-1,1', '0,1', '1,1']);

    await page.mouse.dblclick(195, 400);
    await waitForTap();
    // Three windows wide and starting one to the left, the enlarged picture has its middle third
    // in view.
    expect((await places())[1]).toBe('-1,3');

    await page.mouse.click(195, 400);
    await page.getByLabel('Save picture').waitFor({ state: 'detached' });
  },
  { login: '13800000001', language: 'en' },
);
