import { container } from '@client/base/container/storeContainer';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { barcodeOps } from '@client/contract/printing';
import { pressKeys } from '@client/vek-component/number-keys/testKeys';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import type { LabelSection } from '@/core/print/openBillLabels';
import { PrinterConfigs } from '@/core/print/PrinterConfigs';
import { rowsOfBill } from './labelRows';

const styleOf = (styleId: string, ...lines: [sizeId: string, num: number][]): LabelSection => ({
  overData: { styleId, styleCode: `S${styleId}`, styleName: `Style ${styleId}` },
  data: lines.map(([sizeId, num]) => ({ colorId: '1', colorName: 'Red', sizeId, sizeName: sizeId, num })),
});

test.each([
  [2, [3]],
  [3, [3]],
  [6, [3, 2, 1]],
])('with bill type %d, quantities of 3, -2 and -1 give the labels %j', (billType, expected) => {
  const skus = [styleOf('1', ['1', 3], ['2', -2]), styleOf('2', ['1', -1])];
  expect(rowsOfBill({ skus, billType }).map(({ num }) => num)).toEqual(expected);
});

test('prints the changed quantities, without empty lines and deleted styles', async () => {
  const skus = [styleOf('10001', ['1', 2], ['2', 1], ['1', -3]), styleOf('10002', ['1', 4])];
  const beforeOpen = async () => {
    const configs = container.resolve(PrinterConfigs);
    await configs.save({ connectTypeId: ConnectType.cloud, scene: ConfigScene.barcode, code: 'LABELS' });
    await configs.load();
  };
  const service = await renderPage('BatchPrintBarCode', { skus }, { beforeOpen });
  fireEvent.press(await screen.findByTestId('labels_10001_1_1_plus'));
  fireEvent.press(screen.getByTestId('labels_10001_1_2_minus'));
  fireEvent.press(screen.getByLabelText('Delete Style 10002'));
  fireEvent.press(screen.getByText('Print (6)'));

  await waitFor(() => expect(service.state.paper.printouts()).toHaveLength(1));
  expect(service.callsOf(barcodeOps.batch).map(({ params }) => params.jsonparam)).toEqual([
    { details: [{ styleid: '10001', colorid: '1', sizeid: '1', num: 6 }] },
  ]);
});

test('the confirm key leads from one size to the next, also of the next style, and from "All" to the first', async () => {
  const skus = [styleOf('10001', ['1', 2], ['2', 1]), styleOf('10002', ['1', 4], ['2', 3])];
  await renderPage('BatchPrintBarCode', { skus });
  fireEvent.press(await screen.findByTestId('labels_10001_1_1'));
  pressKeys('5\n6\n7\n');
  screen.getByText('Print (21)');
  pressKeys('8\n');
  screen.getByText('Print (26)');
  expect(screen.queryByTestId('key_confirm')).toBeNull();

  fireEvent.press(screen.getByTestId('labels_all_10002'));
  pressKeys('9\n1\n');
  screen.getByText('Print (21)');
});
