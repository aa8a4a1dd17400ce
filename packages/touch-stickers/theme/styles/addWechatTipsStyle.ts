/*
 * Themed styles for a card centred on a dimming mask.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * The card takes 90% of the width up to 400: a mask 360 wide gives 324, one 500 wide gives 400
 * instead of 450.
 */
export const createAddWechatTipsStyle = createThemedStyles((theme) => ({
  mask: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.4)' },
  card: {
    width: '90%',
    maxWidth: 400,
    gap: 8,
    padding: 16,
    borderRadius: 10,
    backgroundColor: theme.secondaryBackgroundColor,
  },
  close: { alignSelf: 'flex-end' },
  closeText: { fontSize: 22, color: theme.tertiaryInfoColor },
  sample: { alignSelf: 'center', marginBottom: 8 },
  heading: { fontSize: 15, fontWeight: '600', color: theme.primaryInfoColor },
  text: { fontSize: 15, color: theme.secondaryInfoColor },
}));
