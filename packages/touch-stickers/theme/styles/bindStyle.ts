/*
 * Themed styles for a title with its description, rounded selection rows, a cancel button and a
 * centred error block.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * `selection` and `cancel` have half-circle ends, since the radius of 25 is half of the minimum
 * height of 50. `clear` is stretched from top to bottom of its parent, so its content stays
 * centred when large text makes the row taller.
 */
export const bindStyle = createThemedStyles((theme) => ({
  title: { fontSize: 20, fontWeight: '600', color: theme.primaryInfoColor },
  desc: { fontSize: 15, color: theme.secondaryInfoColor },
  selection: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: 25,
    backgroundColor: theme.secondaryBackgroundColor,
  },
  // Leaves room for the clear button.
  selectionText: { flex: 1, marginRight: 28, fontSize: 15, color: theme.primaryInfoColor },
  selectionHint: { flex: 1, fontSize: 15, color: theme.quaternaryInfoColor },
  clear: { position: 'absolute', top: 0, bottom: 0, right: 44, justifyContent: 'center' },
  cancel: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 25,
    borderColor: theme.secondaryBorderColor,
  },
  cancelText: { fontSize: 17, color: theme.primaryInfoColor },
  error: { alignItems: 'center', gap: 12, paddingVertical: 48 },
  errorTitle: { fontSize: 17, fontWeight: '600', textAlign: 'center', color: theme.primaryInfoColor },
  errorMessage: { fontSize: 15, textAlign: 'center', color: theme.secondaryInfoColor },
  errorButtons: { alignSelf: 'stretch', gap: 12, marginTop: 12 },
}));
