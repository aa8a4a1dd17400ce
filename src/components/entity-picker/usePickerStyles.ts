/*
 * Computes the picker's styles and keeps the same object until the theme or window width changes,
 * so row renderers depending on it stay unchanged too.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { useMemo } from 'react';
import { useTheme } from '@/theme/useTheme';
import { gettyles } from './gettyles';

export function usePickerStyles() {
  const theme = useTheme();
  const { width } = useWindowDimensions();
  return useMemo(() => gettyles(theme, width), [theme, width]);
}
