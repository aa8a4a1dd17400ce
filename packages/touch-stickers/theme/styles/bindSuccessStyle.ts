/*
 * Themed styles for a success heading, a box of icons and a button.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * Five icon cells of 20% fill a line and a sixth wraps; a horizontal gap in `icons` would push the
 * fifth down too.
 */
export const bindSuccessStyle = createThemedStyles((theme) => ({
  content: { alignItems: 'center', gap: 24, paddingTop: 48 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 20, fontWeight: '600', color: theme.greenColor },
  icons: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    paddingVertical: 8,
    borderRadius: 10,
    backgroundColor: theme.secondaryBackgroundColor,
  },
  icon: { width: '20%', minHeight: 56, alignItems: 'center', justifyContent: 'center' },
  iconColor: { color: theme.primaryColor },
  button: { width: 200 },
}));
