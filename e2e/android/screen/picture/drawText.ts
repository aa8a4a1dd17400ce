/*
 * Draws texts and fields as HTML. Sizes go through the same style and scale functions that the
 * layout measures with, so a text fills the box computed for it. Nested texts become nested spans
 * that state only their own props and inherit the rest through CSS. Letters are escaped here,
 * since `element` inserts its content as it is.
 */
import type { NativeView } from '../../NativeSide';
import { fontScale, LINE_HEIGHT, textStyleOf } from '../layout/textPieces';
import { cssColor, cssLength, element, escapeHtml } from './css';

type Props = NativeView['props'];

/**
 * The order of CSS's padding shorthand, on which the joined string depends.
 */
const PADDINGS = ['Top', 'Right', 'Bottom', 'Left'];

function paddingOf(props: Props): string {
  return PADDINGS.map((edge) => {
    // The most specific prop wins: padding 8 with paddingVertical 4 gives '4px 8px 4px 8px'.
    const axis = edge === 'Top' || edge === 'Bottom' ? props.paddingVertical : props.paddingHorizontal;
    return cssLength(props[`padding${edge}`] ?? axis ?? props.padding ?? 0);
  }).join(' ');
}

function letterStyle(view: NativeView, textScale: number) {
  const { props } = view;
  const scale = fontScale(view, textScale);
  // Entries that are false or undefined are dropped by `element`, which lets a span inherit them.
  // A fontSize of 16 at a scale of 1.5 becomes 24px.
  return {
    'font-size': typeof props.fontSize === 'number' && `${props.fontSize * scale}px`,
    'font-weight': props.fontWeight as string | undefined,
    'font-style': props.fontStyle as string | undefined,
    'line-height': typeof props.lineHeight === 'number' && `${props.lineHeight * scale}px`,
    'text-decoration': props.textDecorationLine as string | undefined,
    color: cssColor(props.color),
  };
}

function drawSpan(view: NativeView, textScale: number): string {
  // The raw text views hold the letters; other views only style what is in them.
  if (view.type === 'RCTRawText') return escapeHtml(String(view.props.text ?? ''));
  const style = { ...letterStyle(view, textScale), background: cssColor(view.props.backgroundColor) };
  return element('span', style, view.children.map((child) => drawSpan(child, textScale)).join(''));
}

/** The letters of a text, which fill its view. */
export function drawText(view: NativeView, textScale: number): string {
  const letters = letterStyle(view, textScale);
  // A missing or invalid number becomes 0, which means no limit.
  const lines = Number(view.props.numberOfLines) || 0;
  // A single line is cut by 'pre' and the ellipsis below; only several lines need the clamp.
  const clamp = lines > 1 && {
    display: '-webkit-box',
    '-webkit-box-orient': 'vertical',
    '-webkit-line-clamp': lines,
  };
  // The size and line height after `letters` replace its entries, so that a text without its own
  // gets the layout's defaults: 14px with a factor of 1.25 makes lines of 17.5px.
  const style = {
    // The browser must not break a line that fills the width, if its letters are wider by a fraction of a pixel.
    inset: '0 -1px 0 0',
    ...letters,
    'font-size': `${textStyleOf(view).fontSize * fontScale(view, textScale)}px`,
    'line-height': letters['line-height'] || LINE_HEIGHT,
    padding: paddingOf(view.props),
    'text-align': view.props.textAlign as string | undefined,
    'white-space': lines === 1 ? 'pre' : 'pre-wrap',
    'overflow-wrap': 'anywhere',
    'text-overflow': lines === 1 && 'ellipsis',
    overflow: lines > 0 && 'hidden',
    ...clamp,
  };
  return element('div', style, view.children.map((child) => drawSpan(child, textScale)).join(''));
}

/**
 * A field is a flex container, so its text is aligned by justify-content. Other values of
 * textAlign leave it at the start.
 */
const JUSTIFY: Record<string, string> = { right: 'flex-end', center: 'center' };

/** The text of a field, or its placeholder. */
export function drawField(view: NativeView, text: string, textScale: number): string {
  const { props } = view;
  const letters = letterStyle(view, textScale);
  // The colour must come after `letters` to replace the text's colour while the placeholder shows.
  const style = {
    inset: 0,
    display: 'flex',
    'align-items': props.multiline ? 'flex-start' : 'center',
    'justify-content': JUSTIFY[String(props.textAlign)],
    'white-space': props.multiline ? 'pre-wrap' : 'pre',
    overflow: 'hidden',
    padding: paddingOf(props),
    ...letters,
    color: text ? letters.color : (cssColor(props.placeholderTextColor) ?? '#999'),
  };
  // Masks the text alone; a placeholder stays readable in a password field.
  const shown = props.secureTextEntry ? '•'.repeat(text.length) : text;
  return element('div', style, escapeHtml(shown || String(props.placeholder ?? '')));
}
