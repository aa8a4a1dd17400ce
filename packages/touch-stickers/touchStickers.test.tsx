/*
 * Drives the package's flow against a sample host, then checks two helpers directly. The flow
 * tests open a page, press texts and fill fields by label, then read the screen or the stickers
 * that the handler holds. The helper tests cover generated text and the merging of objects.
 */
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { DefaultConfig } from './contract/Config';
import { deepMerge } from './contract/deepMerge';
import { defaultOther } from './contract/TouchStickerContext';
import { textOf } from './generateText';
import { SampleHandler } from './sample/SampleHandler';
import { TouchStickerFlow } from './TouchStickerFlow';
import type { TouchStickerPages } from './usePackageNavigation';

// Jest moves this call above the imports, so the factory has to load the mock with `require`.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

/**
 * Returns the handler so that a test can look at what was stored.
 */
function open(page: keyof TouchStickerPages, code?: string) {
  const config = new DefaultConfig();
  const handler = new SampleHandler();
  config.handler = handler;
  render(
    <NavigationContainer>
      <TouchStickerFlow page={page} code={code} config={config} other={defaultOther} onBack={() => {}} />
    </NavigationContainer>,
  );
  return handler;
}

/**
 * Waits for the text, then takes the last match: pages lower in the stack may still be mounted
 * with the same text.
 */
const press = async (text: string) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);

test('saving ends the edit of a link and keeps what was typed last', async () => {
  const handler = open('TouchStickerDetails', 'S1');
  await press('Follow us');
  fireEvent.changeText(await screen.findByLabelText('Title'), 'Our page');
  fireEvent(screen.getByLabelText('Title'), 'blur');
  // No blur follows this change, unlike the one to the title, so Save alone has to pick up the
  // link.
  fireEvent.changeText(screen.getByLabelText('Paste the link to your page'), 'https://a.b');
  await press('Save');
  await screen.findByText('Our page');
  expect(handler.stickers.get('S1')?.funcs?.[0]).toMatchObject({ title: 'Our page', link: 'https://a.b' });
});

test('a topic list takes ten topics, and keeps the eleventh in its field', async () => {
  open('TouchStickerDetails', 'S1');
  await press('Tell your friends');
  const [field] = await screen.findAllByLabelText('Enter a topic');
  // The entries have blanks around them; the tenth appears as `#topic 10`, without them.
  for (let count = 1; count <= 11; count += 1) {
    fireEvent.changeText(field!, ` topic ${count} `);
    fireEvent(field!, 'submitEditing');
  }
  expect(screen.getByText('Topics (10/10)')).toBeTruthy();
  expect(screen.getByText('#topic 10')).toBeTruthy();
  // The refused entry stays exactly as typed, blanks included.
  expect(field).toHaveProp('value', ' topic 11 ');
});

test('a host without a page for bound stickers gets the one of the package, and the list shows the sticker', async () => {
  const handler = open('TouchStickerRecords');
  await press('Bind a sticker');
  // The second choice is the sticker whose functions are copied.
  fireEvent.press((await screen.findAllByText('Please choose'))[0]!);
  await press('Mill Lane');
  await press('Confirm');
  await press('Bind');
  await press('Set it up');
  await screen.findByText('Follow us');
  expect(handler.stickers.get('S2')?.shopName).toBe('Mill Lane');
  // Takes the last back button, for the same reason as in `press`.
  fireEvent.press(screen.getAllByLabelText('Go back').at(-1)!);
  await screen.findByText('Mill Lane');
});

test('generated text keeps its line breaks and leaves out an incomplete event', () => {
  // The first event ends at the blank line and gives 'New'. The second loses one blank after the
  // colon and keeps the other, and its two data lines are joined by a line break: ' coats\ntoday'.
  // No blank line ends the third, so 'at the' is missing.
  expect(textOf('data: New\r\n\r\ndata:  coats\ndata: today\n\ndata: at the')).toBe('New coats\ntoday');
});

// In order: nested keys merge; an empty object changes nothing; undefined keeps the base value
// while null and 0 replace it; an array replaces an object; an object replaces a number.
test.each([
  [{ a: { b: 1, c: 2 } }, { a: { b: 3 } }, { a: { b: 3, c: 2 } }],
  [{ a: { b: 1 } }, { a: {} }, { a: { b: 1 } }],
  [
    { a: 1, b: 2, c: 3 },
    { a: undefined, b: null, c: 0 },
    { a: 1, b: null, c: 0 },
  ],
  [{ a: { b: 1 } }, { a: [1] }, { a: [1] }],
  [{ a: 1 }, { a: { b: 2 } }, { a: { b: 2 } }],
])('%j changed by %j is %j', (base, override, merged) => {
  expect(deepMerge<object>(base, override)).toEqual(merged);
});
