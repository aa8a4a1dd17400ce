/*
 * Themed styles for a dialog card with a title, a text box and a closing bar.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * The box stays between 100 and 400 high. `flexGrow: 0` overrides the growth that a scroll view
 * has by default.
 */
export const createSimulateGenerateStyle = createThemedStyles((theme) => ({
  card: { width: 300, borderRadius: 10, overflow: 'hidden', backgroundColor: theme.secondaryBackgroundColor },
  title: {
    padding: 16,
    textAlign: 'center',
    fontSize: 17,
    fontWeight: '600',
    color: theme.primaryInfoColor,
  },
  box: { minHeight: 100, maxHeight: 400, flexGrow: 0, paddingHorizontal: 16 },
  text: { fontSize: 15, color: theme.primaryInfoColor },
  close: {
    minHeight: 50,
    marginTop: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderTopColor: theme.primarySeparatorColor,
  },
  closeText: { fontSize: 17, color: theme.primaryColor },
}));
