import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { browserTest } from './browserTest';

browserTest(
  'the assistant is explained once, answers on its page, and stays off once it was switched off',
  async ({ client }) => {
    const { page, byId } = client;
    await client.see('Ask the assistant here');
    if (process.env['SHOTS']) await client.shoot('assistant-guide');
    await client.tap('Ask the assistant here');
    await client.goTo({ route: 'HomeTab' });
    await byId('home_assistant_btn').waitFor();
    await client.settle();
    expect(await page.getByText('Ask the assistant here').count()).toBe(0);

    await client.goTo({ route: 'AIPage' });
    await client.tap('Got it');
    await client.tap('How are today’s sales?');
    await page.getByText(/pieces were sold/).waitFor();
    if (process.env['SHOTS']) await client.shoot('assistant-chat');
    await client.tap('About the shop');
    await page.getByLabel('Main goods').fill('coats');
    await page.getByLabel('Prices start').fill('50');
    await page.getByLabel('Prices end').fill('100');
    if (process.env['SHOTS']) await client.shoot('assistant-settings');
    await client.tap('Save');
    await client.tap('Write a text for our new styles');
    await page.getByText('We sell coats at 50 - 100. Come and choose!').waitFor();

    await client.goTo({ route: 'HomeTab' });
    await byId('home_assistant_btn').click();
    // The switch is off until its setting is loaded.
    await page.getByRole('switch', { name: 'AI assistant', checked: true }).click();
    await client.settle();
    await client.goTo({ route: 'HomeTab' });
    await client.settle();
    // The local data may still have the earlier setting until the synchronisation has ended.
    await byId('home_assistant_btn').waitFor({ state: 'hidden' });
  },
  { language: 'en', login: ENGLISH_LOGIN, showsGuide: true },
);
