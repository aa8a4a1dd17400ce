/*
 * Draws the link under a row that has expandable lines and, while the row is open, the
 * `ExpandTable` below it. It keeps no state: `item.isExpand` decides what is shown, and a press
 * only calls `onExpandItemClick`, so the owner must pass in a changed item.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ExpandTable } from './ExpandTable';
import type { TableListCellItem } from './TableListCellItem';

interface ExpandSectionProps {
  item: TableListCellItem;
  selected?: boolean;
  /** The lines open in a sheet of their own. */
  inSheet?: boolean;
  onExpandItemClick?(): void;
}

/** The link that expands a row, and the expanded lines. */
export function ExpandSection({ item, selected, inSheet, onExpandItemClick }: ExpandSectionProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fontFunScaling } = useTheme();
  // The column titles decide whether a row can expand; lines without titles show nothing.
  if (!item.expandHeaderItems?.length) return null;

  // With `inSheet` the row never counts as open here, even if `isExpand` is true, so the lines are
  // not drawn twice.
  const isOpen = item.isExpand && !inSheet;
  // An open row without lines still shows the column titles, unless `expandCustomize` is set; then
  // the table waits until there is at least one line.
  return (
    <View>
      <Pressable role="button" aria-expanded={isOpen} style={styles.link} onPress={onExpandItemClick}>
        <EText style={styles.text}>{inSheet ? t('checkDetail') : t(isOpen ? 'packUp' : 'expand')}</EText>
        {!inSheet && (
          <View style={isOpen && styles.up}>
            <IconFont name="unfold" size={fontFunScaling(16)} color={colors.secondaryInfoColor} />
          </View>
        )}
      </Pressable>
      {isOpen && (!item.expandCustomize || Boolean(item.expandContentItems?.length)) && (
        <ExpandTable item={item} transparent={selected} />
      )}
    </View>
  );
}

/**
 * `up` mirrors the unfold icon vertically, so one glyph serves both states.
 */
const getStyles = ({ colors, fonts, list }: Theme) =>
  StyleSheet.create({
    link: {
      minHeight: 32,
      minWidth: list.listHeightMd,
      alignSelf: 'flex-end',
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: 2,
    },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    up: { transform: [{ scaleY: -1 }] },
  });
