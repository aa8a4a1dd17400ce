/*
 * Runs the page against the local server and checks both what the user sees and which requests
 * arrive. Scans are fed in through `tellScan`, as if a device had read them. The first test
 * follows one parcel through a scan, a repeated scan and a correction; the second sends different
 * kinds of labels faster than they can be saved.
 */
import { container } from '@client/base/container/storeContainer';
import { toastMessage } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { packageTrackingOps, STATUS_REPEATED } from '@client/contract/packageTracking';
import { pickingDeliveryOps } from '@client/contract/pickingBills';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { type PrintOperation, printOps } from '@client/contract/printing';
import { soundPlayer } from '@client/platform/sound/simulator';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import refused from '@client/vek-component/scan/sounds/add_mat_failure.mp3';
import repeated from '@client/vek-component/scan/sounds/status_repeat.mp3';
import { act, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { UserStore } from '@/core/session/UserStore';
import { printerConfigs } from '../../../../local-server/areas/printing/printerConfigs';
import type { Bill } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { pickingBillKind } from '../../../../local-server/book/kinds/pickingBill';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { sendingBills } from '../../../../local-server/book/picking/sendPicked';
import { linesOf } from '../../../../local-server/paper/sheet';
import { testRequester } from '../../../../local-server/testRequester';

const { t } = i18n;

// Covers the question about a repeated status, the refusal of scans while it is open, and the
// later change of ticked rows.
test('each scan sets the chosen status, and a repeated one only after a confirmation', async () => {
  const service = await renderPage('VAVUzo_TrackPackage', undefined, {
    // Set before the launch, so that the repeated scan below meets the skippable error.
    beforeLaunch: ({ state }) => void state.accountSet('7001').params.set(STATUS_REPEATED, '0'),
    beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1),
  });
  const { data } = await testRequester(service)(packageTrackingOps.packages, { pagesize: 1 });
  const { billid, billno } = data!.rows[0]!;
  const scan = () => act(async () => tellScan(`https://example.com/d/land?bId=${billid}`));
  // The service records parameters as strings, which is why the numbers sent by the store are
  // expected as '4', '2' and '1'.
  const sent = () => service.callsOf(packageTrackingOps.setStatus).map(({ params }) => params);

  await pressText('已签收');
  await scan();
  await screen.findByText(`#${billno}`);
  expect(sent()).toEqual([expect.objectContaining({ billId: billid, packFlag: '4', setType: '2' })]);

  // The same parcel again, which opens the question. The scan after it comes while the question is
  // open and must be turned away without a request.
  await scan();
  await screen.findByText(t('confirm'));
  await scan();
  expect([toastMessage.getSnapshot()?.text, soundPlayer.played.at(-1)]).toEqual([t('scanCovered'), refused]);
  await pressText(t('confirm'));
  // Three requests: the first scan, the refused repetition and its second try with the waiver. The
  // covered scan adds none.
  await waitFor(() => expect(sent()).toHaveLength(3));
  expect(sent()[2]).toMatchObject({ enableSkip: '1', skipMsgIds: 'wms_pack_flag_repeat' });
  expect(soundPlayer.played).toContain(repeated);
  // The repeated scan replaces the parcel's row instead of adding a second one.
  expect(await screen.findAllByText(`#${billno}`)).toHaveLength(1);

  // The row is still ticked from its scan, so the button counts 1 without a press on the row.
  await pressText('已打包');
  await pressText(t('_wms.changeStatus', { count: '1', status: '已打包' }));
  await waitFor(() => expect(service.callsOf(packageTrackingOps.updateRecords)).toHaveLength(1));
  // The ticks go only after the update has succeeded.
  await waitFor(() => expect(screen.queryByRole('checkbox', { checked: true })).toBeNull());
  // Asks the server for the parcel's records, since the row on the page would show the new name
  // from local state alone.
  const after = await testRequester(service)(packageTrackingOps.records, {
    pagesize: 0,
    jsonParam: { billId: billid },
  });
  expect(after.data!.rows[0]).toMatchObject({ packFlagName: '已打包' });
});

// Covers the ways in which a code leads to a parcel, and the order in which queued codes are
// handled.
test('the labels of sales bills, sent picking lists and combined parcels can be scanned in quick succession', async () => {
  const service = await renderPage('VAVUzo_TrackPackage', undefined, {
    beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1),
  });
  const set = service.state.accountSet('7001');
  const book = bookOf(set);
  const sentBy = sendingBills(book);
  // A picking bill whose goods went out with a sales bill, because the page lists the bill that
  // was sent and not the picking bill.
  const picking = book.validBills(pickingBillKind).find((bill) => sentBy(bill)?.kind === saleKind)!;
  const sent = sentBy(picking)!;
  // Must differ from the first parcel, or both scans would share one row.
  const sale = book.validBills(saleKind).findLast(({ id }) => id !== sent.id)!;
  const { data } = await testRequester(service)(packageTrackingOps.packages, { pagesize: 3 });
  // Three rows are enough: at most two of them are the bills above, which leaves one for the
  // combined parcel.
  const merged = data!.rows.find(({ billid }) => ![sent.id, sale.id].includes(billid))!;
  const printer = set
    .table(printerConfigs)
    .add({ connectTypeId: ConnectType.cloud, scene: ConfigScene.packageSticker, code: 'BOX' });
  // Prints a label and returns the text of its first item that is not a line, so the test scans
  // what is really printed. The bill number on the sheet shows that it belongs to the right bill.
  const codeOn = async (operation: PrintOperation, { id, billno }: Bill) => {
    const jsonParam = { pickingBillIds: [id] };
    await testRequester(service)(operation, { printerConfigIds: printer.id, ids: id, jsonParam });
    const [label] = service.state.paper.printouts().at(-1)!.sheets;
    expect(linesOf(label!)).toContain(billno);
    const code = label!.items.find(({ kind }) => kind !== 'line');
    return code && 'text' in code ? code.text : '';
  };
  const pickingCode = await codeOn(printOps.pickingSticker, picking);
  // Sticker and waybill carry the same code, so scanning one covers both.
  expect(await codeOn(printOps.pickingWaybill, picking)).toBe(pickingCode);
  const saleCode = await codeOn(printOps.packageSticker, sale);

  await pressText('已签收');
  // Fixes the answer for the combined parcel, so the `mId` in the link below can be any number.
  service.change(pickingDeliveryOps.scanMergeBox, { code: 0, billId: merged.billid });
  // The later codes come while the first parcel is being saved.
  const respond = service.hold(packageTrackingOps.setStatus);
  // Four codes at once: three parcels and one code that names no parcel. The held request keeps
  // the first at its status change, and the others queue behind it.
  await act(async () => {
    for (const code of [pickingCode, saleCode, 'https://example.com/p?mId=3', 'CWN:A-01']) tellScan(code);
  });
  respond();
  // All three parcels must arrive, although none of the later scans waited for the one before.
  for (const parcel of [sent, sale, merged]) await screen.findByText(`#${parcel.billno}`);
  await screen.findByText(t('hasSendScanBillNotFound'));
  expect(soundPlayer.played.at(-1)).toBe(refused);
});
