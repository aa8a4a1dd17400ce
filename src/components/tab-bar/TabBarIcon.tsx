/*
 * Draws the icon of a tab, chosen by route name and coloured by focus.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { useTheme } from '@/theme/useTheme';
import { tabColor } from './tabColor';

const glyphs: Record<string, GlyphName> = {
  HomeTab: 'home',
  CloudBillTab: 'goods',
  TaskTab: 'bill',
  InformationTab: 'chart',
  ApplicationTab: 'more',
};

/**
 * The size before scaling. `TabBar` also uses it to reckon the label's room on a pad.
 */
export const ICON_SIZE = 27;

interface TabBarIconProps {
  focused: boolean;
  /** Name of the tab. */
  name: string;
  size?: number;
}

export function TabBarIcon({ focused, name, size = ICON_SIZE }: TabBarIconProps) {
  const { fontFunScaling } = useTheme();
  // A route name without an entry in `glyphs` passes an empty glyph name.
  return <IconFont name={glyphs[name] ?? ''} size={fontFunScaling(size)} color={tabColor(focused)} />;
}
