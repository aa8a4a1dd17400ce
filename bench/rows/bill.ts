/*
 * Measures how the work on a sale bill grows with its number of lines. A figure posts a bill
 * through the service's book, opens a client, and lets a scenario prepare the page and return a
 * function for one repeat; the median of seven repeats is the result. Each row pairs a bill of 500
 * lines with the same scenario on 5 lines as its reference. The bill is posted before the client
 * opens, and the client is closed whether or not the scenario succeeds.
 */
import { ClientPage } from '../../e2e/ClientPage';
import { bookOf } from '../../local-server/book/bookOf';
import { saleKind } from '../../local-server/book/kinds/sale';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { type Sku, skus } from '../../local-server/seed/goods';
import type { Figure, Measurement, Surroundings } from '../measurement';
import { median, scriptTimer } from '../scriptTime';

const ACCOUNT_SET = '7007';
const LINES_PER_STYLE = 5;
const REPEATS = 7;

interface SampleBill {
  id: string;
  first: Sku;
  /** The number of pieces; each line has one. */
  count: number;
}

/** Returns the time of one repeat. */
type Scenario = (client: ClientPage, bill: SampleBill) => Promise<(repeat: number) => Promise<number>>;

/**
 * Borrows shop, partner and operator from the last valid sale, so the account set must hold at
 * least one.
 */
function postBill({ state }: Surroundings, count: number): SampleBill {
  const set = state.accountSet(ACCOUNT_SET);
  const book = bookOf(set);
  const { shopId, partnerId, operatorId } = book.validBills(saleKind).at(-1)!;
  const all = set.table(skus).all();
  // Keeps at most five SKUs of a style: the sixth finds its own style five places back and drops
  // out. This relies on the SKUs of a style standing together in the table.
  const chosen = all
    .filter(({ styleid, barcode }, index) => barcode && all[index - LINES_PER_STYLE]?.styleid !== styleid)
    .slice(0, count);
  const figures = { num: '1', price: '10', discount: '1', realprice: '10', total: '10', cost: '5' };
  const lines = chosen.map(({ styleid: styleId, colorid: colorId, sizeid: sizeId }) => {
    return { styleId, colorId, sizeId, ...figures, remark: '', uniCodes: [], extra: {} };
  });
  // Every line costs 10 for its single piece, so 500 lines total 5000.
  const { id } = book.post(saleKind, { shopId, partnerId, lines, total: String(10 * count) }, { operatorId });
  return { id, first: chosen[0]!, count };
}

async function openForm(client: ClientPage, { id, first }: SampleBill) {
  await client.navigate({ route: 'SaleBillForm', params: { id } });
  await client.page.getByTestId(`spu_${first.styleid}`).waitFor();
  await client.settle();
}

/** The key that confirms a quantity changes the store and the sums; a digit key changes only its own field. */
const keyPress: Scenario = async (client, bill) => {
  const { page } = client;
  const time = await scriptTimer(client);
  const field = page.getByTestId(`sku_${bill.first.styleid}_0_num`);
  await openForm(client, bill);
  return async (repeat) => {
    // Repeats 0 to 6 type 2 to 8. The line starts at 1, so each confirmation really changes the
    // quantity.
    const digit = String(2 + (repeat % 8));
    await field.click();
    await page.getByTestId(`key_${digit}`).click();
    // The key is located before the timing starts and then clicked by its coordinates, which keeps
    // the script of a locator's search out of the measured time.
    const { x, y } = (await page.getByTestId('key_confirm').boundingBox())!;
    await client.settle();
    const taken = await time(() => page.mouse.click(x + 10, y + 10));
    await field.getByText(digit).waitFor();
    return taken;
  };
};

const scan: Scenario = async (client, bill) => {
  await client.switchOn('pda_mode');
  await client.goTo({ route: 'HomeTab' });
  const time = await scriptTimer(client);
  await openForm(client, bill);
  return async (repeat) => {
    const taken = await time(() => client.scanWithKeys(bill.first.barcode));
    // Each scan adds one piece to the bill: with 500 lines the total reads 501 after repeat 0 and
    // 502 after repeat 1. Waiting for it keeps scans from overlapping and proves that none was
    // lost.
    await client.page.getByText(new RegExp(`^Total quantity:\\s*${bill.count + repeat + 1}$`)).waitFor();
    return taken;
  };
};

const opening =
  (route: string): Scenario =>
  async (client, { id }) => {
    const time = await scriptTimer(client);
    return async () => {
      // Only the navigation is timed. Going home and settling afterwards lets the next repeat
      // start from the same idle page.
      const taken = await time(() => client.navigate({ route, params: { id } }));
      await client.goHome();
      await client.settle();
      return taken;
    };
  };

function figure(name: string, scenario: Scenario, lineCount: number, pad: boolean): Figure {
  return {
    name,
    async measure(surroundings) {
      const bill = postBill(surroundings, lineCount);
      const options = { login: ENGLISH_LOGIN, language: 'en', pad };
      const client = await ClientPage.open(surroundings.browser, surroundings.url, options);
      try {
        await client.waitForLocalData();
        const repeatOnce = await scenario(client, bill);
        const times: number[] = [];
        for (let repeat = 0; repeat < REPEATS; repeat += 1) times.push(await repeatOnce(repeat));
        return median(times);
      } catch (error) {
        await client.shoot(`bench ${name}`);
        throw error;
      } finally {
        await client.close();
      }
    },
  };
}

/**
 * Both figures share the scenario and the `pad` setting, so their ratio reflects the number of
 * lines alone.
 */
const row = (work: string, scenario: Scenario, goal: string, pad = false): Measurement => ({
  ...figure(`${work}, bill of 500 lines`, scenario, 500, pad),
  unit: 'ms',
  reference: figure('5 lines', scenario, 5, pad),
  goal,
});

export const billRows = [
  // Only the pad's form edits quantities in place.
  row('Key press', keyPress, '2 x, 16 ms', true),
  row('Scan', scan, '2 x, 16 ms'),
  row('Opening the detail', opening('NewBillDetail'), '3 x'),
  row('Opening the form', opening('SaleBillForm'), '3 x'),
];
