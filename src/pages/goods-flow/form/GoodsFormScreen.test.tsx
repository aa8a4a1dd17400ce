/*
 * Drives the goods form as a user would, against a local server whose recorded calls show what was
 * really sent. The tests cover saving with a prefill, stock limits and disabling, typed prices,
 * repeated saves on one form, fresh categories, edits of several styles and recovery after the app
 * has ended. Most steps wait for a text or test id before acting, because the form loads and saves
 * asynchronously.
 */
import { goodsOps } from '@client/contract/goods';
import { imagePicker } from '@client/platform/image-picker/simulator';
import { tapAndType } from '@client/vek-component/testing/typeText';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { changeAppState } from '@/app/testing/changeAppState';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, killAndRelaunch, renderPage } from '@/app/testing/renderPage';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { goodsClasses } from '../../../../local-server/seed/dictionaries';
import { writePictures } from '../upload-queue/testPictures';

/**
 * Waits for the text to appear before pressing it, so it can follow a step that opens a page or
 * dialog.
 */
const press = async (text: string | RegExp) => fireEvent.press(await screen.findByText(text));

test("a partner's line is saved only with a colour and a size, and is handed back", async () => {
  const onSaveSuccess = jest.fn();
  // The size M exists and is matched, while the colour does not, so the form shows one automatic
  // match and still has to refuse the save.
  const selvoPrefill = { code: 'P1', name: 'Partner shirt', colorName: 'No such colour', sizeName: 'M' };
  const service = await renderPage('GoodsForm', { selvoPrefill, onSaveSuccess });
  await screen.findByText('Matched automatically');
  await press('Save');
  await screen.findByText(/choose a colour and a size/);
  expect(service.callsOf(goodsOps.save)).toEqual([]);

  await press('Select colour');
  await press('黑色');
  await press(/^Confirm/);
  // The button ignores a press that comes soon after the refused one.
  await waitFor(() => {
    // Presses again only while no save has been recorded, so the retries cannot themselves cause a
    // second one.
    if (!service.callsOf(goodsOps.save).length) fireEvent.press(screen.getByText('Save'));
    expect(service.callsOf(goodsOps.save)).toHaveLength(1);
  });
  await waitFor(() => expect(currentRoute().name).not.toBe('GoodsForm'));
  // The result carries the colour that was picked by hand, not the one the prefill asked for, and
  // the size that was matched.
  expect(onSaveSuccess.mock.calls).toMatchObject([
    [{ styleId: '10301', code: 'P1', name: 'Partner shirt', colorName: '黑色', sizeNames: ['M'] }],
  ]);
});

test('stock limits cannot be confirmed after a failed load; disabling asks first', async () => {
  const enableStateChangeHandler = jest.fn();
  const service = await renderPage('GoodsForm', { id: '10003', enableStateChangeHandler });
  service.fail(goodsOps.stockLimits, { code: -1, msg: 'Busy' });
  await press('Stock limits');
  await screen.findByText('Busy');
  // With the limits not loaded there must be nothing to confirm; the button appears only after the
  // retry.
  expect(screen.queryByText('Confirm')).toBeNull();
  await press('Try again');
  await press('Confirm');

  // The confirmed limits count as an unsaved change, so two questions follow: one about the
  // changes, one about disabling. The server must not be called before the second is answered.
  await press('Disable');
  await screen.findByText(/changes are not saved/);
  await press('Confirm');
  await screen.findByText('Disable these goods?');
  expect(service.callsOf(goodsOps.disable)).toEqual([]);
  await press('Confirm');
  await waitFor(() => expect(enableStateChangeHandler).toHaveBeenCalledWith('10003'));
});

// Typing 9.9 as the purchase price makes the rules propose a higher stdprice1. The typed text must
// then survive the blur exactly, with or without decimals.
test.each(['20', '19.95'])('a typed price of %s takes the place of the proposed one', async (typed) => {
  await renderPage('GoodsForm', undefined, { login: ENGLISH_LOGIN });
  // The pattern matches any text, even an empty one, and the lookup runs anew each time, so it
  // returns the input as currently rendered.
  const input = (key: string) => within(screen.getByTestId(`goods_${key}`)).getByDisplayValue(/.*/);
  await screen.findByTestId('goods_purprice');
  tapAndType(() => input('purprice'), '9.9');
  await waitFor(() => expect(Number(input('stdprice1').props.value)).toBeGreaterThan(9.9));
  tapAndType(() => input('stdprice1'), typed);
  await act(async () => fireEvent(input('stdprice1'), 'blur'));
  expect(input('stdprice1').props.value).toBe(typed);
});

