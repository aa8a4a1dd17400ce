import { Dimensions } from 'react-native';

/** The window at start; a rotation doesn't change it. */
const { width, height } = Dimensions.get('window');
export const Screen = { width, height };

export const wFactor = width / 375;
export const hFactor = height / 667;
