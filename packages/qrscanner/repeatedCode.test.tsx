import { HostFocusContext } from '@client/vek-component/navigation/useScreenFocus';
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { CameraView } from 'expo-camera';
import { KWVisionScannerView } from './KWVisionScannerView';

jest.mock('@client/platform/camera', () => jest.requireActual('@client/platform/camera/index'));
jest.mock('expo-camera', () => ({
  Camera: { requestCameraPermissionsAsync: async () => ({ granted: true }) },
  CameraView: () => null,
}));

beforeEach(() => {
  jest.useFakeTimers();
  onCode.mockClear();
});
afterEach(() => jest.useRealTimers());

const onCode = jest.fn();

/** The scanner on a page that has the focus, or is covered by another page. */
const scanner = (isFocused = true) => (
  <HostFocusContext value={isFocused}>
    <KWVisionScannerView onRecievedData={onCode} />
  </HostFocusContext>
);

async function startCamera() {
  const camera = await waitFor(() => screen.UNSAFE_getByType(CameraView));
  // A cheap phone takes its time.
  act(() => jest.advanceTimersByTime(1000));
  act(() => camera.props.onCameraReady());
  // The library reports identical frames twice a second, and none without a code.
  return (seconds: number) => {
    for (let frame = 0; frame < seconds * 2; frame += 1) {
      act(() => camera.props.onBarcodeScanned({ type: 'ean13', data: '6900000000014' }));
      act(() => jest.advanceTimersByTime(500));
    }
  };
}

test('on Android a second piece with the same code counts once the first has left the view', async () => {
  render(scanner());
  const show = await startCamera();
  show(5);
  // A scan keeps the JavaScript thread busy, while the label is still in view.
  jest.setSystemTime(Date.now() + 1500);
  act(() => jest.advanceTimersByTime(300));
  show(1);
  expect(onCode).toHaveBeenCalledTimes(1);

  act(() => jest.advanceTimersByTime(1200));
  show(1);
  expect(onCode).toHaveBeenCalledTimes(2);
});

test('on Android a label that is still in view after another page has covered the camera is no new scan', async () => {
  render(scanner());
  const show = await startCamera();
  show(1);
  screen.rerender(scanner(false));
  act(() => jest.advanceTimersByTime(5000));
  screen.rerender(scanner());
  const showAgain = await startCamera();
  act(() => jest.advanceTimersByTime(400));
  showAgain(1);
  expect(onCode).toHaveBeenCalledTimes(1);
});
