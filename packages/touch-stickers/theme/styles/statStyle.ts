/*
 * Themed styles for wrapping tiles with a total and its change.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * Tabular digits have equal widths, so numbers line up. `rise` and `fall` set just the colour and
 * must follow `change` in a style array.
 */
export const statStyle = createThemedStyles((theme) => ({
  heading: { fontSize: 17, fontWeight: '600', color: theme.primaryInfoColor },
  hint: { fontSize: 13, color: theme.tertiaryInfoColor },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  tile: { gap: 6, padding: 12, borderRadius: 10, backgroundColor: theme.secondaryFillColor },
  tileTitle: { fontSize: 13, color: theme.secondaryInfoColor },
  total: { fontSize: 24, fontWeight: '600', fontVariant: ['tabular-nums'], color: theme.primaryInfoColor },
  change: { fontSize: 13, color: theme.secondaryInfoColor },
  rise: { color: theme.primaryColor },
  fall: { color: theme.greenColor },
}));
