/*
 * Writes one sale bill on a wide screen, interrupts it by turning the screen and by holding it,
 * and checks the request that finally saves it. The quantity and price typed on the way give a
 * total that serves twice, to find the held bill again and to check the saved line.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { styles } from '../local-server/seed/goods';
import { browserTest } from './browserTest';
import { typeOnKeypad } from './steps';

browserTest(
  'a bill is written in two panes, survives turning the pad, and is parked, taken up and saved',
  async ({ client, service }) => {
    const { page } = client;
    const byId = (id: string | RegExp) => client.byId(id).first();
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm' });

    await byId('goods-search').fill(service.state.accountSet('7007').table(styles).get('10003').code);
    await byId(/^num_10003_.*_plus$/).click();
    // The narrow layout has to appear before the screen is turned back. The piece chosen above
    // must still be there for 'Add'.
    await page.setViewportSize({ width: 800, height: 1280 });
    await byId('bill_add_goods').waitFor();
    await page.setViewportSize({ width: 1280, height: 800 });
    await client.tap('Add');

    await typeOnKeypad(client, 'sku_10003_0_num', '7');
    await byId('sku_10003_0_price').click();
    await page.keyboard.type('123');
    await client.tap('Hold bill');
    await client.tap('Confirm');
    await byId('spu_10003').waitFor({ state: 'hidden' });

    await byId('sale_bill_nav_more_btn').click();
    await client.tap('Recall');
    // The held bill is recognised by its total, 7 × 123 = 861.
    await byId('side-panel').getByText('861').click();
    await byId('spu_10003').waitFor();
    await client.tap('Settle');
    await client.tap('Save');
    await client.see('Home');
    // The action is 'edit' because the bill taken up again was stored when it was held.
    expect(service.callsOf(saleBillOps.save).at(-1)?.params['jsonparam']).toMatchObject({
      action: 'edit',
      details: [{ mat_propdres_styleid: '10003', num: 7, total: 861 }],
    });
  },
  { login: ENGLISH_LOGIN, language: 'en', pad: true },
);
