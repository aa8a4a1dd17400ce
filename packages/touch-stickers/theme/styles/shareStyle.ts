/*
 * Themed styles for a centred card with a logo, a shop and a slogan, and for a sheet with a row of
 * buttons and a cancel bar.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * `content` uses `flexGrow` rather than `flex`, so it can fill its parent yet become taller when
 * the card needs it. The card is filled with the first gradient colour, which the `Gradient` type
 * guarantees. Buttons share their row equally, whatever the length of their labels.
 */
export const shareStyle = createThemedStyles((theme) => ({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  card: {
    alignItems: 'center',
    gap: 16,
    padding: 24,
    borderRadius: 16,
    backgroundColor: theme.lightOrangeGradientBackground[0],
  },
  logo: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  logoText: { flexShrink: 1, fontSize: 17, fontWeight: '700', color: theme.primaryColor },
  shop: { textAlign: 'center', fontSize: 20, fontWeight: '600', color: theme.primaryInfoColor },
  slogan: { textAlign: 'center', fontSize: 15, color: theme.secondaryInfoColor },
  sheet: {
    paddingTop: 12,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: theme.secondaryBackgroundColor,
  },
  buttons: { flexDirection: 'row' },
  button: { flex: 1, minHeight: 72, alignItems: 'center', justifyContent: 'center', gap: 6, padding: 4 },
  buttonText: { textAlign: 'center', fontSize: 13, color: theme.primaryInfoColor },
  cancel: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderTopColor: theme.primarySeparatorColor,
  },
  cancelText: { fontSize: 15, color: theme.tertiaryInfoColor },
}));
