/*
 * Drives the module's stored page size through a sequence of window changes, each building on the
 * one before.
 */
import { keyboard } from '@client/platform/keyboard/simulator';
import { Dimensions } from 'react-native';
import { pageSize } from './pageSize';

test('the page keeps its size while a keyboard takes part of the window, and follows a turned phone', () => {
  const heightIn = (width: number, height: number) => {
    const window = { width, height, scale: 1, fontScale: 1 };
    Dimensions.set({ window, screen: window });
    return pageSize().height;
  };
  expect(heightIn(390, 844)).toBe(844);
  keyboard.isOpen = true;
  expect(heightIn(390, 500)).toBe(844);
  // The width differs, so this counts as a turn even with the keyboard open.
  expect(heightIn(844, 390)).toBe(390);
  keyboard.isOpen = false;
  expect(heightIn(844, 300)).toBe(300);
});
