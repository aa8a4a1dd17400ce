/*
 * Draws the logo as a vector on a 32 by 32 grid that scales to `size`. The stroke scales too, so
 * its width of 2 becomes 4 at a size of 64. The outline has no fill, which lets the coloured tile
 * show through.
 */
import Svg, { Path, Rect } from 'react-native-svg';
import { useTheme } from '@/theme/useTheme';

/** The product logo, in the mode's colour. */
export function BrandMark({ size }: { size: number }) {
  const { colors } = useTheme();
  return (
    <Svg width={size} height={size} viewBox="0 0 32 32">
      <Rect width={32} height={32} rx={7} fill={colors.primaryThemeColor} />
      <Path
        d="M11.5 7 5.5 10.5l2.5 4.5 2.5-1.2V25h11V13.8l2.5 1.2 2.5-4.5L20.5 7a4.5 4.5 0 0 1-9 0Z"
        fill="none"
        stroke={colors.depthBgInfoColor}
        strokeWidth={2}
        strokeLinejoin="round"
      />
    </Svg>
  );
}