test('a style typed over the one that was just saved replaces it only on request', async () => {
  const service = await renderPage('GoodsForm', undefined, { login: ENGLISH_LOGIN });
  const saves = () => service.callsOf(goodsOps.save).map(({ params }) => params);
  const enter = async (key: string, text: string) => {
    const field = within(await screen.findByTestId(`goods_${key}`)).getByDisplayValue(/.*/);
    fireEvent.changeText(field, text);
    fireEvent(field, 'blur');
  };
  await enter('code', 'N1');
  await enter('name', 'Shirt');
  await pressText('Save');
  // Declines the offered next step, which leaves the form open on the style just saved.
  await pressText('Cancel');
  await screen.findByText('Edit style');

  await enter('code', 'N2');
  await pressText('Save');
  // N2 was typed over the saved N1, so the form asks whether N1 should change or a new style is
  // meant.
  await screen.findByText('Change N1');
  await pressText('New style');
  await screen.findByText('New style');
  // Choosing a new style only prepares the copy; the count stays at one until Save is pressed
  // again.
  expect(saves()).toHaveLength(1);
  await pressText('Save');
  await pressText('Cancel');

  await enter('code', 'N3');
  await pressText('Save');
  await pressText('Change N2');
  // Three saves in order: N1 and N2 are added, and N3 is an edit because the user chose to change
  // N2.
  await waitFor(() =>
    expect(saves()).toMatchObject([
      { jsonparam: { code: 'N1', action: 'add' } },
      { jsonparam: { code: 'N2', action: 'add' } },
      { jsonparam: { code: 'N3', action: 'edit' } },
    ]),
  );
});

test('a category that a colleague has just added can be chosen', async () => {
  const service = await renderPage('GoodsForm', undefined, { login: ENGLISH_LOGIN });
  await screen.findByTestId('goods_classid');
  const categories = service.state.accountSet('7007').table(goodsClasses);
  // Added on the server after the form has opened, so the list can show it only by asking for new
  // records.
  categories.add({ ...categories.all()[0]!, id: '', name: 'Ponchos' });
  await press('Category');
  await press('Ponchos');
  await within(await screen.findByTestId('goods_classid')).findByText('Ponchos');
});

// Removing the brand and leaving it alone are different choices here: None is shown as a value of
// its own, and clearing the row returns it to No change.
test('an edit of several styles says so when it removes their brand', async () => {
  await renderPage('GoodsForm', { ids: '10003,10004' });
  const row = () => within(screen.getByTestId('goods_brandid'));
  await press('Brand');
  await press('None');
  await waitFor(() => row().getByText('None'));
  fireEvent.press(row().getByTestId('clear_value'));
  await waitFor(() => row().getByText('No change'));
});

const photo = async () => ({ uri: (await writePictures('shirt'))[0]!, width: 100, height: 100 });

// The first case recovers a photo in an otherwise empty form. The second also needs the draft,
// which holds the typed texts and the earlier picture.
test.each([
  ['only the photo', {}],
  ['the photo, an earlier one and what was typed', { code: 'N7', name: 'Shirt' }],
])('the system ends the app while its camera is open: %s', async (_, typed) => {
  await renderPage('GoodsForm', undefined, { login: ENGLISH_LOGIN });
  const input = async (key: string) =>
    within(await screen.findByTestId(`goods_${key}`)).getByDisplayValue(/.*/);
  const openCamera = async () => {
    // Takes the last add button, as more than one can be on the page.
    fireEvent.press((await screen.findAllByTestId('add_picture')).at(-1)!);
    await pressText('Take a photo');
  };
  const isTyped = Object.keys(typed).length > 0;
  if (isTyped) {
    // This picture arrives normally before the app ends, so it must come back with the draft as
    // picture_0.
    imagePicker.next = [await photo()];
    await openCamera();
    await screen.findByTestId('picture_0');
  }
  for (const [key, text] of Object.entries(typed)) fireEvent.changeText(await input(key), text);
  await openCamera();
  changeAppState('background');
  await killAndRelaunch(ENGLISH_LOGIN);
  // Hands over the photo after the relaunch, as a picker does when the app was ended while the
  // camera was open.
  imagePicker.lost = [await photo()];

  await act(async () => master_navigate('GoodsForm'));
  if (isTyped) {
    await screen.findByText(/unsaved entries.*Shirt/s);
    await pressText('Carry on');
  }
  // Pictures are numbered from 0: with the earlier one restored, the recovered photo is picture_1;
  // alone it is picture_0.
  await screen.findByTestId(isTyped ? 'picture_1' : 'picture_0');
  for (const [key, text] of Object.entries(typed)) expect((await input(key)).props.value).toBe(text);
});
