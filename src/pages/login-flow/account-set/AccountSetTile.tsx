/*
 * Draws one selectable tile with a name, an optional note and a radio mark. It keeps no state: the
 * caller decides what is chosen, and a tap only reports back through `onPress`. The exported
 * styles also lay out the scrolling list and the wrapping row of tiles in `AccountSetTiles` and
 * `TenantSelectModal`, so a change to them shows in both.
 */
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface AccountSetTileProps {
  name: string;
  /**
   * Without it the tile shows the name alone.
   */
  note?: string;
  /**
   * Sets the accessible state, the border, the background, the name's weight and the mark
   * together.
   */
  isChosen: boolean;
  onPress(): void;
}

/** One company to choose. Every choice of company uses it. */
export function AccountSetTile({ name, note, isChosen, onPress }: AccountSetTileProps) {
  const styles = useStyles(getAccountSetStyles);
  const { colors } = useTheme();
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      style={[styles.tile, isChosen && styles.chosen]}
      onPress={onPress}
    >
      <View style={styles.names}>
        <EText numberOfLines={2} style={[styles.name, isChosen && styles.chosenName]}>
          {name}
        </EText>
        {note && <EText style={styles.note}>{note}</EText>}
      </View>
      {isChosen ? (
        <IconFont name="xuanzhong" size={20} color={colors.primaryThemeColor} />
      ) : (
        <View style={styles.unchosen} />
      )}
    </Pressable>
  );
}

/**
 * Tiles stand two in a row: in a row 400 wide each starts at 180, and with the gap of 10 both grow
 * to 195. A single last tile fills its row, and below a row width of 310 the minimum of 150 leaves
 * one per row. The empty ring is 16 wide plus a margin of 2 on both sides, the same 20 as the
 * icon, so the text does not move when a tile is chosen.
 */
export const getAccountSetStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    list: { flexShrink: 1, maxHeight: 420 },
    content: { ...pageColumn, padding: space.hSpacingMd, gap: 20 },
    tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    tile: {
      minWidth: 150,
      minHeight: 56,
      flexGrow: 1,
      flexBasis: '45%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
    },
    chosen: { borderColor: colors.primaryThemeColor, backgroundColor: colors.lightOrangeBackgColor },
    unchosen: {
      width: 16,
      height: 16,
      margin: 2,
      borderRadius: 8,
      borderWidth: 1,
      borderColor: colors.borderColor,
    },
    names: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    chosenName: { fontWeight: '600', color: colors.navKeyInfoColor },
    note: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
