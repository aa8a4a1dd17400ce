/*
 * Themed styles for a list of cards that describe stickers.
 */
import { createThemedStyles } from '../createThemedStyles';

/**
 * `name` and `shop` can shrink, so long texts stay within their line; `funcs` takes the width left
 * over.
 */
export const touchStickerSelectionStyle = createThemedStyles((theme) => ({
  list: { gap: 12, padding: 12 },
  cell: { gap: 12, padding: 12, borderRadius: 10, backgroundColor: theme.secondaryBackgroundColor },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  name: { flexShrink: 1, fontSize: 15, fontWeight: '600', color: theme.primaryInfoColor },
  shop: { flexShrink: 1, fontSize: 13, color: theme.secondaryInfoColor },
  funcs: { flex: 1, fontSize: 13, color: theme.secondaryInfoColor },
  chosen: { color: theme.primaryColor },
}));
