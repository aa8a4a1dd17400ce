/*
 * Renders the real page through renderPage and drives it by its visible texts and row test IDs,
 * then checks which requests reached the simulated service or what the screen shows. The small
 * helpers deal with timing: they wait for a text before pressing it, repeat a press that was
 * ignored, and wait for a menu to close. Tests that need special data change the service before
 * the page opens. The last test uses the pad layout, where the list and the open style are on
 * screen together.
 */
import { EventTypes } from '@client/base/events/EventTypes';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { cloudBillOps, goodsOps } from '@client/contract/goods';
import { chatApp } from '@client/platform/chat-app/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';

/**
 * Takes the last match, because a text can be on screen more than once, such as "Batch actions" in
 * the header and as the title of the menu it opens.
 */
const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const pressStyle = async (id: string) => fireEvent.press(await screen.findByTestId(`style-${id}`));

/** A button ignores a press that follows the last one closely. */
const pressUntil = (button: string, shown: string | RegExp) =>
  waitFor(() => {
    // Presses only while the expected text is missing, so a retry cannot press again once the
    // question has appeared.
    if (!screen.queryByText(shown)) fireEvent.press(screen.getAllByText(button).at(-1)!);
    expect(screen.getByText(shown)).toBeTruthy();
  });

/** From the header, or from the bar once rows are being checked. */
async function chooseAction(menu: 'Batch actions' | 'More', action: string) {
  await press(menu);
  await press(action);
  // The menu has to be gone before the next press, or its entry and the bar's button of the same
  // name would both match. "More" shows that the bar has taken over.
  await waitFor(() => expect(screen.queryByText('Cancel')).toBeNull());
  await screen.findByText('More');
}

test('a style opens its detail, which can take it off the list; a change reloads as much as needed', async () => {
  const service = await renderPage('GoodsList', undefined);
  // A reload of one style sends no page number, so it is listed as "single"; page loads are listed
  // by their number.
  const asked = () => service.callsOf(goodsOps.list).map(({ params }) => params.curpageno ?? 'single');
  await screen.findByTestId('style-10299');
  act(() => emitOnBoth(EventTypes.GoodsDidChangedEvent, { pk: '10299' }));
  await waitFor(() => expect(asked()).toContain('single'));
  // The index of the next request: with 3 requests so far, asked()[3] is the one caused by the
  // second event.
  const before = asked().length;
  act(() => emitOnBoth(EventTypes.GoodsDidChangedEvent, { pk: '10299', fileid: '1' }));
  await waitFor(() => expect(asked()[before]).toBe('1'));

  await pressStyle('10299');
  expect(currentRoute()).toMatchObject({ name: 'GoodsDetails', params: { id: '10299' } });
  const { enableStateChangeHandler } = currentRoute().params as {
    enableStateChangeHandler(id: string): void;
  };
  // Calls the callback that the list handed over as a route param, as the detail would after a
  // change of state.
  act(() => enableStateChangeHandler('10299'));
  // The list is now behind the detail. Without includeHiddenElements the query would skip its rows
  // and the check would pass even if the row were still there.
  expect(screen.queryByTestId('style-10299', { includeHiddenElements: true })).toBeNull();
});

test('the warehouse application, whose form has no names, adds no styles', async () => {
  await renderPage('GoodsList', undefined, { login: '13800000020' });
  // Waits for rows first, so that a missing button cannot be explained by a page that is still
  // loading.
  await screen.findAllByTestId(/^style-/);
  expect(screen.queryByLabelText('Add')).toBeNull();
});

