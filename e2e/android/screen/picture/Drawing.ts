/*
 * Writes the screen as one HTML string, with fonts embedded and images linked through the
 * addresses that the options supply. Each view becomes an absolutely positioned div inside its
 * parent's div, so coordinates are relative to the parent and a scrolled list only has to shift
 * its direct children. Drawing recurses through containers and hands texts, fields and SVGs to
 * their own functions. Later elements cover earlier ones, so the order of the output is the order
 * of painting.
 */
import { readFileSync } from 'node:fs';
import type { NativeSide, NativeView, ScreenSize } from '../../NativeSide';
import { inPaintOrder } from '../Box';
import { fontFile } from '../layout/letterWidths';
import type { ScrollPositions } from '../ScrollPositions';
import { systemBars } from '../systemBars';
import { clipsContent, isField, isLeftOut, isList } from '../viewKinds';
import { isWindow, windowsOf } from '../windowsOf';
import { cssColor, element, escapeHtml } from './css';
import { drawSvg } from './drawSvg';
import { drawField, drawText } from './drawText';
import { bordersOf, cornersOf, viewStyle } from './viewStyle';

/** What a picture shows beside the rendered views. */
export interface DrawingOptions {
  size: ScreenSize;
  textScale: number;
  keyboardHeight: number;
  /**
   * Supplies the offset that is subtracted from the children of each list.
   */
  scrolling: ScrollPositions;
  /**
   * Called detached from the options object, so an implementation must not rely on `this`.
   */
  textOf(field: NativeView): string;
  /** Turns the address of an image into one that this machine can load. */
  imageAddress(uri: string): string;
}

/**
 * Only these weights are embedded. For others the browser takes the nearest by its matching rules,
 * so 800 is shown as 700.
 */
const WEIGHTS = [400, 500, 600, 700];
const NOWHERE = { x: 0, y: 0 };

function fontFaces(): string {
  return WEIGHTS.map((weight) => {
    // These are the files from which the layout takes its letter widths, so that lines in the
    // picture break where the layout expects them to.
    const data = readFileSync(fontFile(weight)).toString('base64');
    return `@font-face{font-family:Roboto;font-weight:${weight};src:url(data:font/ttf;base64,${data})}`;
  }).join('');
}

/** Draws the screen as an HTML page, for a browser to photograph. */
export class Drawing {
  constructor(
    private readonly native: NativeSide,
    private readonly options: DrawingOptions,
  ) {}

  /**
   * The windows come first, then the system bars, then the keyboard, so that the keyboard covers
   * both the views and the navigation bar.
   */
  page(): string {
    const { size, keyboardHeight } = this.options;
    const bars = systemBars(size);
    const band = { left: 0, right: 0, background: 'rgba(0,0,80,.12)' };
    const windows = windowsOf(this.native.views).map((views) => this.drawAll(views, NOWHERE));
    return [
      '<!doctype html><meta charset="utf-8"><style>',
      fontFaces(),
      '*{box-sizing:border-box;margin:0}div{position:absolute}',
      "body{overflow:hidden;background:#fff;font-family:Roboto,'Noto Sans CJK SC',sans-serif}",
      '</style>',
      ...windows,
      element('div', { ...band, top: 0, height: `${bars.status}px` }),
      element('div', { ...band, bottom: 0, height: `${bars.navigation}px` }),
      element('div', { ...band, bottom: 0, height: `${keyboardHeight}px`, background: '#b8bcc4' }),
    ].join('');
  }

  private drawAll(views: readonly NativeView[], scrolled: { x: number; y: number }): string {
    return inPaintOrder(views)
      .map((view) => this.draw(view, scrolled))
      .join('');
  }

  private draw(view: NativeView, scrolled: { x: number; y: number }): string {
    const place = this.native.places().get(view.tag);
    // Returning nothing drops the whole subtree. A window within another view is skipped here
    // because page draws each window on its own.
    if (!place || isWindow(view) || isLeftOut(view)) return '';
    const borders = bordersOf(view.props);
    // Only the list's direct children are shifted: a place at y 500 in a list scrolled by 200 gets
    // top 300px, and its descendants move along with it.
    const style = {
      left: `${place.x - scrolled.x}px`,
      top: `${place.y - scrolled.y}px`,
      width: `${place.width}px`,
      height: `${place.height}px`,
      overflow: clipsContent(view) && 'hidden',
      ...viewStyle(view),
    };
    // In CSS a border would move the content.
    const frame = borders ? element('div', { inset: 0, ...cornersOf(view.props), ...borders }) : '';
    // The frame precedes the content, so the content is painted over the borders.
    return element('div', style, frame + this.drawContent(view), `title="${view.type}"`);
  }

  private drawContent(view: NativeView): string {
    const { textScale, scrolling, textOf } = this.options;
    if (view.type === 'RCTText') return drawText(view, textScale);
    if (isField(view)) return drawField(view, textOf(view), textScale);
    // The place exists, because draw has already returned for views without one.
    if (view.type === 'RNSVGSvgViewAndroid') return drawSvg(view, this.native.places().get(view.tag)!);
    if (view.type === 'AndroidSwitch') return this.drawSwitch(view);
    // Matches any type with 'Image' in its name. Children of such a view are not drawn.
    if (view.type.includes('Image')) return this.drawImage(view);
    return this.drawAll(view.children, isList(view) ? scrolling.of(view) : NOWHERE);
  }

  private drawImage({ props }: NativeView): string {
    // The source may be one object or a list of them; flat() makes both a list, of which the first
    // entry is shown.
    const [source] = [props.source ?? props.src].flat() as ({ uri?: string } | undefined)[];
    if (!source?.uri) return '';
    const fit = String(props.contentFit ?? props.resizeMode ?? 'cover');
    // CSS calls React Native's 'stretch' 'fill'; the other names pass through unchanged.
    const style = { width: '100%', height: '100%', 'object-fit': fit === 'stretch' ? 'fill' : fit };
    return element('img', style, '', `src="${escapeHtml(this.options.imageAddress(source.uri))}"`);
  }

  /**
   * The numbers fit the 52 by 32 box that measurerOf gives a switch: the track takes 8 + 36 + 8
   * across and 9 + 14 + 9 down. The thumb keeps 4 from the left when off, and 52 - 28 - 20 = 4
   * from the right when on.
   */
  private drawSwitch({ props }: NativeView): string {
    const isOn = Boolean(props.on ?? props.value);
    const track = { left: '8px', top: '9px', width: '36px', height: '14px', 'border-radius': '7px' };
    const thumb = { top: '6px', width: '20px', height: '20px', 'border-radius': '10px' };
    return (
      element('div', { ...track, background: cssColor(props.trackTintColor) ?? '#bbb' }) +
      element('div', {
        ...thumb,
        left: isOn ? '28px' : '4px',
        background: cssColor(props.thumbTintColor) ?? '#eee',
        'box-shadow': '0 1px 3px #0005',
      })
    );
  }
}
