import { ClientPage } from '../../e2e/ClientPage';
import type { AccountSet } from '../../local-server/core/AccountSet';
import { colorEntries, sizeEntries } from '../../local-server/seed/dictionaries';
import { styles } from '../../local-server/seed/goods';
import type { Measurement } from '../measurement';

const LOGIN = '13800000001';
const ACCOUNT_SET = '7001';

/** A style of new colours. Returns its id and the test id of its first quantity field. */
function addStyle(set: AccountSet, colorCount: number, sizeCount: number) {
  const colors = set.table(colorEntries);
  const colorIds = Array.from({ length: colorCount }, (_, index) => {
    const sid = String(9000 + index);
    return colors.add({ ...colors.all()[1]!, id: sid, sid, name: `Colour ${index + 1}` }).sid;
  });
  const sizeIds = set
    .table(sizeEntries)
    .all()
    .slice(1, sizeCount + 1)
    .map(({ sid }) => sid);
  const table = set.table(styles);
  const { id } = table.add({
    ...table.get('10003'),
    id: '',
    colorids: colorIds.join(),
    sizeids: sizeIds.join(),
  });
  return { id, field: `num_${id}_${colorIds[0]}_${sizeIds[0]}` };
}

/** Runs in the page: the median script time of a press, up to the end of its render. */
const timePresses = (testID: string) => `(async () => {
  const button = document.querySelector('[data-testid="${testID}"]');
  const times = [];
  for (let press = 0; press < 200; press += 1) {
    await new Promise(requestAnimationFrame);
    const start = performance.now();
    button.click();
    for (let turn = 0; turn < 5; turn += 1) await Promise.resolve();
    times.push(performance.now() - start);
    if (!button.parentElement.textContent.includes(String(press + 1))) throw new Error('The press was not rendered in time.');
  }
  return times.sort((a, b) => a - b)[times.length >> 1];
})()`;

/** The plus key, which changes the store and the sums; a digit key changes only its own field. */
function keyPress(colorCount: number, sizeCount: number, allColors: boolean): Measurement {
  return {
    name: `Key press, ${colorCount} x ${sizeCount}, ${allColors ? 'all colours' : 'one colour'}`,
    unit: 'ms',
    async measure({ browser, url, state }) {
      const { id, field } = addStyle(state.accountSet(ACCOUNT_SET), colorCount, sizeCount);
      const client = await ClientPage.open(browser, url, { login: LOGIN, language: 'en' });
      try {
        await client.waitForLocalData();
        await client.navigate({
          route: 'SelectMatDetail',
          params: { styleid: id, billType: 0, isFromBill: true },
        });
        await client.page.getByTestId('num_all').waitFor();
        await client.tap('View');
        // Every SKU holds a quantity, except the one that is measured.
        await client.page.getByTestId('num_all_plus').click();
        await client.page.getByTestId(`${field}_minus`).click();
        if (!allColors) await client.tap('View');
        await client.settle();
        return await client.page.evaluate<number>(timePresses(`${field}_plus`));
      } finally {
        await client.close();
      }
    },
  };
}

export const quantityEntryRows = [false, true].flatMap((allColors) => [
  keyPress(2, 3, allColors),
  keyPress(30, 12, allColors),
]);
