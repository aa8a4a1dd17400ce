/*
 * Renders forms of a single item and checks what simulated touches and typing write back to the
 * store's row or show on screen. show() builds the store and the tree, press() fires a touch and
 * waits out a transition, and item() reads the row. Other pages are not really opened: a mocked
 * navigation push records their parameters, and a test calls the callbacks it finds there as the
 * page would. The container, the push mock and the simulators are shared by the tests, so state
 * changed in one can reach the next.
 */
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { clipboard } from '@client/platform/clipboard/simulator';
import { imagePicker } from '@client/platform/image-picker/simulator';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { ReactTestInstance } from 'react-test-renderer';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';
import { FormEditStore } from './FormEditStore';
import { FormEditView } from './FormEditView';
import { ChooseItemType, DropDownType, type FormItem, FormItemType } from './formItem';

// Jest's default window is as wide as a tablet, where pickers open in a side panel.
deviceInfoUtil.isTablet = false;

/**
 * One mock serves the whole file, so opened() reads the latest call and ignores pages opened by
 * earlier tests.
 */
const push = jest.fn();

/** The parameters of the page that the form opened last. */
const opened = () => push.mock.lastCall?.[1];

/** A form of one item. */
async function show(item: Partial<FormItem>) {
  const store = new FormEditStore(container.resolve(DocSvc));
  // The spread comes last, so a test's own key or title replaces the default, even when it is
  // undefined.
  store.addItems([{ key: 'item', title: 'Title', ...item }]);
  render(
    <LocalizationProvider>
      <NavigationContext value={{ push } as never}>
        <FormEditView store={store} />
      </NavigationContext>
      <DialogHost />
    </LocalizationProvider>,
  );
  // Lets promises and effects started by the first render settle inside act before a test queries
  // the tree.
  await act(async () => {});
  return {
    store,
    // A function, not a snapshot, so that an expectation after an event sees the row as it is
    // then.
    item: () => store.rowsMap.get(item.key ?? 'item')!,
  };
}

/** Presses and waits for a page or sheet transition. */
const press = (element: ReactTestInstance) =>
  act(async () => {
    fireEvent.press(element);
    // The wait is inside act, so state updates made during the transition are applied before the
    // test goes on.
    await new Promise((resolve) => setTimeout(resolve, 300));
  });
/**
 * The pattern matches any displayed text, even an empty one. getBy throws on several matches, so
 * this suits only a form with one row and one input.
 */
const type = (text: string) =>
  fireEvent.changeText(within(screen.getByTestId(/^form_/)).getByDisplayValue(/.*/), text);

// The type is the same in each case, so the key decides the format. "13900001111" under "phone" is
// shown as "139 0000 1111", while paramValue keeps the bare digits. Empty text replaces the old
// "1" in both fields.
test.each([
  ['name', '13900001111', '13900001111', '13900001111'],
  ['phone', '13900001111', '139 0000 1111', '13900001111'],
  ['mobile', '', '', ''],
])('text typed into "%s" has separate display and request formats', async (key, typed, value, paramValue) => {
  const { item } = await show({ key, type: FormItemType.input, value: '1', paramValue: '1' });
  type(typed);
  expect(item()).toMatchObject({ value, paramValue });
});

// A string switch stays a string: "0" turned on becomes "1". A boolean stays a boolean. The number
// 1 counts as off, and turning it on stores true.
test.each([
  ['0', true, '1'],
  ['1', false, '0'],
  [false, true, true],
  [1, true, true],
])('a switch with the value %p toggled to %p has the value %p', async (held, isOn, turned) => {
  const { item } = await show({ type: FormItemType.switch, value: held });
  // Checks that the switch starts in the opposite state, so the event below is a real change.
  expect(screen.getByTestId('SWITCH').props.accessibilityState.checked).toBe(!isOn);
  fireEvent(screen.getByTestId('SWITCH'), 'valueChange', isOn);
  expect(item()).toMatchObject({ value: turned, paramValue: turned });
});

