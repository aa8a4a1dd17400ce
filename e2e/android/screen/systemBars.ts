import type { ScreenSize } from '../NativeSide';

export interface SystemBars {
  /** Above the page. */
  status: number;
  /** Below the page. */
  navigation: number;
  /** The on-screen keyboard, which lies over the navigation bar. */
  keyboard: number;
}

const PHONE: SystemBars = { status: 24, navigation: 48, keyboard: 260 };
const PAD: SystemBars = { status: 24, navigation: 24, keyboard: 300 };

export const isPad = ({ width }: ScreenSize) => width > 700;

/** The heights of the system's parts of the screen. The client draws behind the bars. */
export const systemBars = (size: ScreenSize): SystemBars => (isPad(size) ? PAD : PHONE);
