/**
 * Holds the kit's glyphs as SVG text, each with the list of colours that can be replaced in it.
 * Small helpers wrap path data in elements and a common root, and two tables of named glyphs are
 * merged into one lookup. `recolour` finds a slot by searching `node` for the colour's exact text,
 * so `colors` must repeat the spelling used there. `IconFont` looks a name up, recolours the text,
 * parses it and keeps the result.
 */
export interface SvgGlyph {
  /** The drawing as SVG text. */
  node: string;
  /** The colours as written in the SVG, by slot. */
  colors: { color: string }[];
}

/**
 * Replacement goes by text, so the slots of one glyph need different colour values; two slots with
 * the same value could not be coloured apart.
 */
const INK = '#222222';
/**
 * A slot number comes from the order of the arguments to `glyph`, not from the constant: this
 * colour is slot 0 in the checkboxes but slot 1 in `kaishijianhuo`.
 */
const ACCENT = '#FF5500';
/**
 * Marks are painted over the box instead of being cut out of it, so their path has to come after
 * the area.
 */
const MARK = '#FFFFFF';

/**
 * The paths set no stroke width of their own, so the value on the root governs them and a
 * `strokeWidth` prop can replace it: at size 48 `IconFont` passes 0.8, which scales back to 1.6.
 * The browser variant of `GlyphSvg` strips this opening tag and sets its own view box, fill, caps
 * and joins, so a change to those must be made there too. Its pattern also expects the tag to come
 * first and to contain no other closing angle bracket.
 */
const svg = (content: string) =>
  `<svg viewBox="0 0 24 24" fill="none" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">${content}</svg>`;
/**
 * Sets no fill and so inherits `none` from the root; otherwise open paths would be filled with
 * black.
 */
const line = (path: string, color = INK) => `<path stroke="${color}" d="${path}"/>`;
/**
 * Has no stroke, so the stroke width does not affect it. With `evenodd` an inner outline becomes a
 * hole whatever its direction, as the cross in `shanchu` does.
 */
const area = (path: string, color = INK) => `<path fill="${color}" fill-rule="evenodd" d="${path}"/>`;

/**
 * Every colour that callers may change has to be passed here in slot order. One that occurs only
 * in `content` stays as it is.
 */
const glyph = (content: string, ...colors: string[]): SvgGlyph => ({
  node: svg(content),
  colors: colors.map((color) => ({ color })),
});

/** Most glyphs: lines in one colour. */
const outline = (path: string) => glyph(line(path), INK);
/**
 * Uses the same single slot as `outline`, so a caller can colour either kind with one string.
 */
const solid = (path: string) => glyph(area(path), INK);

/**
 * A square from 3.5 to 20.5 with corners of radius 4. The checked and mixed boxes fill it and the
 * unchecked one strokes it, so the three keep their place when the state changes.
 */
const BOX = 'M7.5 3.5h9a4 4 0 0 1 4 4v9a4 4 0 0 1-4 4h-9a4 4 0 0 1-4-4v-9a4 4 0 0 1 4-4z';
/**
 * Two half circles, because SVG drops an arc whose start and end are the same point.
 */
const CIRCLE = 'M3.8 12a8.2 8.2 0 1 0 16.4 0a8.2 8.2 0 1 0-16.4 0';
/**
 * The circle is centred on 10.5 with radius 7, so marks added inside it have to stay between 3.5
 * and 17.5.
 */
const LENS = 'M3.5 10.5a7 7 0 1 0 14 0a7 7 0 1 0-14 0M15.6 15.6l5 5';
const BULB = 'M9.2 17c0-2.2-3.2-3.3-3.2-7a6 6 0 0 1 12 0c0 3.7-3.2 4.8-3.2 7zM10 20.4h4';
/**
 * Four separate corners. This and the other shared fragments are joined to further path data
 * without a separator, so whatever follows must begin with its own absolute `M`.
 */
const FRAME =
  'M4 8.5V6a2 2 0 0 1 2-2h2.5M15.5 4H18a2 2 0 0 1 2 2v2.5M20 15.5V18a2 2 0 0 1-2 2h-2.5M8.5 20H6a2 2 0 0 1-2-2v-2.5';
/**
 * Two opposite arrows at the bottom of the grid. Their heads start at 15.1, so the drawing they
 * are joined to has to end above that; the two users end at 12.8.
 */
const SWAP = 'M10.5 17.5H20M17.6 15.1l2.4 2.4-2.4 2.4M13.5 21.5H4M6.4 19.1L4 21.5';

/**
 * Shared so that `eyeClosed` is exactly this eye plus a diagonal stroke, and toggling between them
 * moves nothing else.
 */