test('a disabled style is left out of the catalogue after a question, and only it is enabled', async () => {
  const row = (id: string, flag: string) => ({
    id,
    flag,
    code: `C${id}`,
    name: 'Coat',
    fileid: '',
    invnum: '0',
  });
  const service = await renderPage('GoodsList', undefined, {
    beforeOpen(service) {
      service.state.accountSet('7001').params.set('marketed_shop', '1');
      // Flag "0" is an enabled style and "1" a disabled one.
      service.change(goodsOps.list, { dataList: [row('10039', '0'), row('10040', '1')] });
    },
  });
  const listed = () => service.callsOf(cloudBillOps.list).map(({ params }) => params.jsonParam);
  await chooseAction('Batch actions', 'Add to catalogue');
  // Nothing is checked yet, so the action asks for a selection and sends no request.
  await press('Add to catalogue');
  await screen.findByText('Please select goods that are in use');
  await pressStyle('10039');
  await pressStyle('10040');
  await pressUntil('Add to catalogue', /disabled: C10040\./);
  await press('Continue');
  await screen.findByText('Added to the catalogue');
  expect(listed()).toMatchObject([{ styleIds: '10039' }]);

  // Only 10039 was unchecked by the success. 10040 is still checked, and changing the action keeps
  // the checks, so Enable applies to 10040 alone.
  await chooseAction('More', 'Enable');
  await press('Enable');
  await screen.findByText('Confirm Enable?');
  await press('Confirm');
  await screen.findByText('Add these goods to the catalogue too?');
  expect(service.callsOf(goodsOps.enable).map(({ params }) => params.pk)).toEqual(['10040']);
  await press('Confirm');
  await waitFor(() => expect(listed()[1]).toMatchObject({ styleIds: '10040' }));
});

test('styles that were shared are not shared with the next customer', async () => {
  const row = (id: string) => ({ id, flag: '0', code: `C${id}`, name: 'Coat', fileid: id, invnum: '0' });
  // The simulator is shared by the module and collects shares, so earlier ones would spoil the
  // counts below.
  chatApp.reset();
  const service = await renderPage('GoodsList', undefined, {
    beforeOpen: (opened) => opened.change(goodsOps.list, { dataList: [row('10039')] }),
  });
  await chooseAction('Batch actions', 'Share');
  await pressStyle('10039');
  await pressText('Share');
  await waitFor(() => expect(chatApp.shares).toHaveLength(1));
  // The new answer no longer contains 10039, so a check left on it would be invisible in the list.
  service.change(goodsOps.list, { dataList: [row('10040')] });
  fireEvent.changeText(screen.getByPlaceholderText('Style no. or name'), '10040');
  await pressStyle('10040');
  await pressText('Share');
  await waitFor(() => expect(chatApp.shares).toHaveLength(2));
  // A second share with two images would mean that 10039 had stayed checked.
  expect(chatApp.shares.map(({ content }) => content.images?.length)).toEqual([1, 1]);
});

test('on a pad, the open style shows what was changed for several styles', async () => {
  await renderPage('GoodsList', undefined, {
    pad: true,
    beforeLaunch({ state }) {
      const { params } = state.accountSet('7001');
      // Has to be set before the store is constructed, which reads it once to decide which batch
      // actions are offered.
      params.set('sc_enableSkuPrice', '0');
      params.set('marketed_shop', '1');
    },
  });
  await pressStyle('10299');
  await screen.findByText('To the bill');
  await pressText('Batch actions');
  await pressText('Adjust prices');
  await waitFor(() => expect(screen.queryByText('Cancel')).toBeNull());
  // While an action is chosen, a press checks the row and leaves the open style as it is.
  await pressStyle('10299');
  await pressText('Adjust prices');
  fireEvent.changeText((await screen.findAllByPlaceholderText('Unchanged'))[1]!, '765');
  await pressText('Save');
  await screen.findByText('765');
  // The next prices are for other styles.
  await pressText('Adjust prices');
  await screen.findByText('Please select goods');

  // Ends checking, which also brings "Batch actions" back to the header in place of "Done".
  await pressText('Done');
  await pressText('Batch actions');
  await pressText('Add to catalogue');
  await waitFor(() => expect(screen.queryByText('Cancel')).toBeNull());
  await pressStyle('10299');
  await pressText('Add to catalogue');
  await screen.findByText('Added to the catalogue');
  await pressText('Share');
  await screen.findByText('Share mini program');
});
