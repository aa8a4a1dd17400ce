import { Dimensions } from 'react-native';
import type { MultiWindow } from './types';

/** The system bars leave the window more than this share of the screen; a second app leaves it less. */
const WHOLE_SCREEN = 0.8;

export const multiWindow: MultiWindow = {
  isInMultiWindow() {
    const window = Dimensions.get('window');
    const screen = Dimensions.get('screen');
    return window.width * window.height < screen.width * screen.height * WHOLE_SCREEN;
  },
};
