/*
 * Draws a card outline with text lines and either a head and shoulders or a star in a circle,
 * scaled from a fixed 136 by 85 grid.
 */
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { useTheme } from '@/theme/useTheme';

/** Placeholder illustration for one side of an identity card. */
export function IdCardDrawing({ side, height }: { side: 'front' | 'back'; height: number }) {
  const { colors } = useTheme();
  const line = {
    stroke: colors.arrowBackgroundColor,
    strokeWidth: 2,
    strokeLinecap: 'round',
    fill: 'none',
  } as const;
  // The width follows from the height in the grid's ratio, so 85 gives 136 and nothing is
  // stretched. The outline is inset by 1 so that its stroke of 2 isn't cut off.
  return (
    <Svg viewBox="0 0 136 85" height={height} width={(height * 136) / 85} fill="none">
      <Rect x="1" y="1" width="134" height="83" rx="7" {...line} />
      {side === 'front' ? (
        <>
          <Path d="M16 24h44M16 38h34M16 52h44M16 66h64" {...line} />
          <Circle cx="102" cy="30" r="10" {...line} />
          <Path d="M84 60c2-12 9-17 18-17s16 5 18 17z" {...line} />
        </>
      ) : (
        <>
          <Circle cx="30" cy="28" r="12" {...line} />
          <Path d="M30 20l2.4 5 5.4.6-4 3.7 1 5.4-4.8-2.7-4.8 2.7 1-5.4-4-3.7 5.4-.6z" {...line} />
          <Path d="M56 22h62M56 34h44M16 58h60M16 70h84" {...line} />
        </>
      )}
    </Svg>
  );
}
