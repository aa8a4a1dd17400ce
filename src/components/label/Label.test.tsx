import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { clipboard } from '@client/platform/clipboard/simulator';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Label, type LabelProps } from './Label';

test.each<[string, LabelProps]>([
  ['1234.5', { type: 'amount', value: '1234.500' }],
  ['', { type: 'amount', value: '' }],
  ['24-03-05', { type: 'date', value: '2024-03-05 10:20:00' }],
  ['24-03-05 10:20', { type: 'dateTime', value: '2024-03-05 10:20:00' }],
  ['138 0013 8000', { type: 'phone', value: '13800138000' }],
  ['138-0013-8000', { type: 'phone', value: '138-0013-8000' }],
  ['1380013800', { type: 'phone', value: '1380013800' }],
  ['***', { type: 'phone', value: '13800138000', secret: true }],
  ['138 0013 8000', { type: 'phone', value: '13800138000', hightLightText: '0013' }],
])('shows %p for %j', (text, props) => {
  render(<Label {...props} testID="label" />, { wrapper: LocalizationProvider });
  expect(screen.getByTestId('label')).toHaveTextContent(text);
});

test('a phone number is copied without its spaces', async () => {
  render(
    <>
      <Label type="phone" value="13800138000" />
      <DialogHost />
    </>,
    { wrapper: LocalizationProvider },
  );
  fireEvent.press(screen.getByText('138 0013 8000'));
  await act(async () => fireEvent.press(await screen.findByText('Copy')));
  expect(clipboard.text).toBe('13800138000');
});
