/*
 * Creates a style through the whole form and checks both the calls that reach the server and the
 * bill that opens afterwards. Barcodes and stock limits are entered in windows of their own and
 * reach the server in calls separate from the style's.
 */
import { goodsOps } from '@client/contract/goods';
import { browserTest } from './browserTest';
import { chooseSeveral } from './steps';

browserTest(
  'a style is created with prices, barcodes and limits, and goes on to billing',
  async ({ client, service }) => {
    const { page } = client;
    const field = (key: string) => page.getByTestId(`goods_${key}`).locator('input');
    await client.goTo({ route: 'GoodsForm' });
    await client.waitForLocalData();
    await field('code').fill('N100');
    await field('name').fill('Linen shirt');
    await field('purprice').fill('50');
    // The test never types 128, so this price has to come from the form itself.
    expect(await field('stdprice1').inputValue()).toBe('128');

    await chooseSeveral(client, 'Select colour', ['Black', 'White']);
    await chooseSeveral(client, 'Select size', ['S', 'M', 'L']);

    await client.tap('Barcode settings');
    await page.getByLabel('Black S Barcode').fill('N100-1');
    await client.tap('Confirm');
    await client.tap('Stock limits');
    await page.getByLabel('White M Min. stock').click();
    // The field selects its text a moment after it gets the focus.
    await client.settle();
    await page.keyboard.type('2.5');
    await client.tap('Confirm');

    await client.standStill();
    // The double click goes with the check below that exactly one save was called: a hasty second
    // press must not create the style twice.
    await page.getByText('Save', { exact: true }).dblclick();
    await client.tap('To the bill');
    await page
      .getByText('128', { exact: true })
      .or(page.getByText('70', { exact: true }))
      .last()
      .waitFor();
    await page.getByText('N100').last().waitFor();
    expect(service.callsOf(goodsOps.save)).toHaveLength(1);
    // Two colours and three sizes make six combinations, but only Black S got a barcode, so one
    // detail is sent, with index 0.
    expect(service.callsOf(goodsOps.saveBarcodes)[0]?.params.jsonparam).toMatchObject({
      details_maxidx: 1,
      details_barcode_0: 'N100-1',
    });
    expect(service.callsOf(goodsOps.saveStockLimits)[0]?.params.jsonparam).toMatchObject({
      details: expect.arrayContaining([expect.objectContaining({ show_sizeid: 'M', minstock: '2.5' })]),
    });
  },
  { login: '13800000015', language: 'en' },
);
