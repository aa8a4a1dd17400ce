import { deviceInfo } from '@client/platform/device';
import { networkInfo } from '@client/platform/network';
import { Dimensions, PixelRatio, Platform } from 'react-native';

const DESIGN_WIDTH = 375;
const TABLET_WIDTH = 600;
const NOTCHED_HEIGHT = 812;
const RFID_PAD_SCALE = 1.375;

const windowWidth = () => Dimensions.get('window').width;

/** A phone may be held sideways while it starts, but then stays upright. */
function isWideAtStart(): boolean {
  const { width, height } = Dimensions.get('window');
  return (Platform.OS === 'android' ? Math.min(width, height) : width) > TABLET_WIDTH;
}

function isPhoneX(): boolean {
  const { width, height } = Dimensions.get('window');
  return Platform.OS === 'ios' && !deviceInfo.isTablet && Math.max(width, height) >= NOTCHED_HEIGHT;
}

function remValue(): number {
  return windowWidth() / DESIGN_WIDTH;
}

let usedRemValue = remValue();

function formatBytes(bytes: number): string {
  if (!bytes) return '';
  if (bytes < 1024) return `${bytes}B`;
  const [power, unit] = (
    [
      [1, 'KB'],
      [2, 'MB'],
      [3, 'G'],
    ] as const
  ).find(([step]) => bytes < 1024 ** (step + 1)) ?? [4, 'T'];
  return `${(bytes / 1024 ** power).toFixed(2)}${unit}`;
}

async function logMemory(): Promise<string> {
  try {
    const { type, isConnected } = await networkInfo.current();
    const memory = `总内存:${formatBytes(deviceInfo.totalMemory)}, 使用内存:${formatBytes(deviceInfo.usedMemory())}`;
    return `${memory}ConnectionType ${type} connected ${isConnected}`;
  } catch (error) {
    return JSON.stringify((error as Error).message);
  }
}

export const deviceInfoUtil = {
  isPhoneX,
  navBarH: () => {
    if (isPhoneX()) return 88;
    return Platform.OS === 'android' ? 50 : 64;
  },
  tabBarH: () => (isPhoneX() ? 84 : 44),
  isPadSize: () => deviceInfo.isTablet,
  isTablet: deviceInfo.isTablet || isWideAtStart(),
  /** The RFID readers' handheld pad, which needs a different line height. */
  isRFIDPad: () => Platform.OS === 'android' && deviceInfo.isTablet && PixelRatio.get() === RFID_PAD_SCALE,
  remValue,
  getUsedRemValue: () => usedRemValue,
  saveUsedRemValue: (value: number) => {
    usedRemValue = value;
  },
  withRemUnitFixPad: (value: number) => value,
  logMemory,
};
