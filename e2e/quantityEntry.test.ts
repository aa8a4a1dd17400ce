import { browserTest } from './browserTest';

browserTest(
  'the number keys keep their field in view, and a tap on a colour first takes what was typed',
  async ({ client }) => {
    const { page } = client;
    const field = (color: number, size: number) => page.getByTestId(`num_10003_${color}_${size}`);
    const originModel = { colorids: '2,3', sizeids: '9,10,11,12,13,14,15,16,17,18' };
    await client.waitForLocalData();
    await client.navigate({
      route: 'SelectMatDetail',
      params: { styleid: '10003', billType: 0, isFromBill: true, originModel },
    });
    await field(2, 9).click();
    for (let size = 9; size < 18; size += 1) {
      await page.keyboard.press('2');
      await page.keyboard.press('Tab');
    }
    await client.settle();
    const [last, keys] = await Promise.all([
      field(2, 18).boundingBox(),
      page.getByTestId('keyboard_bar').boundingBox(),
    ]);
    expect(last!.y + last!.height).toBeLessThan(keys!.y);

    await page.keyboard.type('15');
    await page.getByTestId('color_3').click();
    await client.see('Selected 33');
    expect(await field(3, 18).textContent()).toBe('0');
  },
  { login: '13800000001', language: 'en' },
);
