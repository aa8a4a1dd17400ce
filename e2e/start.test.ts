import { browserTest } from './browserTest';

const CHINESE = /\p{Script=Han}/u;

browserTest('the client starts in the language that was chosen last', async ({ client }) => {
  const readPage = async () => {
    await client.page.locator('#root :text-matches("\\\\S")').first().waitFor();
    return client.page.locator('#root').innerText();
  };
  expect(await readPage()).toMatch(CHINESE);
  await client.chooseLanguage('en');
  await client.goTo();
  expect(await readPage()).not.toMatch(CHINESE);
});