test('a customer is chosen on a picker page; an empty choice changes nothing', async () => {
  const { item } = await show({
    type: FormItemType.choose,
    chooseType: ChooseItemType.customer,
    placeholder: 'Choose',
    extInfo: { pk: '7', excludeIds: '8' },
  });
  await press(screen.getByText('Choose'));
  expect(opened()).toMatchObject({ filterIDs: '7', excludeIds: '8' });
  // Kept once, so both choices go to the callback of the same opened page.
  const complete = opened().completeHanlder;
  act(() => complete([{ id: 3, title: 'Aurora' }]));
  // The empty list must leave "Aurora" and "3" from the call before. The numeric id 3 is stored as
  // text.
  act(() => complete([]));
  expect(item()).toMatchObject({ value: 'Aurora', paramValue: '3' });
});

test('colours come back as names to show and codes to send', async () => {
  const { item } = await show({
    type: FormItemType.choose,
    chooseType: ChooseItemType.colorids,
    value: 'Red',
    paramValue: '1',
  });
  await press(screen.getByText('Red'));
  // The codes in paramValue, not the names, tell the page what is already chosen.
  expect(opened()).toMatchObject({ editType: 0, ids: '1' });
  const chosen = [
    { sid: '1', name: 'Red' },
    { sid: '4', name: 'Blue' },
  ];
  // The callback gets the full selection and replaces the old one, so "Red" appears once in
  // "Red,Blue".
  act(() => opened().callback(chosen));
  expect(item()).toMatchObject({ value: 'Red,Blue', paramValue: '1,4' });
});

test('a new value can be chosen after clearing', async () => {
  const pushCallBack = jest.fn();
  const { item } = await show({
    type: FormItemType.push,
    value: 'x',
    paramValue: 'x',
    pushScreen: 'CategoryMultiCheck',
    pushCallBack,
    placeholder: 'Choose',
  });
  fireEvent.press(screen.getByTestId('clear_value'));
  expect(item()).toMatchObject({ value: '', paramValue: '' });
  // Clearing brings the placeholder back, and pressing it opens the page again with the item's own
  // pushCallBack as its callback.
  await press(screen.getByText('Choose'));
  expect(opened().callback).toBe(pushCallBack);
});

// Either flag is enough by itself. The item has a value, so there is something that could be
// cleared.
test.each([{ noDel: true }, { disabled: true }])('%p hides the clear button', async (props) => {
  await show({ type: FormItemType.choose, value: 'x', ...props });
  expect(screen.queryByTestId('clear_value')).toBeNull();
});

test('a drop-down opens from its title, sets the option and notifies the item, also when cleared', async () => {
  // The item has no options of its own; this drop-down type takes them from the user store's
  // dictionary, which is therefore filled before the form renders.
  container.resolve(UserStore).basicDictModel = { dep_list: [{ id: 5, name: 'Sales' }] };
  const onSelected = jest.fn();
  const { item } = await show({ type: FormItemType.dropDown, dropDownType: DropDownType.dep, onSelected });
  fireEvent.press(screen.getByText('Title'));
  // The test renderer cannot measure where the list would open.
  act(() => screen.UNSAFE_getByType(DropDownBase<string>).props.onSelect?.(0));
  expect(item()).toMatchObject({ value: 'Sales', paramValue: '5' });
  fireEvent.press(screen.getByTestId('clear_value'));
  // Choosing passes the option to onSelected. Clearing calls it with no arguments, hence the empty
  // second list.
  expect(onSelected.mock.calls).toEqual([[expect.objectContaining({ id: 5 })], []]);
});

test('options checked in a sheet apply only on confirmation', async () => {
  const { item } = await show({
    type: FormItemType.multiSelectDropDown,
    value: 'Two',
    paramValue: '2',
    dropdownItems: [
      { id: 1, title: 'One' },
      { id: 2, name: 'Two' },
    ],
  });
  const open = () => press(screen.getByText('Title'));
  await open();
  // The option held as "2" starts checked, and its label comes from name because it has no title.
  expect(screen.getByRole('checkbox', { checked: true })).toHaveTextContent('Two');
  fireEvent.press(screen.getByText('One'));
  await press(screen.getByText('Cancel'));
  // The first sheet must be gone before the second opens, or the queries below could find the old
  // one's options.
  await waitFor(() => expect(screen.queryByText('Cancel')).toBeNull());
  expect(item()).toMatchObject({ value: 'Two', paramValue: '2' });

  await open();
  // This press also proves that Cancel dropped the earlier check: had "One" stayed checked, it
  // would now be unchecked.
  fireEvent.press(screen.getByText('One'));
  await press(screen.getByText('Confirm'));
  // The new choice is added after the existing one, so the result is "Two,One" although "One" is
  // listed first.
  expect(item()).toMatchObject({ value: 'Two,One', paramValue: '2,1' });
});

