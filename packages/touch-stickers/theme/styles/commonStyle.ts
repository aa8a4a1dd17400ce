/*
 * Builds the styles that pages share: controls at the top level, with a header, an editable row
 * and a sheet frame as nested groups. Each of these four is cached by theme on its own, and
 * `commonStyle` joins them with the settings of two gradients.
 */
import { StyleSheet } from 'react-native';
import { createThemedStyles } from '../createThemedStyles';
import type { TouchStickerTheme } from '../touchStickerTheme';

/**
 * The back button is outside the layout flow, so the title is centred on the whole bar. The
 * title's margins of 56 leave the button 44 from its start at 12.
 */
const navigationHeader = createThemedStyles((theme) => ({
  bar: { minHeight: 44, justifyContent: 'center' },
  title: {
    marginHorizontal: 56,
    textAlign: 'center',
    fontSize: 17,
    fontWeight: '600',
    color: theme.primaryInfoColor,
  },
  back: { position: 'absolute', left: 12 },
}));

/**
 * The input grows into the width that the title leaves. Both can shrink, but the input stops at
 * 80, so a long title wraps instead of squeezing it away.
 */
const editableView = createThemedStyles((theme) => ({
  row: { minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 12 },
  required: { fontSize: 15, color: theme.redColor },
  title: { flexShrink: 1, fontSize: 15, color: theme.primaryInfoColor },
  input: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 80,
    minWidth: 80,
    marginLeft: 8,
    textAlign: 'right',
    fontSize: 15,
    color: theme.primaryInfoColor,
  },
}));

/** The frame of the selection sheets. */
const sheet = createThemedStyles((theme) => ({
  page: { flex: 1 },
  mask: { flex: 1, backgroundColor: 'rgba(0,0,0,0.4)' },
  lowerPart: { position: 'absolute', left: 0, right: 0, bottom: 0, height: '60%', alignItems: 'center' },
  panel: {
    flex: 1,
    width: '100%',
    maxWidth: 720,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    overflow: 'hidden',
  },
  header: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingHorizontal: 16,
  },
  title: {
    flexShrink: 1,
    textAlign: 'center',
    fontSize: 17,
    fontWeight: '600',
    color: theme.primaryInfoColor,
  },
  cancel: { fontSize: 15, color: theme.tertiaryInfoColor },
  confirm: { fontSize: 15, color: theme.primaryColor },
}));

/**
 * The content fills a narrow page and stays centred at 720 on a wide one. The button hides
 * overflow so that a background drawn inside it follows the round corners.
 */
const controls = createThemedStyles((theme) => ({
  page: { flex: 1, backgroundColor: theme.primaryBackgroundColor },
  content: { width: '100%', maxWidth: 720, alignSelf: 'center', padding: 12, gap: 12 },
  gradientShapButton: {
    minHeight: 50,
    borderRadius: 25,
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  gradientShapButtonTitle: {
    textAlign: 'center',
    fontSize: 17,
    fontWeight: '700',
    color: theme.secondaryBackgroundColor,
  },
  hintText: { textAlign: 'center', fontSize: 13, color: theme.tertiaryInfoColor },
}));

/**
 * The outer object is new on each call, while the nested sheets are the cached ones. `gradient`
 * goes from x 0 to x 1 at the same y, so it runs horizontally.
 */
export const commonStyle = (theme: TouchStickerTheme) => ({
  ...controls(theme),
  navigationHeader: navigationHeader(theme),
  editableView: editableView(theme),
  sheet: sheet(theme),
  background: { colors: theme.lightOrangeGradientBackground, style: StyleSheet.absoluteFill },
  gradient: { colors: theme.redGradient1, start: { x: 0, y: 0 }, end: { x: 1, y: 0 } },
});
