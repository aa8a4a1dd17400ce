import { Dimensions } from 'react-native';
import type { MultiWindow } from './types';

/** The system bars take less than this from the screen, another app takes more. */
const WHOLE_SCREEN = 0.8;

export const multiWindow: MultiWindow = {
  isInMultiWindow() {
    const window = Dimensions.get('window');
    const screen = Dimensions.get('screen');
    return window.width * window.height < screen.width * screen.height * WHOLE_SCREEN;
  },
};
