/*
 * Builds small icon components from filled paths, so that one `fill` per path is enough to colour
 * them. Each string passed to `icon` becomes one path and one colour slot, while strings joined
 * with `+` share a slot. The shape helpers wind outlines one way and holes the other, which the
 * default nonzero fill rule turns into cut-outs.
 */
import { memo } from 'react';
import Svg, { Path, type SvgProps } from 'react-native-svg';
import { fontScaleUtil } from '../text/fontScaleUtil';
import { box, disc, line, ring } from './shapes';

interface FixedIconProps extends Omit<SvgProps, 'color'> {
  size?: number;
  /** One colour, or one for each part of the drawing. */
  color?: string | readonly string[];
}

const GREY = '#999999';
const MIDDLE = [12, 12] as const;

/** An icon with one filled path per separately coloured part. */
function icon(name: string, ...parts: string[]) {
  // The default size is computed on each render that omits `size`, not once at load.
  const Icon = memo(function Icon({
    size = fontScaleUtil.withSettingsFont(16),
    color,
    ...rest
  }: FixedIconProps) {
    // A single colour fills all parts, and a slot without a colour turns grey. Paths serve as
    // keys, so the parts of one icon must differ.
    return (
      <Svg viewBox="0 0 24 24" width={size} height={size} {...rest}>
        {parts.map((path, slot) => (
          <Path key={path} d={path} fill={(typeof color === 'string' ? color : color?.[slot]) ?? GREY} />
        ))}
      </Svg>
    );
  });
  // Without this, all these components would carry the same inner name in developer tools.
  Icon.displayName = name;
  return Icon;
}

/** The check mark and a bar as holes in a filled shape. */
const checkHole =
  'M8.17 11.83A.8 .8 0 0 0 7.03 12.97L10.71 16.65 17.18 9.85A.8 .8 0 0 0 16.02 8.75L10.69 14.35Z';
/**
 * Both hole paths run against the winding of `box` and `disc`; reversed, they would be filled in.
 */
const barHole = 'M8 11.2a.8 .8 0 0 0 0 1.6h8a.8 .8 0 0 0 0-1.6Z';
/**
 * Half size and corner both shrink by 1.6, so the border is equally thick along sides and corners.
 */
const outline = box(8.8, 4.4) + box(7.2, 2.8, true);
/**
 * Two arcs between the same end points. For a half width of 10 the radius is 11.5, which bulges
 * about 5.8 above and below the middle.
 */
const lens = (half: number, isHole: boolean) => {
  const radius = half * 1.15;
  const arc = `A${radius} ${radius} 0 0 ${isHole ? 0 : 1}`;
  return `M${12 - half} 12${arc} ${12 + half} 12${arc} ${12 - half} 12Z`;
};

export const IconArrowdown = icon(
  'IconArrowdown',
  line([12, 5], [12, 18.6]),
  line([6.4, 13.4], [12, 19], [17.6, 13.4]),
);
export const IconCheck = icon('IconCheck', line([5, 12.5], [9.6, 17.1], [19, 7.5]));
export const IconCheckboxChecked = icon('IconCheckboxChecked', box(8.8, 4.4) + checkHole);
export const IconCheckboxHalfchecked = icon('IconCheckboxHalfchecked', box(8.8, 4.4) + barHole);
export const IconCheckboxUnchecked = icon('IconCheckboxUnchecked', outline);
export const IconCheckcircle = icon('IconCheckcircle', disc(MIDDLE, 9) + checkHole);
/**
 * Three slots: the ring, then the short and the long stroke of the tick. A list of two colours
 * leaves the long stroke grey.
 */
export const IconCheckcircleo = icon(
  'IconCheckcircleo',
  ring(MIDDLE, 8.2),
  line([7.6, 12.4], [10.7, 15.5]),
  line([10.7, 15.5], [16.6, 9.3]),
);
export const IconClockcircleo = icon(
  'IconClockcircleo',
  ring(MIDDLE, 8.2),
  line([12, 7.2], [12, 12], [15.2, 14]),
);
/**
 * Both strokes wind the same way, so their crossing stays filled.
 */
export const IconClose = icon('IconClose', line([6, 6], [18, 18]) + line([18, 6], [6, 18]));
export const IconClosecircleo = icon(
  'IconClosecircleo',
  ring(MIDDLE, 8.2) + line([9, 9], [15, 15]) + line([15, 9], [9, 15]),
);
export const IconDown = icon('IconDown', line([5, 9], [12, 16], [19, 9]));
export const IconEllipsis = icon(
  'IconEllipsis',
  disc([5.5, 12], 1.3) + disc(MIDDLE, 1.3) + disc([18.5, 12], 1.3),
);
export const IconEyeopen = icon('IconEyeopen', lens(10, false) + lens(7.9, true), ring(MIDDLE, 2.4));
export const IconLeft = icon('IconLeft', line([15, 5], [8, 12], [15, 19]));
export const IconMinus = icon('IconMinus', line([5, 12], [19, 12]));
export const IconPlus = icon('IconPlus', line([12, 5], [12, 19]) + line([5, 12], [19, 12]));
export const IconRadioChecked = icon('IconRadioChecked', ring(MIDDLE, 8.2) + disc(MIDDLE, 4.4));
export const IconRadioUnchecked = icon('IconRadioUnchecked', ring(MIDDLE, 8.2));
export const IconReload = icon(
  'IconReload',
  `M19.3 12.8a7.4 7.4 0 1 1-1.7-5.5l-1.2 1a5.8 5.8 0 1 0 1.3 4.3A.8 .8 0 0 1 19.3 12.8Z${line([19.4, 4.6], [19.4, 9], [15, 9])}`,
);
export const IconRight = icon('IconRight', line([9, 5], [16, 12], [9, 19]));
export const IconSearch = icon('IconSearch', ring([10.5, 10.5], 6.5), line([15.3, 15.3], [20.3, 20.3]));
export const IconUp = icon('IconUp', line([5, 15], [12, 8], [19, 15]));
