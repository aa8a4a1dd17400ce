/*
 * Drives the tag picker through its rendered dialog: the row opens it, one more tag is pressed and
 * confirmed, and `onChosen` must be called exactly once with both tags.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { LabelTypeEnum } from '@client/contract/colorTags';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SearchPushType } from './filterRow';
import { openFilterPicker } from './openFilterPicker';
import { pickerRow } from './rowMakers';

withKitSession();

test('a remembered tag row, which holds only names and ids, keeps its tags when another is added', async () => {
  const row = {
    ...pickerRow('labelIds', SearchPushType.SearchPushTypeColorTag, 'Label'),
    value: 'Urgent',
    paramValue: ['1'],
    extInfo: { labelType: LabelTypeEnum.saleInOweMode },
  };
  const onChosen = jest.fn();
  render(<DialogHost />, { wrapper: LocalizationProvider });
  // `navigate` can be a bare mock because tags are picked in a dialog, not on a page.
  act(() => openFilterPicker(row, { navigate: jest.fn() }, onChosen));
  fireEvent.press(await screen.findByText('Old promo'));
  fireEvent.press(screen.getByText('Confirm'));
  // `toMatchObject` allows extra properties, so `extInfo` may also carry the chosen tag records
  // that the picker adds.
  expect(onChosen.mock.calls).toMatchObject([
    [{ value: 'Urgent,Old promo', paramValue: ['1', '3'], extInfo: row.extInfo }],
  ]);
});
