import { setTimeout } from 'node:timers/promises';
import { browserTest } from './browserTest';

browserTest(
  'a property that is ticked, required and dragged into the first group leads the goods form',
  async ({ client }) => {
    const { page } = client;
    const topOf = async (text: string) => (await page.getByText(text).last().boundingBox())!.y;
    await client.goTo({ route: 'GoodsPropsCustom' });
    const require = page.getByTestId('require-customizeProps.weight');
    // One event each: on a busy machine a press and its release can be so far apart that the page sees a held press.
    await page.getByText('Fabric weight').dispatchEvent('click');
    await require.dispatchEvent('click');
    await require.getByText('Make optional').waitFor();

    await page.getByText('Fabric weight').hover();
    await page.mouse.down();
    // The hint appears when the first drag starts.
    await client.see('Got it');
    await page.mouse.move(100, 70, { steps: 20 });
    // The page scrolls only while the pointer moves, as a finger always does.
    for (let y = 70; (await topOf('Group 1')) < 40; y = 141 - y) {
      await page.mouse.move(100, y);
      await setTimeout(50);
    }
    await page.mouse.move(100, 120, { steps: 5 });
    await page.mouse.up();
    await client.tap('Got it');
    await client.tap('Save');
    await client.see('Saved');

    await client.navigate({ route: 'GoodsForm' });
    await client.see('Fabric weight*');
    expect(await topOf('Fabric weight*')).toBeLessThan(await topOf('Style no.*'));
  },
  { language: 'en', login: '13800000015' },
);
