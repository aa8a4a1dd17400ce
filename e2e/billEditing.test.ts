import { browserTest } from './browserTest';

const LOGIN = '13800000015';

browserTest(
  'a line is edited, the bill is re-priced in a batch and turned into a return',
  async ({ client, service }) => {
    const { page, byId } = client;
    const figuresOf = async (row: RegExp) =>
      (await byId(row).first().innerText()).match(/(?<=\s)-?[\d.]+(?=\s|$)/g)?.slice(-3);

    // Lines have their own discounts. The client reads the parameter when it starts again.
    service.state
      .accountSet(String(service.login(LOGIN).extProps.bizUnitId))
      .params.set('sales_discount_mode', '3');
    await client.goTo();
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm' });
    await byId('bill_add_goods').click();
    await byId(/^goods_/)
      .first()
      .click();
    await byId(/^num_\d.*_plus$/)
      .nth(0)
      .click();
    await byId(/^num_\d.*_plus$/)
      .nth(1)
      .click();
    await client.tap('Add');
    await client.tap('Done');

    await byId(/^sku_/).first().click();
    await byId('line_num').fill('3');
    await byId('line_num').pressSequentially('x');
    await byId('line_price').fill('99.9');
    await client.tap('Set discount');
    await byId('line_discount').fill('0.85');
    await client.standStill();
    await byId('line_save').click();
    await client.see('99.9 × 0.85');

    await byId('bill_tools').click();
    await client.tap('Change prices');
    await client.tap('Select all');
    await client.tap('Set price');
    await byId('batch_value').fill('50');
    await page.keyboard.press('Enter');
    await client.standStill();
    await byId('batch_confirm').click();
    await client.see('50 × 0.85');
    expect(await figuresOf(/^spu_/)).toEqual(['4', '50', '177.5']);
    expect(await page.getByText('Received:').locator('..').innerText()).toMatch(/177\.5$/);

    await byId('bill_tools').click();
    await client.tap('Make all negative');
    await client.tap('Confirm');
    await client.see('Quantities changed');
    expect(await figuresOf(/^spu_/)).toEqual(['-4', '50', '-177.5']);
  },
  { login: LOGIN, language: 'en' },
);
