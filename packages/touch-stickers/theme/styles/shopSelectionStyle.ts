/*
 * Themed styles for a search field above a list of rows with radio marks.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * A sole row that takes both `firstRow` and `lastRow` gets all four corners rounded.
 */
const RADIUS = 10;

/**
 * `row` has no radius, so rows in the middle join without notches. The radio is a circle, as 9 is
 * half of 18; its border leaves 16 inside, so the centred dot of 10 has 3 around it.
 */
export const shopSelectionStyle = createThemedStyles((theme) => ({
  search: {
    minHeight: 40,
    justifyContent: 'center',
    marginHorizontal: 12,
    marginBottom: 12,
    paddingHorizontal: 16,
    borderRadius: 20,
    backgroundColor: theme.secondaryBackgroundColor,
  },
  searchText: { fontSize: 15, color: theme.primaryInfoColor },
  list: { paddingHorizontal: 12, paddingBottom: 12 },
  row: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    backgroundColor: theme.secondaryBackgroundColor,
  },
  firstRow: { borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
  lastRow: { borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS },
  name: { flex: 1, fontSize: 15, color: theme.primaryInfoColor },
  radio: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 9,
    borderColor: theme.quaternaryInfoColor,
  },
  radioSelected: { borderColor: theme.primaryColor },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: theme.primaryColor },
}));
