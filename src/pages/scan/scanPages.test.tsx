/*
 * Drives the scanner pages through the rendered app, with simulators for the camera, the photo
 * picker and Bluetooth and a local service for the server. A test renders a page, feeds it codes
 * and then checks the current route, the visible text or the callbacks. `MixScan` is tested for
 * where each kind of code leads, `Scan` for how it reports codes, closing and errors to its
 * caller. The simulators are shared by the tests, so state set on them has to be reset.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { scanOps } from '@client/contract/scan';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { camera } from '@client/platform/camera/simulator';
import type { CodeType } from '@client/platform/camera/types';
import { imagePicker } from '@client/platform/image-picker/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { uniCodeOf } from '../../../local-server/seed/uniCodes';
import { BarCode } from './checkBarCodeType';
import type { ScanParams } from './ScanParams';

const BARCODE = '6900000000014';
const UNI_CODE = uniCodeOf('500001', 1);

// A failure set by one test would otherwise refuse the camera in the next.
afterEach(() => {
  camera.failure = undefined;
});

/**
 * A code is shown only once exactly one camera is running, so a page that is still opening, or a
 * second camera left on, does not get it unnoticed.
 */
async function show(code: string, type?: CodeType) {
  await waitFor(() => expect(camera.running.size).toBe(1));
  await act(async () => camera.show(code, type));
}

/**
 * Sets the parameters on the account before the launch, so the app starts with them already in
 * place.
 */
const switchedOn = (...codes: string[]): PageOptions => ({
  beforeLaunch(service) {
    for (const code of codes) service.state.accountSet('7001').params.set(code, '1');
  },
});

