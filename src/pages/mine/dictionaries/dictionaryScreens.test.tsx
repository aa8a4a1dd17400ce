/*
 * Opens real pages by route against the local service and drives them by visible text and labels,
 * as a user would. Picking pages get a callback, and the tests check what it receives and whether
 * the page closes. Some tests alter the service or the device's database before the page opens, to
 * reproduce data that has not arrived yet.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { syncBaseData } from '@client/contract/baseData';
import { permissionMap } from '@client/contract/permissions';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { colorEntries } from '../../../../local-server/seed/dictionaries';
import type { TestService } from '../../../../local-server/testing';

/**
 * The tests look elements up by their English texts, so they need an account that shows the app in
 * English.
 */
const ENGLISH = { login: '13800000015' };

/** A colleague has just added a colour. */
const WITH_JADE = {
  ...ENGLISH,
  // Runs before the page opens and changes the service's data alone, so the device does not know
  // the colour yet. Copying White keeps the new colour in an existing group.
  beforeOpen({ state }: TestService) {
    const colors = state.accountSet('7007').table(colorEntries);
    colors.add({ ...colors.get('3'), id: '', sid: 'jade', name: 'Jade' });
  },
};

/**
 * Waits for the text to appear and takes the last match if there are several. The async act lets
 * the updates that follow the press finish before the test goes on.
 */
async function press(text: string | RegExp) {
  const element = (await screen.findAllByText(text)).at(-1)!;
  await act(async () => fireEvent.press(element));
}

test('picking colours returns the preselected and the tapped ones, and offers no add tile without the right', async () => {
  const callback = jest.fn();
  await renderPage(
    'ColorSizeEdit',
    { editType: 0, ids: '27', callback },
    { ...ENGLISH, withoutRights: [permissionMap.goodsProperty.color.add.id] },
  );
  await press('White');
  expect(screen.queryByLabelText('Add Neutrals')).toBeNull();
  // The button counts the preselected colour 27 and the tapped White.
  await press('Confirm (2)');
  // The nesting reads as one call with one argument, a list of two colours, the preselected one
  // first.
  expect(callback.mock.calls).toMatchObject([[[{ sid: '27' }, { sid: '3', name: 'White' }]]]);
});

test('a colour that a colleague has just added is listed, and stays chosen where a style has it', async () => {
  const callback = jest.fn();
  await renderPage('ColorSizeEdit', { editType: 0, ids: 'jade', callback }, WITH_JADE);
  // Jade reaches the page from the service, so the test waits for it before tapping.
  await screen.findByText('Jade');
  await press('White');
  await press('Confirm (2)');
  expect(callback.mock.calls).toMatchObject([[[{ sid: 'jade' }, { sid: '3' }]]]);
});

test('a page of colours that the device did not have closes without a question if nothing was chosen', async () => {
  await renderPage('ColorSizeEdit', { editType: 0, ids: '3,jade', callback() {} }, WITH_JADE);
  // Waits until both ids are counted. A colour that arrives late must not pass for a change by the
  // user, or leaving would ask for confirmation.
  await screen.findByText('Confirm (2)');
  await act(async () => fireEvent.press(screen.getByLabelText('Back')));
  await waitFor(() => expect(currentRoute().name).not.toBe('ColorSizeEdit'));
});

// Each row finds its target in its own way: the add tile has only a label, while a colour shows
// its name.
test.each([
  ['a new colour', () => screen.findAllByLabelText('Add Neutrals'), 'Add colour'],
  ['an existing one', () => screen.findAllByText('White'), 'Edit colour'],
])('the dialog of %s says what it does', async (_, find, title) => {
  await renderPage('ColorSizeEdit', { editType: 0 }, ENGLISH);
  const target = (await find()).at(-1)!;
  await act(async () => fireEvent.press(target));
  await screen.findByText(title);
});

test('a single choice returns the tapped size alone', async () => {
  const callback = jest.fn();
  await renderPage(
    'ColorSizeEdit',
    { editType: 1, ids: '2', isEdit: false, isSingle: true, callback },
    ENGLISH,
  );
  // No confirm follows, because the tap itself returns the size and closes the page. The
  // preselected size 2 is replaced, not added to.
  await press('XL');
  expect(callback.mock.calls).toMatchObject([[[{ name: 'XL' }]]]);
  expect(currentRoute().name).not.toBe('ColorSizeEdit');
});

test('a parent category is marked only if it is chosen itself, and a tap on a partly chosen one clears its branch', async () => {
  const callback = jest.fn();
  const selectedItems = [{ code: 101, value: 'T-shirts' }];
  await renderPage('CategoryMultiCheck', { selectedItems, callback }, ENGLISH);
  const women = () => screen.getByRole('checkbox', { name: /Women/ });
  await screen.findByText('Women');
  // One of its subcategories is chosen, which must not show as a full check on the parent.
  expect(women()).not.toBeChecked();
  await press('Women');
  await press('Shirts');
  expect(women()).toBePartiallyChecked();
  await press('Women');
  await press('Children');
  await press('Confirm');
  // Nothing from the Women branch may be left. The tap on Children chooses its whole branch, which
  // makes four codes.
  expect(callback.mock.calls[0][0].selectedItems.map(({ code }: { code: string }) => code)).toEqual([
    '300',
    '301',
    '302',
    '303',
  ]);
});

test('a standard added from its picker is listed and can be picked', async () => {
  const completeHanlder = jest.fn();
  await renderPage('GoodsExecStandardList', { mode: 'select', completeHanlder }, ENGLISH);
  await press('Add');
  fireEvent.changeText(await screen.findByPlaceholderText('Enter name'), 'EN 14682');
  await press('Save');
  // The save leads back to the picker, and the new standard must be tapped there and not on the
  // form.
  await waitFor(() => expect(currentRoute().name).toBe('GoodsExecStandardList'));
  await press('EN 14682');
  expect(completeHanlder.mock.calls).toMatchObject([[[{ title: 'EN 14682', originData: { sid: '4' } }]]]);
});

test.each([
  ['ColorSizeEdit', { editType: 0 }, 'White'],
  ['Category', undefined, 'Women'],
] as const)(
  '%s opened during the first sync shows that it is loading, then its entries',
  async (route, params, entry) => {
    await renderPage(route, params, {
      ...ENGLISH,
      // Emptying the database puts the device in the state before its first sync. The delay keeps
      // the picker's own request from filling the page before the loading rows are checked.
      async beforeOpen(service) {
        await container.resolve(DBSyncSvc).clearData();
        // The picker fetches new colours by itself.
        service.delay(syncBaseData, 1000, 2);
      },
    });
    await screen.findByTestId('loading-rows');
    // The data must be stored before the event goes out, as the event tells the open page that it
    // can read it.
    await act(async () => {
      await container.resolve(DBSyncSvc).syncData();
      EventBus.emit(EventTypes.DBSyncFirstTimeFinished);
    });
    await screen.findByText(entry);
  },
);
