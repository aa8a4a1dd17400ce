import type { ReactElement } from 'react';
import { unstable_createElement as createElement } from 'react-native';
import type { GlyphSvgProps } from './GlyphSvg';

declare module 'react-native' {
  /** Renders an element of the browser with React Native's styles. */
  function unstable_createElement(type: string, props: object): ReactElement;
}

export type Drawing = { __html: string };

/** The drawing without the surrounding `svg` element. */
export const parseGlyph = (svg: string): Drawing => ({ __html: svg.replace(/^<svg[^>]*>|<\/svg>$/g, '') });

/** One element. The SVG library renders several components for each icon, and a page has dozens of icons. */
export function GlyphSvg({ drawing, size, ...rest }: Omit<GlyphSvgProps, 'drawing'> & { drawing: Drawing }) {
  return createElement('svg', {
    viewBox: '0 0 24 24',
    fill: 'none',
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
    width: size,
    height: size,
    dangerouslySetInnerHTML: drawing,
    ...rest,
  });
}
