import { LocalizationProvider } from '@client/base/i18n/localization';
import { clipboard } from '@client/platform/clipboard/simulator';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { BillFormItemType, getFormItem, sameValue } from '../../items/billFormItem';
import { BillFormEditView } from './BillFormEditView';

test('an entered value can be copied', async () => {
  const fields = { type: BillFormItemType.input, needCopy: true };
  const items = [
    getFormItem({ ...fields, key: 'remark', ...sameValue('Call first') }),
    getFormItem({ ...fields, key: 'rem' }),
  ];
  render(
    <LocalizationProvider>
      <BillFormEditView items={items} />
    </LocalizationProvider>,
  );
  await act(async () => fireEvent.press(screen.getByText('Copy')));
  expect(clipboard.text).toBe('Call first');
});
