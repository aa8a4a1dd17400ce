/*
 * Runs the parcel pages against a local test server, with simulators in place of the camera,
 * location, speech and view capture. The tests follow a scan through to a saved status with a
 * photo, then a status that the parcel has already, then a bill without a parcel. They check both
 * what the screen shows and what reached the server, so a change in the sheet or in its navigation
 * shows up here.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { packageTrackingOps, STATUS_REPEATED } from '@client/contract/packageTracking';
import { camera } from '@client/platform/camera/simulator';
import { deviceLocation } from '@client/platform/location/simulator';
import { speechPrompt } from '@client/platform/speech/simulator';
import { viewCaptures } from '@client/platform/view-capture/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BarCode } from '@/pages/scan/checkBarCodeType';
import type { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';

const { t } = i18n;

/**
 * Takes the first row of the package list. The assertions on data and row make a test fail at once
 * if the test server has no parcel.
 */
const lastParcel = async (service: TestService) => {
  const { data } = await testRequester(service)(packageTrackingOps.packages, { pagesize: 1 });
  return data!.rows[0]!;
};

// The simulators are shared by the tests of this file. Without the reset, the speech of the '0'
// case below would still be there when the '1' case expects none.
beforeEach(() => {
  viewCaptures.reset();
  speechPrompt.spoken = [];
  deviceLocation.failure = undefined;
  camera.photo = { uri: 'file:///photo.jpg', width: 1080, height: 1440 };
});

const takePhoto = async () => {
  fireEvent.press(await screen.findByLabelText(t('takePhoto')));
  fireEvent(await screen.findByTestId('stampedPhoto'), 'load', { nativeEvent: {} });
};

test('a scanned parcel gets a status with a photo, and the list shows it', async () => {
  const service = await renderPage('PackageTrackList', undefined);
  const { billid: id, billno } = await lastParcel(service);
  fireEvent.press(await screen.findByLabelText(t('_scan.title')));
  await waitFor(() => expect(currentRoute().name).toBe('MixScan'));
  await waitFor(() => expect(camera.running.size).toBe(1));
  // The code carries the bill as bId, which the list receives as pk.
  await act(async () => camera.show(`${BarCode.packCheckCode}?bId=${id}`, 'qr'));

  // The sheet opens by itself once the bill has loaded.
  await pressText('已送出');
  await pressText(t('addPhoto'));
  // The choice stays after a return without a photo.
  await waitFor(() => expect(currentRoute().name).toBe('CameraDelivery'));
  // Leaves the camera page without a photo. The sheet is then opened from the button, and the next
  // step goes on without choosing the status again.
  act(() => masterNavigator.dispatch({ type: 'GO_BACK' }));
  await pressText(t('changePackageStatus'));
  await pressText(t('addPhoto'));
  await screen.findByText(new RegExp(`${t('parcelBillNo')}: ${billno}`));
  await screen.findByText(/九环路/);
  await takePhoto();
  await waitFor(() => expect(viewCaptures.taken).toHaveLength(1));
  await pressText(t('_logistics.uploadPhotos'));

  await pressText(t('confirm'));
  await waitFor(() => expect(currentRoute().name).toBe('PackageTrackList'));
  // The request proves three things: the chosen status was kept during the trip to the camera, the
  // type is that of a scan, and a single photo came back as one numeric id without a comma.
  expect(service.callsOf(packageTrackingOps.setStatus)[0]?.params).toMatchObject({
    billId: id,
    packFlag: '3',
    setType: '2',
    fileIds: expect.stringMatching(/^\d+$/),
  });
  await screen.findAllByText('已送出');
});

test.each([
  ['a warning that can be passed', '0'],
  ['refused for good by companies that want it so', '1'],
])('a repeated status is %s', async (_, isFinal) => {
  const service = await renderPage('PackageTrackList', undefined, {
    // The parameter is set before launch, so the server knows from the start whether a repeat is
    // final.
    beforeLaunch: ({ state }) => void state.accountSet('7001').params.set(STATUS_REPEATED, isFinal),
  });
  const { billid: billId } = await lastParcel(service);
  const setStatus = (params = {}) =>
    testRequester(service)(packageTrackingOps.setStatus, { billId, packFlag: '4', ...params });
  // Sets the status once directly on the server, so that choosing the same one on the page makes
  // it a repeat.
  await setStatus();
  act(() => masterNavigator.push('PackageTrackSaleBillDetail', { id: billId }));
  await pressText(t('changePackageStatus'));
  await pressText('已签收');
  const fail = jest.spyOn(toast, 'fail');
  await pressText(t('confirm'));

  // A final refusal gives a toast, with no speech and no question. Otherwise the warning is
  // spoken, and the change goes through after a second confirmation.
  if (isFinal === '1') {
    await waitFor(() => expect(fail).toHaveBeenCalledWith('包裹已是“已签收”状态'));
    expect(speechPrompt.spoken).toEqual([]);
    return expect(screen.queryByText(new RegExp(t('shouldGoingOn')))).toBeNull();
  }
  await screen.findByText(/包裹已是“已签收”状态/);
  expect(speechPrompt.spoken).toEqual([`已签收${t('repeat')}`]);
  await pressText(t('sure'));
  await waitFor(() => expect(currentRoute().name).toBe('PackageTrackList'));
});

test('a bill has no parcel if the response lacks the list', async () => {
  // The page gets this same object, so the id filled in by beforeOpen is there when it opens. The
  // id has to be read before the package response is replaced by one without rows.
  const params = { billId: '' };
  await renderPage('PackageTrack', params, {
    async beforeOpen(service) {
      params.billId = (await lastParcel(service)).billid;
      service.change(packageTrackingOps.packages, { data: {} });
    },
  });
  await screen.findByText(t('_logistics.noParcel'));
});