describe('MixScan', () => {
  const sticker = (code: string) => `${getNetworkConfig().amktwebUrl}/qvtag/#/link?code=${code}`;

  // Each row gives the code, its type, and the page and parameters expected. The device code hands
  // over the JSON after its prefix as an object, and the `sn` link arrives decoded. A sticker link
  // with a plain code opens the binding form, while `a%26b%3D2`, which decodes to `a&b=2`, opens
  // as a web page with its URL unchanged.
  test.each<[string, CodeType, string, object]>([
    [BARCODE, 'ean-13', 'GoodsDetails', { id: '10001' }],
    ['SELVO:77', 'qr', 'SelvoMatch', { code: 'SELVO:77' }],
    ['vek-device:{"staffId":"7"}', 'qr', 'AuthDevicePage', { device: { staffId: '7' } }],
    ['https://x/in?sn=%E4%B8%80', 'qr', 'ScanInStorage', { url: 'https://x/in?sn=一' }],
    [sticker('S1'), 'qr', 'TouchStickerBind', { code: 'S1' }],
    [sticker('a%26b%3D2'), 'qr', 'WebView', { url: sticker('a%26b%3D2') }],
  ])('%s opens its page in place of the scanner', async (code, type, name, params) => {
    await renderPage('MixScan', undefined, switchedOn('enable_uni_code', 'selvo_code_enable'));
    await show(code, type);
    await waitFor(() => expect(currentRoute()).toMatchObject({ name, params }));
  });

  // One page instance takes all these codes in turn, which shows that a rejected code does not
  // stop the scanner.
  test('every code that opens nothing is reported, and the next one is taken', async () => {
    const onScanResult = jest.fn();
    // Without this right the `sn` link further down ends in a message instead of the storage page.
    const withoutRights = [permissionMap.purchase.scanInStorage.id];
    const service = await renderPage(
      'MixScan',
      { onScanResult },
      {
        withoutRights,
        beforeLaunch: ({ state }) => void state.accountSet('7001').params.set('selvo_code_enable', '0'),
      },
    );
    // The two failures are used up in order: `known` gets the first and `failing` the second, and
    // each message is shown as the server sent it.
    service.fail(scanOps.qrCodeData, { code: 9999, msg: 'Known code' });
    service.fail(scanOps.qrCodeData, { code: -1, msg: 'Server busy' });
    // With this owner type the sticker `S9` is reported as unknown, by its bare code rather than
    // its link.
    service.change(scanOps.touchSticker, { data: { ownerType: 'other' } });

    const unknown = `${i18n.t('codeNotRecognized')}: `;
    // `{broken` is not valid JSON and `100%` is not valid percent-encoding, so both check that a
    // parsing error ends as an unrecognised code. The last row checks that 2000 characters are cut
    // to 120 and an ellipsis.
    for (const [code, type, message] of [
      ['known', 'qr', 'Known code'],
      ['failing', 'qr', 'Server busy'],
      ['123', 'code-128', `${unknown}123`],
      ['vek-device:{broken', 'qr', `${unknown}vek-device:{broken`],
      ['100%', 'qr', `${unknown}100%`],
      [sticker('S9'), 'qr', `${unknown}S9`],
      ['x'.repeat(2000), 'qr', `${unknown}${'x'.repeat(120)}…`],
    ] as const) {
      await show(code, type);
      await screen.findByText(message);
      await act(async () => fireEvent.press(screen.getByText(i18n.t('confirm'))));
      // The message has to be gone before the next code is shown, or the next round could run
      // against the old dialog.
      await waitFor(() => expect(screen.queryByText(message)).toBeNull());
    }
    // These two messages are not confirmed; the next code is shown straight after them.
    for (const [code, key] of [
      ['SELVO:1', 'selvoErrorDisabled'],
      ['https://x?sn=1', 'noPermissionToStockInByScan'],
    ] as const) {
      await show(code, 'qr');
      await screen.findByText(i18n.t(key));
    }

    // Scripts the answer for the parcel label: code 0 with a bill number, which has to reach
    // `onScanResult`.
    service.fail(saleDeliveryOps.load, { code: 0, msg: '', billno: 'FH1' });
    await show(`${BarCode.packCheckCode}?bId=88`, 'qr');
    await waitFor(() =>
      expect(onScanResult).toHaveBeenCalledWith(
        BarCode.packCheckCode,
        expect.objectContaining({ billno: 'FH1' }),
      ),
    );
    // The `bId` of the label is sent as the key of the bill, still as a string.
    expect(service.callsOf(saleDeliveryOps.load)[0]?.params).toMatchObject({ pk: '88' });
    expect(currentRoute().name).toBe('MixScan');
  });

  // The same label is shown in both rows; only the right to see sales bills differs.
  test.each([
    ['opens its bill and status', 'PackageTrackSaleBillDetail', i18n.t('addPhoto'), []],
    [
      'is refused without the right to see bills',
      'MixScan',
      i18n.t('noPermission'),
      [permissionMap.sale.detail.id],
    ],
  ])('the label of a parcel %s', async (_, name, shown, withoutRights) => {
    const service = await renderPage('MixScan', undefined, { withoutRights });
    // Takes the id of a bill that exists in the local book, so the label leads to real data.
    const { id } = bookOf(service.state.accountSet('7001')).validBills(saleKind)[0]!;
    await show(`${BarCode.packCheckCode}?bId=${id}`, 'qr');
    await screen.findByText(shown);
    expect(currentRoute().name).toBe(name);
  });

  test('a rescan takes only a partner code', async () => {
    const onSelvoRescan = jest.fn();
    await renderPage('MixScan', { onSelvoRescan }, switchedOn('selvo_code_enable'));
    // The same barcode opens the goods page in a normal scan. Here it must only raise the message.
    await show(BARCODE);
    await screen.findByText(i18n.t('selvoErrorUnrecognized'));
    await show('SELVO:5', 'qr');
    // Comparing the whole call list also proves that the barcode before it was not passed on.
    expect(onSelvoRescan.mock.calls).toEqual([['SELVO:5']]);
    expect(currentRoute().name).not.toBe('MixScan');
  });

  test('a unique code shows its piece and the bills that hold it', async () => {
    const service = await renderPage('MixScan', undefined, switchedOn('enable_uni_code'));
    const book = bookOf(service.state.accountSet('7001'));
    const { shopId, partnerId, lines } = book.validBills(saleKind)[0]!;
    // Reuses a seeded line without its id and attaches the unique code, so the newly posted bill
    // is the one that the page has to find.
    const line = { ...lines[0]!, id: undefined, uniCodes: [UNI_CODE] };
    const { billno } = book.post(saleKind, { shopId, partnerId, lines: [line] }, { operatorId: '101' });
    await show(UNI_CODE);
    await screen.findByText(`Sales bill ${billno}`);
    expect(screen.getByText(/^S8001 /)).toBeTruthy();
  });
});