const EYE =
  'M2.8 12S6.2 5.8 12 5.8 21.2 12 21.2 12 17.8 18.2 12 18.2 2.8 12 2.8 12zM9.2 12a2.8 2.8 0 1 0 5.6 0a2.8 2.8 0 1 0-5.6 0';

/**
 * `satisfies` checks every entry yet keeps the literal keys, from which `GlyphName` is built. A
 * `Record` annotation would widen the keys to `string` and end the completion of names.
 */
const design = {
  back: outline('M15 5l-7 7 7 7'),
  close: outline('M6 6l12 12M18 6L6 18'),
  open: outline('M9 5l7 7-7 7'),
  unfold: outline('M5 9l7 7 7-7'),
  search: outline('M4 10.5a6.5 6.5 0 1 0 13 0a6.5 6.5 0 1 0-13 0M15.3 15.3l5 5'),
  filter: outline('M4 5h16l-6.2 7.6v6.6l-3.6-2v-4.6z'),
  drag: outline('M5 8h14M5 12h14M5 16h14'),
  sort: outline('M8 19V5M4.8 8.2L8 5l3.2 3.2M16 5v14M12.8 15.8L16 19l3.2-3.2'),
  scan: outline(`${FRAME}M4 12h16`),
  add: outline('M12 5v14M5 12h14'),
  minus: outline('M5 12h14'),
  erase: outline(
    'M8.6 5.5H19a1.5 1.5 0 0 1 1.5 1.5v10a1.5 1.5 0 0 1-1.5 1.5H8.6L3 12zM11.5 9.5l5 5M16.5 9.5l-5 5',
  ),
  edit: outline(
    'M4.5 19.5l.9-4.1L15.6 5.2a1.8 1.8 0 0 1 2.5 0l.7.7a1.8 1.8 0 0 1 0 2.5L8.6 18.6zM13.6 7.2l3.2 3.2',
  ),
  delete: outline(
    'M4.5 6.5h15M9 6.5V5a1 1 0 0 1 1-1h4a1 1 0 0 1 1 1v1.5M6.5 6.5l.8 12.1a1.5 1.5 0 0 0 1.5 1.4h6.4a1.5 1.5 0 0 0 1.5-1.4l.8-12.1M10.2 10.5v5.5M13.8 10.5v5.5',
  ),
  more: outline(
    'M5 12a.5 .5 0 1 0 1 0a.5 .5 0 1 0-1 0M11.5 12a.5 .5 0 1 0 1 0a.5 .5 0 1 0-1 0M18 12a.5 .5 0 1 0 1 0a.5 .5 0 1 0-1 0',
  ),
  check: outline('M5 12.5l4.6 4.6L19 7.5'),
  copy: outline(
    'M10.5 9H18a2 2 0 0 1 2 2v7a2 2 0 0 1-2 2h-7.5a2 2 0 0 1-2-2v-7a2 2 0 0 1 2-2zM15.5 9V6a2 2 0 0 0-2-2H6a2 2 0 0 0-2 2v7.5a2 2 0 0 0 2 2h2.5',
  ),
  share: outline('M12 15V4M8 8l4-4 4 4M5 12.5V18a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-5.5'),
  export: outline('M12 4v11M8 11l4 4 4-4M5 16.5V18a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-1.5'),
  upload: outline('M12 15V4M8 8l4-4 4 4M5 16.5V18a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-1.5'),
  play: solid('M8 5.5v13l11-6.5z'),
  print: outline(
    'M7 8.5V4h10v4.5M7 16.5H5.5a2 2 0 0 1-2-2v-4a2 2 0 0 1 2-2h13a2 2 0 0 1 2 2v4a2 2 0 0 1-2 2H17M7 13.5h10V20H7z',
  ),
  refresh: outline('M19.5 12a7.5 7.5 0 1 1-2-5.1L19.5 9M19.5 4.5V9H15'),
  calendar: outline(
    'M6 6h12a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2zM4 10.5h16M8.5 3.8V7.5M15.5 3.8V7.5',
  ),
  camera: outline(
    'M5.5 7.5h2.3l1.5-2.3h5.4l1.5 2.3h2.3a2 2 0 0 1 2 2v7.5a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2V9.5a2 2 0 0 1 2-2zM8.8 13a3.2 3.2 0 1 0 6.4 0a3.2 3.2 0 1 0-6.4 0',
  ),
  picture: outline(
    'M6 4.5h12a2 2 0 0 1 2 2v11a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2zM4 16l4.5-4.5 4.3 4.3 2.4-2.4L20 18M14.5 8.8a.5 .5 0 1 0 1 0a.5 .5 0 1 0-1 0',
  ),
  like: outline(
    'M7.5 10.5V20h-4v-9.5zM7.5 10.5l4-7a2.3 2.3 0 0 1 2.3 2.7l-.6 3.3h5.3a2 2 0 0 1 2 2.4l-1.4 6.5a2 2 0 0 1-2 1.6H7.5',
  ),
  bell: outline('M6.5 16.5V11a5.5 5.5 0 0 1 11 0v5.5M4.5 16.5h15M10.2 19.8h3.6M12 5.5V3.8'),
  chat: outline(
    'M4 6.5a2 2 0 0 1 2-2h12a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-6.5L7 20v-3.5H6a2 2 0 0 1-2-2zM8.5 9h7M8.5 12.2h4.5',
  ),
  settings: outline(
    'M4 7.5h7.5M17 7.5h3M4 16.5h3M12.5 16.5H20M11.8 7.5a2.4 2.4 0 1 0 4.8 0a2.4 2.4 0 1 0-4.8 0M7.4 16.5a2.4 2.4 0 1 0 4.8 0a2.4 2.4 0 1 0-4.8 0',
  ),
  home: outline('M4 11.2L12 4.5l8 6.7M6 9.8V18a2 2 0 0 0 2 2h8a2 2 0 0 0 2-2V9.8M10 20v-5.5h4V20'),
  goods: outline('M9 4.5L3.8 7.3l1.7 4L8 10.3V19.5h8v-9.2l2.5 1 1.7-4L15 4.5a3 3 0 0 1-6 0z'),
  customer: outline(
    'M8.2 8.2a3.8 3.8 0 1 0 7.6 0a3.8 3.8 0 1 0-7.6 0M4.8 20c.3-3.6 3.3-5.6 7.2-5.6s6.9 2 7.2 5.6',
  ),
  supplier: outline('M4 20V10.5l5 3v-3l5 3V4.5h6V20zM8 16.8h2M14 16.8h2'),
  shop: outline(
    'M4 9.2L5.8 4.5h12.4L20 9.2a2.67 2.67 0 0 1-5.33 0a2.67 2.67 0 0 1-5.34 0A2.67 2.67 0 0 1 4 9.2zM5.8 12v8h12.4v-8M10 20v-4.8h4V20',
  ),
  warehouse: outline('M4 20V9.2l8-4.7 8 4.7V20M7.5 20v-7.5h9V20M7.5 16.2h9'),
  cart: outline(
    'M3.5 4.5h2.2l2.3 10.3h9.6l2-7.6H6.4M8.2 18.7a1.1 1.1 0 1 0 2.2 0a1.1 1.1 0 1 0-2.2 0M15.2 18.7a1.1 1.1 0 1 0 2.2 0a1.1 1.1 0 1 0-2.2 0',
  ),
  bill: outline('M6 4h12v16l-2-1.5-2 1.5-2-1.5-2 1.5-2-1.5L6 20zM9.2 8.5h5.6M9.2 12.2h5.6'),
  money: outline(
    'M5.5 6.5h13a2 2 0 0 1 2 2v7a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2v-7a2 2 0 0 1 2-2zM9.6 12a2.4 2.4 0 1 0 4.8 0a2.4 2.4 0 1 0-4.8 0M6.8 12h.4M16.8 12h.4',
  ),
  parcel: outline(
    'M12 3.8l7.5 4.1v8.2L12 20.2l-7.5-4.1V7.9zM4.5 7.9l7.5 4.1 7.5-4.1M12 12v8.2M8.2 5.9l7.5 4.1',
  ),
  truck: outline(
    'M5.3 16.8H3.5V6.5H14v10.3H9.7M14 10h3.5l3 3.4v3.4h-1.3M14 16.8h.8M5.4 16.9a2.1 2.1 0 1 0 4.2 0a2.1 2.1 0 1 0-4.2 0M14.9 16.9a2.1 2.1 0 1 0 4.2 0a2.1 2.1 0 1 0-4.2 0',
  ),
  return: outline('M8 5L4 9l4 4M4 9h10.5a5 5 0 0 1 0 10H8'),
  transfer: outline('M4 8.5h15.5M16 5l3.5 3.5L16 12M20 15.5H4.5M8 12l-3.5 3.5L8 19'),
  chart: outline('M4.5 4v16H20M9 16.2v-4M13 16.2V8M17 16.2v-6.2'),
  eye: outline(EYE),
  grid: outline('M4.5 4.5h6v6h-6zM13.5 4.5h6v6h-6zM4.5 13.5h6v6h-6zM13.5 13.5h6v6h-6z'),
  warning: outline('M12 4.2L20.8 19.5H3.2zM12 10v4.2M11.5 16.7a.5 .5 0 1 0 1 0a.5 .5 0 1 0-1 0'),
} satisfies Record<string, SvgGlyph>;

