/*
 * Draws a heading with a short coloured bar under it, an optional element at the right end of the
 * same line, and the figures in three columns below. It holds no state, so what it shows changes
 * only with its props and the theme.
 */
import { EText } from '@client/vek-component/text/EText';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Figure, FigureBand } from '@/components/figure-band/FigureBand';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ListTableHeaderViewProps {
  title: string;
  /**
   * Empty until the first totals arrive, which leaves the band out. After a clear the store keeps
   * its figures with '-' as their value, so the band stays in place during a reload.
   */
  figures: readonly Figure[];
  rightItem?: ReactElement;
}

/** The title and the totals of the table below. */
export function ListTableHeaderView({ title, figures, rightItem }: ListTableHeaderViewProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <View>
          <EText role="heading" style={styles.title}>
            {title}
          </EText>
          <View style={styles.mark} />
        </View>
        {rightItem}
      </View>
      {figures.length > 0 && <FigureBand figures={figures} columns={3} />}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    header: { backgroundColor: colors.primaryBackgroundColor },
    line: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
    },
    title: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    mark: { width: 30, height: 3, backgroundColor: colors.primaryThemeColor },
  });