describe('Scan', () => {
  // Collects codes, closing and errors in one list, so the tests can check their order and that
  // nothing else was reported.
  async function openContinuous() {
    const events: unknown[][] = [];
    let close: Parameters<NonNullable<ScanParams['registerCloser']>>[0] | undefined;
    await renderPage('Scan', {
      type: 'barcode',
      continuous: true,
      completeHanlder: (code) => events.push(['code', code]),
      onClose: (reason) => events.push(['close', reason]),
      onError: (code) => events.push(['error', code]),
      registerCloser: (closer) => {
        close = closer;
      },
    });
    // Wrapped in a function because `close` is assigned only when the page registers its closer;
    // the variable is read at the time of the call.
    return { events, close: () => close?.('webview_closed') };
  }

  // The last column is the number of retry buttons: one after a refusal, none when the page lacks
  // HTTPS.
  test.each([
    ['denied', 'allowCamera', 1],
    ['insecure', 'cameraNeedsHttps', 0],
  ] as const)(
    'with a %s camera the album still returns a code, and the page closes',
    async (failure, reason, retries) => {
      camera.failure = failure;
      const completeHanlder = jest.fn();
      await renderPage('Scan', { shouldGoBackWhenRecieve: true, completeHanlder });
      await screen.findByText(i18n.t(reason));
      expect(screen.queryAllByText(i18n.t('retry'))).toHaveLength(retries);
      // The first photo holds no code, so the page must stay open with a message. The second photo
      // returns the code and closes it.
      for (const codes of [[], ['CWN:A-01']]) {
        camera.codesInFiles = codes;
        imagePicker.next = [{ uri: 'file:///code.png', width: 1, height: 1 }];
        await act(async () => fireEvent.press(screen.getAllByText(i18n.t('album')).at(-1)!));
        if (!codes.length) await screen.findByText(i18n.t('noCodeInPhoto'));
      }
      expect(completeHanlder.mock.calls).toEqual([['CWN:A-01']]);
      expect(currentRoute().name).not.toBe('Scan');
    },
  );

  test.each(['webview_closed', 'user_cancel'])('a continuous scan ends once, with %s', async (reason) => {
    const { events, close } = await openContinuous();
    // The repeated `a` must give a single event.
    for (const code of ['a', 'a', 'b']) await show(code);
    await act(async () =>
      reason === 'user_cancel' ? fireEvent.press(screen.getByTestId('header_back')) : close(),
    );
    // Closes once more after the page has ended; the list must not gain a second `close`.
    await act(async () => close());
    expect(events).toEqual([
      ['code', 'a'],
      ['code', 'b'],
      ['close', reason],
    ]);
    expect(currentRoute().name).not.toBe('Scan');
  });

  test('a refused camera ends a continuous scan with an error only', async () => {
    camera.failure = 'denied';
    const { events } = await openContinuous();
    await waitFor(() => expect(currentRoute().name).not.toBe('Scan'));
    // The exact list shows that no `close` follows the error.
    expect(events).toEqual([['error', 'CAMERA_NOT_AUTHORIZED']]);
  });
});

test('the scanner page finds a scanner, connects it and shows what it reads', async () => {
  // The simulated devices are shared state, so the test starts from a fresh set.
  bluetooth.reset();
  await renderPage('SmartScanner', undefined);
  fireEvent.press(await screen.findByText('Scanner-0007'));
  await screen.findByText(i18n.t('_scan.disconnect'));
  // The line ending sent after the barcode must not appear in the code shown.
  act(() => bluetooth.device('Scanner-0007').send(`${BARCODE}\r\n`));
  await screen.findByText(`Scanned: ${BARCODE}`);
});
