import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { browserTest } from './browserTest';

const SECONDS_BETWEEN_KEYS = 0.01;

browserTest(
  'a scanner that types like a keyboard counts its piece while the cursor is in the note',
  async ({ client }) => {
    const { page } = client;
    await client.switchOn('pda_mode');
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm' });
    const note = page.getByLabel('Note', { exact: true });
    await note.fill('By noon');

    // The keys carry their own timestamps, because a busy machine is slower than a scanner.
    const devTools = await page.context().newCDPSession(page);
    const start = Date.now() / 1000;
    for (const [index, key] of [...'6900000000014', 'Enter'].entries()) {
      const event = {
        key,
        text: key === 'Enter' ? '\r' : key,
        timestamp: start + index * SECONDS_BETWEEN_KEYS,
      };
      await devTools.send('Input.dispatchKeyEvent', { ...event, type: 'keyDown' });
      await devTools.send('Input.dispatchKeyEvent', { ...event, type: 'keyUp' });
    }
    await client.byId('spu_10001').waitFor();
    expect(await note.inputValue()).toBe('By noon');
  },
  { language: 'en' },
);
