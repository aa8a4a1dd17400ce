/*
 * Themed styles for blocks of rows with a label, add and delete icons and a handle.
 */
import { createThemedStyles } from '../createThemedStyles';

const RADIUS = 8;

/**
 * Each row draws the line below itself, and `lastRow` removes it. `lastRow` must therefore follow
 * `row` in a style array, where the later entry wins.
 */
export const createSortStyle = createThemedStyles((theme) => ({
  heading: { fontSize: 13, color: theme.secondaryInfoColor },
  block: { borderRadius: 10, overflow: 'hidden' },
  row: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderBottomColor: theme.primarySeparatorColor,
    backgroundColor: theme.secondaryBackgroundColor,
  },
  firstRow: { borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
  lastRow: { borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS, borderBottomWidth: 0 },
  label: { flex: 1, fontSize: 15, color: theme.primaryInfoColor },
  addIcon: { color: theme.greenColor },
  deleteIcon: { color: theme.redColor },
  handle: { color: theme.quaternaryInfoColor },
}));
