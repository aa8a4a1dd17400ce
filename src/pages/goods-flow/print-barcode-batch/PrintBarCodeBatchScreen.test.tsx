import { barcodeOps } from '@client/contract/printing';
import { pressKeys } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';

test("a picked style's quantities are added to its lines; without a quantity nothing is sent", async () => {
  const service = await renderPage('PrintBarCodeBatch', { styleIds: ['10001'] });
  const [line] = await screen.findAllByTestId(/^labels_10001_.*_plus$/);
  const plus = String(line!.props.testID);
  fireEvent.press(screen.getByText('Print (0)'));
  await screen.findByText('Please enter how many to print');
  expect(service.callsOf(barcodeOps.batch)).toEqual([]);
  fireEvent.press(screen.getByTestId(plus));

  fireEvent.press(screen.getByText('Add'));
  await waitFor(() => expect(currentRoute().name).toBe('SelectMats'));
  const { onChoose } = currentRoute().params as { onChoose(styles: { id: string }[]): unknown };
  await act(async () => {
    masterNavigator.dispatch({ type: 'GO_BACK' });
    await onChoose([{ id: '10001' }]);
  });
  fireEvent.press(await screen.findByTestId('labels_all'));
  pressKeys('0\n2\n');
  fireEvent.press(screen.getByText('Add'));
  await screen.findByText('Print (3)');
  expect(screen.getAllByTestId(plus)).toHaveLength(1);
});
