/*
 * Parses SVG text into a tree that can be drawn repeatedly; size and the remaining props override
 * the attributes of the root element.
 */
import { type JsxAST, parse, SvgAst, type SvgProps } from 'react-native-svg';

export type Drawing = JsxAST | null;

export interface GlyphSvgProps extends Pick<SvgProps, 'opacity' | 'strokeWidth' | 'style' | 'testID'> {
  drawing: Drawing;
  size: number;
}

export const parseGlyph = (svg: string): Drawing => parse(svg);

export function GlyphSvg({ drawing, size, ...rest }: GlyphSvgProps) {
  return <SvgAst ast={drawing} override={{ width: size, height: size, ...rest }} />;
}