/**
 * `remember` both fills and strokes this path. With the fill alone it would be 0.8 smaller on each
 * side than the stroked `unremember`.
 */
const BOOKMARK = 'M7 4h10v16l-5-3.6L7 20z';

/**
 * Entries such as `saomaruku` point to the same object as their counterpart in `design`, so a
 * change to that drawing shows under both names. This table must therefore come after `design`.
 */
const named = {
  eyeClosed: outline(`${EYE}M4.5 4.5l15 15`),
  scrollToTop: outline('M5 4.5h14M12 20V9M7 13.5l5-5 5 5'),
  remember: glyph(area(BOOKMARK) + line(BOOKMARK), INK),
  unremember: outline(BOOKMARK),
  checkboxChecked: glyph(area(BOX, ACCENT) + line('M7.6 12.4l3.1 3.1 5.9-6.2', MARK), ACCENT, MARK),
  checkboxMixed: glyph(area(BOX, ACCENT) + line('M7.6 12h8.8', MARK), ACCENT, MARK),
  checkboxUncheck: outline(BOX),
  sortBarArrowUp: solid(
    'M12.9 6.6l7.2 9a1.1 1.1 0 0 1-.9 1.9H4.8a1.1 1.1 0 0 1-.9-1.9l7.2-9a1.1 1.1 0 0 1 1.8 0z',
  ),
  sortBarArrowDown: solid(
    'M12.9 17.4l7.2-9a1.1 1.1 0 0 0-.9-1.9H4.8a1.1 1.1 0 0 0-.9 1.9l7.2 9a1.1 1.1 0 0 0 1.8 0z',
  ),
  jingzhunsousuo: outline(`${LENS}M7.5 9h6M7.5 12h6`),
  mohusousuo: outline(`${LENS}M7.2 11.4c1.1-2.2 2.2-2.2 3.3-.9s2.2 1.3 3.3-.9`),
  weidianliang: outline(BULB),
  yidianliang: outline(
    'M9.8 18.2c0-1.7-2.3-2.5-2.3-5.2a4.5 4.5 0 0 1 9 0c0 2.7-2.3 3.5-2.3 5.2zM10.5 21.2h3M12 3v2M4.9 5.9l1.4 1.4M19.1 5.9l-1.4 1.4M2.5 12.5h2M19.5 12.5h2',
  ),
  qiehuanjian: outline(`M4 12.8V6.6l6-3.6 6 3.6v6.2M7 12.8V9h6v3.8${SWAP}`),
  qiehuanshang: outline(
    `M3.8 6.2L5.2 3h9.6l1.4 3.2a2 2 0 0 1-4.1 0a2 2 0 0 1-4.2 0a2 2 0 0 1-4.1 0zM5.2 8.8v4h9.6v-4${SWAP}`,
  ),
  faceRecognizeSmall: outline(`${FRAME}M9 9v1.2M15 9v1.2M12.2 9.4v3.2h-.9M9 15.2c1.7 1.5 4.3 1.5 6 0`),
  fingerRecognizeSmall: outline(
    'M5.2 7.2a8.2 8.2 0 0 1 13.6 0M4.6 15.5V12a7.4 7.4 0 0 1 14.8 0v2.6M8 18.8c.4-1 .6-2.2.6-3.6V12a3.4 3.4 0 0 1 6.8 0v2.4c0 2-.2 3.7-.7 5.2M12 12v2.8c0 2.2-.3 4-1 5.6',
  ),
  saomaruku: design.scan,
  saomaqiang: outline(
    'M3.5 5h11.2l3 2.2v2.6l-3 1.7H3.5zM6.8 11.5L9 20h4l-2-8.5M13.6 11.5c.2 1.7-.5 2.8-1.9 3.2M20.8 5.6v.1M20.8 8.5v.1M20.8 11.4v.1',
  ),
  paizhao: design.camera,
  xiangce: design.picture,
  youjiantou: design.open,
  zhankai: design.unfold,
  shanchu: solid(
    'M12 2.5a9.5 9.5 0 1 0 0 19a9.5 9.5 0 1 0 0-19zM8.1 9.5L9.5 8.1l2.5 2.5 2.5-2.5 1.4 1.4-2.5 2.5 2.5 2.5-1.4 1.4-2.5-2.5-2.5 2.5-1.4-1.4 2.5-2.5z',
  ),
  guanbi: design.close,
  shezhi: design.settings,
  fuzhi: design.copy,
  bianji: design.edit,
  fanhui: design.back,
  shuoming: outline(`${CIRCLE}M9.6 9.6a2.4 2.4 0 1 1 3.6 2.1c-.8.5-1.2 1-1.2 1.9M11.9 16.4h.2`),
  qingzhuyi: outline(`${CIRCLE}M12 7.8v5M11.9 16h.2`),
  gongju: outline(
    'M5.5 8.5h13a2 2 0 0 1 2 2V17a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2v-6.5a2 2 0 0 1 2-2zM8.5 8.5V6.5a1.5 1.5 0 0 1 1.5-1.5h4a1.5 1.5 0 0 1 1.5 1.5v2M3.5 13h6.5M14 13h6.5M10 11.8h4v2.8h-4z',
  ),
  rfid: outline(
    'M9.5 9.5h5v5h-5zM6.8 7a7 7 0 0 0 0 10M17.2 7a7 7 0 0 1 0 10M4 4.5a10.6 10.6 0 0 0 0 15M20 4.5a10.6 10.6 0 0 1 0 15',
  ),
  huiche: design.return,
  xuanzhong: outline(`${CIRCLE}M8.2 12.3l2.7 2.7 5-5.3`),
  xuanzhe: solid('M24 2v20a2 2 0 0 1-2 2H2zM12.8 18.2l1.3-1.3 2 2 4-4.3 1.4 1.3-5.3 5.7z'),
  gaizhang: outline('M1.5 12a10.5 10.5 0 1 0 21 0a10.5 10.5 0 1 0-21 0M4 12a8 8 0 1 0 16 0a8 8 0 1 0-16 0'),
  yanhuobiaoshi: solid(
    'M3 1h18a2 2 0 0 1 2 2v13.5a2 2 0 0 1-1.2 1.8l-9 4.3a2 2 0 0 1-1.6 0l-9-4.3A2 2 0 0 1 1 16.5V3a2 2 0 0 1 2-2z',
  ),
  zhengdanwancheng: outline('M18 11V4H6v16l2-1.5 2 1.5 1.2-.9M9.2 8h5.6M9.2 11.5h3M13 17l2.7 2.7 5-5.2'),
  kaishijianhuo: glyph(
    line('M11 20.2l-7-4V7.9l7.5-4.1L19 7.9v3.6M4 7.9l7.5 4.1L19 7.9M11.5 12v3') +
      line('M15 14.5l5.8 3.4-5.8 3.4z', ACCENT),
    INK,
    ACCENT,
  ),
  'kuaisushangjia-wmspro': outline(
    'M4 4v16.5M20 4v16.5M4 18h16M4 8h3.5M16.5 8H20M12 14.5V5M8.8 8.2L12 5l3.2 3.2',
  ),
  'hebing-wmspro': outline(
    'M6 4h7.5a2 2 0 0 1 2 2v7.5a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2zM10.5 8.5H18a2 2 0 0 1 2 2V18a2 2 0 0 1-2 2h-7.5a2 2 0 0 1-2-2v-7.5a2 2 0 0 1 2-2z',
  ),
  peihuoliebiao: outline('M4 5.5h16M4 10h7M4 14.5h5M13 12.8l4-2 4 2v5l-4 2-4-2zM13 12.8l4 2 4-2M17 14.8v5'),
} satisfies Record<string, SvgGlyph>;

/** The placeholder for an icon name from the server that this client does not know. */
export const UNKNOWN_GLYPH = outline(
  'M5.5 4h4a1 1 0 0 1 1 1v4.5a1 1 0 0 1-1 1h-4a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1zM14.5 4h4a1 1 0 0 1 1 1v4.5a1 1 0 0 1-1 1h-4a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1zM5.5 13.5h4a1 1 0 0 1 1 1V19a1 1 0 0 1-1 1h-4a1 1 0 0 1-1-1v-4.5a1 1 0 0 1 1-1zM14.5 13.5h4a1 1 0 0 1 1 1V19a1 1 0 0 1-1 1h-4a1 1 0 0 1-1-1v-4.5a1 1 0 0 1 1-1z',
);

/**
 * If a key is added to both tables, the one from `named` wins, because it is spread last. The
 * index type is `string` so that names not known in advance can be looked up; a miss gives
 * undefined, which `IconFont` replaces with `UNKNOWN_GLYPH`.
 */
export const SVG_DATA: Readonly<Record<string, SvgGlyph>> = { ...design, ...named };

/** The glyphs that the client has. Menus from the server may use other names. */
export type GlyphName = keyof typeof design | keyof typeof named;
