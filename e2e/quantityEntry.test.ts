/*
 * Tests typing quantities into the colour and size table of a style, where the on-screen keys take
 * up room that the fields need. Each test opens the table with its own set of colours and sizes,
 * types or taps, and then compares positions on the screen: the field against the keys, its
 * neighbours, or the tab underline. The sizes of the viewport are chosen by the tests, since the
 * layout depends on them.
 */
import type { Locator } from 'playwright-core';
import { browserTest } from './browserTest';
import type { ClientPage } from './ClientPage';

/** Opens the colour and size page of a style for a sale. */
async function openStyle(client: ClientPage, colorids: string, sizeids: string): Promise<void> {
  await client.waitForLocalData();
  await client.navigate({
    route: 'SelectMatDetail',
    params: { styleid: '10003', billType: 0, isFromBill: true, originModel: { colorids, sizeids } },
  });
}

browserTest(
  'the number keys keep their field in view, and a tap on a colour first takes what was typed',
  async ({ client }) => {
    const { page } = client;
    const field = (color: number, size: number) => page.getByTestId(`num_10003_${color}_${size}`);
    await openStyle(client, '2,3', '9,10,11,12,13,14,15,16,17,18');
    await field(2, 9).click();
    // Nine sizes, 9 to 17, get 2 pieces each, and the last Tab moves on to size 18.
    for (let size = 9; size < 18; size += 1) {
      await page.keyboard.press('2');
      await page.keyboard.press('Tab');
    }
    await client.settle();
    const [last, keys] = await Promise.all([
      field(2, 18).boundingBox(),
      page.getByTestId('keyboard_bar').boundingBox(),
    ]);
    // The field's lower edge must lie above the upper edge of the keys.
    expect(last!.y + last!.height).toBeLessThan(keys!.y);

    // This quantity isn't confirmed by Tab; the tap on the other colour has to take it. The sum is
    // then 9 x 2 + 15 = 33, and the new colour's field stays at 0.
    await page.keyboard.type('15');
    await page.getByTestId('color_3').click();
    await client.see('Selected 33');
    expect(await field(3, 18).textContent()).toBe('0');
  },
  { login: '13800000001', language: 'en' },
);

/** Whether a tap anywhere on the field reaches it. */
const isUncovered = (field: Locator) =>
  field.evaluate((element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    // Probes the middle of the field 2 pixels inside its upper and lower edge. If something covers
    // either point, the browser reports that element instead.
    return [y + 2, y + height - 2].every((edge) =>
      element.contains(document.elementFromPoint(x + width / 2, edge)),
    );
  });

browserTest(
  'on phones of any height, the sizes before and after the one that is typed into stay in view',
  async ({ client }) => {
    const { page } = client;
    const field = (size: number) => page.getByTestId(`num_10003_2_${size}`);
    await page.setViewportSize({ width: 360, height: 780 });
    await openStyle(client, '2,3,4,5,6,7,8', '9,10,11,12,13,14');
    for (const height of [780, 640, 512]) {
      await page.setViewportSize({ width: 360, height });
      await field(11).click();
      await client.settle();
      const around = await Promise.all([10, 11, 12].map((size) => isUncovered(field(size))));
      // The height is part of the comparison so that a failure tells which screen it was.
      expect([height, ...around]).toEqual([height, true, true, true]);
      // Puts the keys away, so that the next height starts with the tap that brings them up.
      await page.getByLabel('Hide').click();
      await client.settle();
    }
  },
  { login: '13800000001', language: 'en' },
);

/** Records the greatest width of the document. If a page that slides in makes it wider, focusing a field scrolls it. */
const watchWidth = `(function look() {
  globalThis.widest = Math.max(globalThis.widest ?? 0, document.documentElement.scrollWidth);
  requestAnimationFrame(look);
})()`;

browserTest(
  'on a small phone, upright and held sideways, the field stays in view while a quantity is typed',
  async ({ client }) => {
    const { page } = client;
    const middleOf = async (id: string) => {
      const { x, width } = (await page.getByTestId(id).boundingBox())!;
      return x + width / 2;
    };
    const num = page.getByTestId('num_10003_2_11');
    await page.setViewportSize({ width: 667, height: 300 });
    // Has to run before the table is opened, as it must see the width while the page slides in.
    await page.evaluate(watchWidth);
    await openStyle(client, '2', '9,10,11');
    await client.settle();
    expect(await page.evaluate('widest')).toBe(667);
    for (const [width, height, quantity] of [
      [667, 300, '12'],
      [300, 500, '345'],
      // The sums above the keys are long now.
      [300, 500, '98765'],
    ] as const) {
      await page.setViewportSize({ width, height });
      await num.click();
      await client.settle();
      expect(await isUncovered(num)).toBe(true);
      // After the screen is turned, the underline must have moved along with its tab.
      expect(await middleOf('tab-underline')).toBeCloseTo(await middleOf('tab-item_0'), 0);
      for (const key of [...quantity, 'confirm']) await page.getByTestId(`key_${key}`).click();
      // The space after the number keeps 12 from matching a longer one. Each round must replace
      // the quantity of the round before: 345, not 12345.
      await client.see(`Selected ${quantity} `);
    }
  },
  { login: '13800000001', language: 'en' },
);
