/*
 * Runs the batch label page on seeded goods and checks its list, its grid and its print count.
 * Each test opens the page with style ids, presses controls by their test ids, and reads the
 * outcome from the screen or from the calls that the service recorded.
 */
import { barcodeOps } from '@client/contract/printing';
import { pressKeys } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { styles } from '../../../../local-server/seed/goods';

test('a style and a size that a colleague has just added are listed', async () => {
  let added = '';
  const styleIds = ['10001'];
  await renderPage(
    'PrintBarCodeBatch',
    { styleIds },
    {
      // Style 10001 gains a size, and a copy with the old sizes becomes a new style. Its id is
      // known only now, so it is pushed into the same array that was handed over as the route
      // param.
      beforeOpen({ state }) {
        const goods = state.accountSet('7001').table(styles);
        const { sizeids, ...style } = goods.get('10001');
        // The first id from 1 to 8 that the style lacks: for sizes 1, 2 and 3 it would be 4.
        added = ['1', '2', '3', '4', '5', '6', '7', '8'].find((id) => !sizeids.split(',').includes(id))!;
        goods.change('10001', { sizeids: `${sizeids},${added}` });
        styleIds.push(goods.add({ ...style, sizeids, id: '', code: 'NEW' }).id);
      },
    },
  );
  await screen.findAllByTestId(new RegExp(`^labels_${styleIds[1]}_.*_plus$`));
  expect(screen.getAllByTestId(new RegExp(`^labels_10001_\\d+_${added}_plus$`))).not.toEqual([]);
});

test('in the list, one quantity counts for all colours and sizes of a style, and their stock is shown', async () => {
  await renderPage('PrintBarCodeBatch', { styleIds: ['10002'] });
  // One press gives each line of the style one label, so the print count must equal the number of
  // lines.
  fireEvent.press(await screen.findByTestId('labels_all_10002_plus'));
  const lines = screen.getAllByTestId(/^labels_10002_.*_plus$/);
  screen.getByText(`Print (${lines.length})`);
  // The store lists the lines first and loads their stock afterwards, hence the wait.
  await waitFor(() => expect(screen.getAllByText(/^Stock [1-9]/)).not.toEqual([]));
});

test("a picked style's quantities are added to its lines; without a quantity nothing is sent", async () => {
  const service = await renderPage('PrintBarCodeBatch', { styleIds: ['10001'] });
  const [line] = await screen.findAllByTestId(/^labels_10001_.*_plus$/);
  const plus = String(line!.props.testID);
  fireEvent.press(screen.getByText('Print (0)'));
  await screen.findByText('Please enter how many to print');
  expect(service.callsOf(barcodeOps.batch)).toEqual([]);
  // This label has to survive the detour through the grid: 1 here and 2 typed there make the 3
  // expected below.
  fireEvent.press(screen.getByTestId(plus));

  fireEvent.press(screen.getByText('Add'));
  await waitFor(() => expect(currentRoute().name).toBe('SelectMats'));
  // The test takes the part of the goods picker: it goes back and then hands over the chosen style
  // itself.
  const { onChoose } = currentRoute().params as { onChoose(styles: { id: string }[]): unknown };
  await act(async () => {
    masterNavigator.dispatch({ type: 'GO_BACK' });
    await onChoose([{ id: '10001' }]);
  });
  fireEvent.press(await screen.findByTestId('labels_all'));
  // The 0 goes to the shared row, and Enter moves on to the first colour and size, which gets the
  // 2.
  pressKeys('0\n2\n');
  fireEvent.press(screen.getByText('Add'));
  await screen.findByText('Print (3)');
  expect(screen.getAllByTestId(plus)).toHaveLength(1);
});
