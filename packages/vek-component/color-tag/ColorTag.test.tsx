/*
 * Drives the tag sheet and its editor through the rendered screen and checks what gets saved and
 * what reaches `onChange`. The tests rely on two tags of the session, the enabled "Urgent" and the
 * disabled "Old promo".
 */
import { colorTagOps, LabelTypeEnum, type SysLabel } from '@client/contract/colorTags';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithSheets } from '../drop-sheet/testSheet';
import { withKitSession } from '../testing/kitTestSession';
import { ColorTag, type ColorTagProps } from './ColorTag';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
const session = withKitSession();

async function open(props: Partial<ColorTagProps>) {
  renderWithSheets(<ColorTag labelType={LabelTypeEnum.saleInOweMode} onClose={() => {}} {...props} />);
  // The tag appears only after the list has loaded, so the tests start with a filled sheet.
  await screen.findByText('Urgent');
}

/**
 * The tag sheet and the editor above it both have such a button; the last match belongs to the one
 * on top.
 */
const confirm = () => fireEvent.press(screen.getAllByLabelText('Confirm').at(-1)!);
const saved = () => session.service.callsOf(colorTagOps.save).map(({ params }) => params.jsonParam);
/**
 * Only the editor has this field, so its absence shows that the save went through and the editor
 * closed.
 */
const editorCloses = () =>
  waitFor(() => expect(screen.queryAllByPlaceholderText('Please enter a name').length).toBe(0));

test('a new tag needs a colour and a name, and is then listed', async () => {
  await open({ permissions: { create: true } });
  fireEvent.press(screen.getByLabelText('New label'));
  confirm();
  await screen.findByText('Please select a colour');
  // Validation stops the first attempt before any request is made.
  expect(saved()).toEqual([]);

  fireEvent.press(screen.getByLabelText('#7A3AEB'));
  fireEvent.changeText(screen.getByPlaceholderText('Please enter a name'), ' Gift ');
  // The button has to be enabled again after the first attempt, or the next press would be lost.
  await waitFor(() => expect(screen.getAllByLabelText('Confirm').at(-1)).toBeEnabled());
  confirm();
  await editorCloses();
  await screen.findByText('Gift');
  // The spaces around the name are gone, and `flag` 0 stands for an enabled tag.
  expect(saved()).toEqual([{ code: '#7A3AEB', flag: 0, name: 'Gift', labelType: 2 }]);
});

test('a disabled tag that is renamed without the right to disable stays disabled', async () => {
  await open({ permissions: { edit: true } });
  fireEvent.press(screen.getByLabelText('Edit: Old promo'));
  expect(screen.queryByText('Enable')).toBeNull();
  fireEvent.changeText(screen.getByDisplayValue('Old promo'), 'Promo');
  confirm();
  await editorCloses();
  // The form still holds 0 for the hidden switch, which saving turns back into `flag` 1.
  expect(saved()).toEqual([{ id: '3', code: '#666666', flag: 1, name: 'Promo', labelType: 2 }]);
});

// The last column holds the names that reach `onChange` after "Urgent" was pressed. "Old promo" is
// among them only where `value` already brought it along, with a numeric id that has to match the
// list's text id.
test.each<[string, Partial<ColorTagProps>, string[]]>([
  ['a bill', {}, ['Urgent']],
  ['a bill that already has the disabled tag', { value: [{ id: 3 }] }, ['Urgent', 'Old promo']],
  [
    'a filter',
    { isInFilter: true, value: [{ id: 3 }], permissions: { create: true, edit: true } },
    ['Urgent', 'Old promo'],
  ],
])('the choice for %s', async (_, props, names) => {
  const onChange = jest.fn();
  await open({ ...props, onChange });
  expect(screen.queryByLabelText(/New label|Edit/)).toBeNull();
  // "Urgent" is in every list, so the length minus one tells whether "Old promo" is shown: 0 or 1.
  expect(screen.queryAllByText('Old promo')).toHaveLength(names.length - 1);
  fireEvent.press(screen.getByText('Urgent'));
  confirm();
  expect(onChange.mock.calls[0][0].map(({ name }: SysLabel) => name)).toEqual(names);
});
