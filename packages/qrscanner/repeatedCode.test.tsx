import { act, render, screen, waitFor } from '@testing-library/react-native';
import { CameraView } from 'expo-camera';
import { KWVisionScannerView } from './KWVisionScannerView';

jest.mock('@client/platform/camera', () => jest.requireActual('@client/platform/camera/index'));
jest.mock('expo-camera', () => ({
  Camera: { requestCameraPermissionsAsync: async () => ({ granted: true }) },
  CameraView: () => null,
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('on Android a second piece with the same code counts once the first has left the view', async () => {
  const onCode = jest.fn();
  render(<KWVisionScannerView onRecievedData={onCode} />);
  const camera = await waitFor(() => screen.UNSAFE_getByType(CameraView));
  // The library reports identical frames twice a second, and none without a code.
  const show = (seconds: number) => {
    for (let frame = 0; frame < seconds * 2; frame += 1) {
      act(() => camera.props.onBarcodeScanned({ type: 'ean13', data: '6900000000014' }));
      act(() => jest.advanceTimersByTime(500));
    }
  };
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
