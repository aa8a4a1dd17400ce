/*
 * Runs the scan page inside a rendered app against a local test service, with simulated Bluetooth,
 * camera and sound. Codes come in as one burst from the scanner or as single camera shots. The
 * results are read from the visible total, the current route, the played sounds and the lines
 * given to the callback. Each test has to wait until the camera runs and the scanner is connected,
 * since a code sent earlier would find no listener.
 */
import { i18n } from '@client/base/i18n/i18n';
import { localStorage } from '@client/base/storage/localStorage';
import { scanOps } from '@client/contract/scan';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { camera } from '@client/platform/camera/simulator';
import { soundPlayer } from '@client/platform/sound/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import type { BillLine } from '@/billing/lines/billLine';
import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import { uniCodeOf } from '../../../../local-server/seed/uniCodes';
import type { TestService } from '../../../../local-server/testing';

const BARCODE = '6900000000014';
const OTHER_BARCODE = '6900000000021';
const UNI_CODE = uniCodeOf('500001', 1);

/** A scanner that connects when a page starts to listen, and unique codes. */
function withScanner() {
  // The simulator is shared by all tests here, so each one starts from a reset device list.
  bluetooth.reset();
  const scanner = bluetooth.device('Scanner-0007');
  return {
    options: {
      async beforeLaunch({ state }: TestService) {
        // Has to be set before the launch, so that the app starts with unique codes already
        // switched on.
        state.accountSet('7001').params.set('enable_uni_code', '1');
        await localStorage.save({ key: 'lastSmartScanner', data: { mac: scanner.id } });
      },
    },
    // One running camera and a connected scanner together show that the page listens on both
    // inputs.
    ready: () => waitFor(() => expect([camera.running.size, scanner.isConnected]).toEqual([1, true])),
    // Joins all codes into one transmission, each ended by CR LF. Two codes "a" and "b" arrive as
    // "a\r\nb\r\n", so the page has to split and queue them itself.
    scan: (...codes: string[]) => act(async () => scanner.send(codes.map((code) => `${code}\r\n`).join(''))),
  };
}

/**
 * Opens the page on an empty sale that has no form behind it. `params` is spread last and can
 * replace any default, the callback included.
 */
async function open(params: ScanBillingParams = {}) {
  const completeHanlder = jest.fn<void, [BillLine[]]>();
  const { options, ready, scan } = withScanner();
  const service = await renderPage(
    'ScanBillingPage',
    { billType: BillType.Sale, skus: [], completeHanlder, ...params },
    options,
  );
  await ready();
  // Drops what was played during the launch, so that a test can compare the whole list of sounds.
  soundPlayer.played = [];
  // One outer entry per call of the callback, so an expected list with a single entry also proves
  // that the lines were handed over once.
  const returned = () =>
    completeHanlder.mock.calls.map(([lines]) => lines.map((line) => [line.num, line._fromUniCode]));
  return { service, scan, returned };
}

const seeTotal = (pieces: number) => screen.findByText(`Total: ${pieces} pcs`);
const press = (text: string) => act(async () => fireEvent.press(screen.getByText(text)));

test('quick scans all count, refused ones get their message and sound, and the next scan works', async () => {
  const { service, scan, returned } = await open();
  // The barcode counts twice on one line and the unique code once on its own, which makes 3
  // pieces.
  await scan(BARCODE, BARCODE, UNI_CODE);
  await seeTotal(3);

  // A unique code that is already in the bill, an unknown code, and one of 2000 characters, of
  // which the message shows the first 120 and an ellipsis.
  for (const [code, message] of [
    [UNI_CODE, i18n.t('uniqueCodeUsed')],
    ['123', `${i18n.t('noGoodsForCode')}: 123`],
    ['%'.repeat(2000), `${i18n.t('noGoodsForCode')}: ${'%'.repeat(120)}…`],
  ] as const) {
    await scan(code);
    await screen.findByText(message);
    // Shown while the message is still open, this code has to be ignored. If it counted, there
    // would be a fourth success sound and one more piece in the final lines.
    await act(async () => camera.show(OTHER_BARCODE));
    await press(i18n.t('confirm'));
    await waitFor(() => expect(screen.queryByText(message)).toBeNull());
  }
  expect(soundPlayer.played).toEqual([
    ...Array(3).fill('add_mat_success.mp3'),
    ...Array(3).fill('add_mat_failure.mp3'),
  ]);

  // "Done" waits for the scan that is under way.
  await press(i18n.t('goodsReturn'));
  // Holds back the answer to a lookup, so that "Done" is pressed while the scan is unfinished. The
  // -1 in the returned lines shows that the page waited for it.
  const respond = service.hold(scanOps.billsOfUniCode);
  await act(async () => camera.show(OTHER_BARCODE));
  await press(i18n.t('done'));
  respond();
  await waitFor(() => expect(currentRoute().name).not.toBe('ScanBillingPage'));
  expect(returned()).toEqual([
    [
      [2, undefined],
      [1, UNI_CODE],
      [-1, undefined],
    ],
  ]);
});

