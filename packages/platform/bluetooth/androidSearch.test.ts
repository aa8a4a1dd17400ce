/*
 * Checks two parts of an Android search: the permission request before it and its end when the app
 * leaves the foreground. The first test replaces the native module, the alert and the permission
 * request, then compares the result and the calls made. The second runs a discovery whose library
 * promise never settles, so the app state listener has to end it.
 */
import { Alert, AppState, NativeModules, PermissionsAndroid } from 'react-native';
import { androidClassic } from './androidClassic';
import { androidPermissions } from './androidPermissions';

jest.mock('react-native-bluetooth-classic', () => ({
  __esModule: true,
  default: {
    onStateChanged: jest.fn(),
    onDeviceDiscovered: jest.fn(),
    onDeviceDisconnected: jest.fn(),
    // The library's promise stays pending if the app is paused.
    startDiscovery: () => new Promise(() => {}),
  },
}));

const { ACCESS_FINE_LOCATION: fine, ACCESS_COARSE_LOCATION: coarse } = PermissionsAndroid.PERMISSIONS;
const rationale = {
  title: 'Location',
  message: 'Finds printers',
  buttonNeutral: 'Later',
  buttonNegative: 'Cancel',
  buttonPositive: 'Agree',
};

test.each([
  ['granted', false, true],
  ['denied', true, false],
] as const)(
  'a search asks for both location permissions at once: %s, refused before: %s',
  async (answer, wasRefused, isAllowed) => {
    NativeModules.PermissionsAndroid = { shouldShowRequestPermissionRationale: async () => wasRefused };
    const explain = jest
      .spyOn(Alert, 'alert')
      .mockImplementation((_title, _message, buttons) => buttons?.[2]?.onPress?.());
    explain.mockClear();
    // The coarse permission is granted in both rows, so the fine one decides the result.
    const request = jest
      .spyOn(PermissionsAndroid, 'requestMultiple')
      .mockResolvedValue({ [fine]: answer, [coarse]: 'granted' } as never);
    await expect(androidPermissions.requestLocation(rationale)).resolves.toBe(isAllowed);
    expect(request).toHaveBeenCalledWith([fine, coarse]);
    expect(explain).toHaveBeenCalledTimes(wasRefused ? 1 : 0);
  },
);

test('a search ends when the app is paused', async () => {
  const remove = jest.fn();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    // The timer lets `addEventListener` return the subscription first, so that `discover` holds
    // something to remove when the event arrives.
    setTimeout(() => listener('background'));
    return { remove } as never;
  });
  await androidClassic.discover();
  expect(remove).toHaveBeenCalled();
});