test("multi-line text is dropped if its validator rejects it, or replaced by the validator's result", async () => {
  const onTextareaInput = jest.fn();
  const { item } = await show({
    type: FormItemType.textarea,
    value: 'old',
    // An errorMsg keeps the old text, and a value is stored in place of what was typed, so " new "
    // becomes "new".
    valueCheckProcessHandler: (text) => (text === 'bad' ? { errorMsg: 'No' } : { value: text.trim() }),
    onTextareaInput,
  });
  type('bad');
  expect(item().value).toBe('old');
  type(' new ');
  expect(item()).toMatchObject({ value: 'new', paramValue: 'new' });
  // The handler gets the validator's result, not the raw text, and is not called for the rejected
  // "bad".
  expect(onTextareaInput.mock.calls).toEqual([['new']]);
});

test('an extra address row is stored separately from the first', async () => {
  const { item } = await show({
    key: 'addr',
    type: FormItemType.multiRowInput,
    value: 'a',
    paramValue: 'a',
    mutiCellNum: 1,
  });
  fireEvent.press(screen.getByTestId('row_add'));
  // Only the added row is empty, so an empty display value finds it and not the first row, which
  // shows "a".
  fireEvent.changeText(screen.getByDisplayValue(''), 'b');
  // The first row stays in value and paramValue, and further rows go to subArr. mutiCellNum counts
  // them together: 1 + 1 = 2.
  expect(item()).toMatchObject({ value: 'a', paramValue: 'a', subArr: ['b'], mutiCellNum: 2 });
  fireEvent.press(screen.getByTestId('row_minus'));
  expect(item()).toMatchObject({ subArr: [], mutiCellNum: 1 });
});

test('contacts of one role are numbered from the second on', async () => {
  const { item } = await show({
    type: FormItemType.contacts,
    title: undefined,
    dropdownItems: [{ title: 'Buyer', roleType: 3 }],
  });
  for (let count = 0; count < 3; count += 1) fireEvent.press(screen.getByTestId('add_contact'));
  // The first contact takes the plain role title and later ones add the number already present, so
  // three presses give "Buyer", "Buyer1" and "Buyer2".
  expect(item().extraItems?.map(({ inputVal1 }) => inputVal1)).toEqual(['Buyer', 'Buyer1', 'Buyer2']);
  expect(item().extraItems?.[0]).toEqual({ type: 'default', inputVal1: 'Buyer', inputVal2: '', roleType: 3 });
});

test('a value can be copied', async () => {
  await show({ type: FormItemType.input, value: 'A-1', needCopy: true, subTitle: ' ' });
  // The async act lets a pending clipboard write finish before the text is read.
  await act(async () => fireEvent.press(screen.getByText('Copy')));
  expect(clipboard.text).toBe('A-1');
});

test('a denied camera permission explains where to grant it', async () => {
  imagePicker.isCameraOpen = false;
  await show({ type: FormItemType.idCard });
  // The test renderer does no layout, so the width is delivered by hand. The event climbs from the
  // title to the nearest ancestor that handles it.
  fireEvent(screen.getByText('Title'), 'layout', { nativeEvent: { layout: { width: 360 } } });
  await press(screen.getByTestId('id_card_front'));
  await press(screen.getByText('Take a photo'));
  fireEvent.press(screen.getByText('Open settings'));
  expect(imagePicker.settingsOpened).toBe(1);
  // The simulator is shared, so the permission is given back for later tests.
  imagePicker.isCameraOpen = true;
});

test('auditors see no images', async () => {
  container.resolve(UserStore).user = { checkAccount: 1 };
  await show({ type: FormItemType.pictures });
  expect(screen.queryByText('Title')).toBeNull();
  // The form is still mounted and observes the user, so the reset re-renders it and has to run
  // inside act.
  act(() =>
    runInAction(() => {
      container.resolve(UserStore).user = undefined;
    }),
  );
});