test('the camera reads only the chosen symbologies, and going back hands over the lines', async () => {
  // With the bottom bar hidden there is no "Done" button, so the header's back button is the way
  // out that hands over the lines.
  const { returned } = await open({ billType: BillType.check, bottomHidden: true });
  await press(i18n.t('codeTypes'));
  await press(i18n.t('qrCode'));
  await press(i18n.t('confirm'));
  // Only the QR type is chosen, so this EAN-13 code must leave no line. The QR code that follows
  // is the only one to arrive.
  await act(async () => camera.show(OTHER_BARCODE, 'ean-13'));
  await act(async () => camera.show(UNI_CODE, 'qr'));
  await screen.findByTestId('scanned-line');
  expect(await localStorage.load({ key: 'ScanBillingScreenBarcodeTypesItem' })).toMatchObject({
    data: 'qrCode',
  });

  await act(async () => fireEvent.press(screen.getByTestId('header_back')));
  expect(returned()).toEqual([[[1, UNI_CODE]]]);
});

test('without direct adding a barcode opens the colour and size page with the piece, which "Add" takes over', async () => {
  // These settings of the bill have to reach the colour and size page unchanged.
  const bill = { maindiscount: 0.9, invid: '2', noBeNegative: true };
  const { scan } = await open({ isAddGoodsDirectory: false, ...bill });
  // The unique code names one piece and is added directly, while the plain barcode opens the page
  // for choosing.
  await scan(UNI_CODE, BARCODE);
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({
      name: 'SelectMatDetail',
      params: { styleid: '10001', ...bill },
    }),
  );
  await screen.findByText(new RegExp(`^${i18n.t('hasSelect')} 1`));
  // The bill already holds the piece of the unique code, so a line of the same style, colour and
  // size is reported as a repeat, whatever its quantity.
  const { hasRepeatSKU } = currentRoute().params as SelectMatDetailParams;
  const line = { mat_propdres_styleid: '10001', mat_propdres_colorid: '1', mat_propdres_sizeid: '1', num: 4 };
  expect(hasRepeatSKU?.([line]).flag).toBe(true);
  await pressText(i18n.t('addButton'));
  await seeTotal(2);
});

test('the page of a bill form adds to its bill at once, in the direction of the tab', async () => {
  const { options, ready, scan } = withScanner();
  await renderPage('SaleBillForm', undefined, options);
  await act(async () => fireEvent.press(await screen.findByTestId('bill_scan')));
  await ready();
  // The page received the form itself, so the lines can be checked in the bill without leaving the
  // page.
  const { form } = currentRoute().params as ScanBillingParams;
  await scan(UNI_CODE);
  await seeTotal(1);

  await press(i18n.t('goodsReturn'));
  await scan(BARCODE);
  await waitFor(() => expect(currentRoute().name).toBe('SelectMatDetail'));
  const { isOnlyReturnGoods, getLines } = currentRoute().params as SelectMatDetailParams;
  expect(getLines?.()).toEqual(form!.skus);
  // On the return tab the scanned piece is preselected as -1. Adding it brings the total from 1 to
  // 0, yet both lines stay in the list.
  await screen.findByText(new RegExp(`^${i18n.t('hasSelect')} -1`));
  await pressText(i18n.t('addButton'));
  await seeTotal(0);
  expect(screen.getAllByTestId('scanned-line')).toHaveLength(2);
  // Returning on this page leaves the form's own direction alone: `goodsWanted` is still true
  // after the -1 line.
  expect([isOnlyReturnGoods, form!.goodsWanted, form!.skus.map(({ num }) => num)]).toEqual([
    true,
    true,
    [1, -1],
  ]);
});
