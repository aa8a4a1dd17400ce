/*
 * Lays out a title with an optional required mark above content that depends on the width. The
 * block measures itself, then passes its width and a column count to `children`, and does so again
 * when the layout changes.
 */
import { EText } from '@client/vek-component/text/EText';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface GridCellProps {
  title: ReactNode;
  isRequired?: boolean;
  /** Renders the content at the available width. */
  children(width: number, columns: number): ReactNode;
}

/**
 * Divides the width into columns, with at least three: 360 gives 3 columns of 120, and 800 gives 6
 * of about 133.
 */
const WIDEST_COLUMN = 130;

/** A title above full-width content. */
export function GridCell({ title, isRequired, children }: GridCellProps) {
  const styles = useStyles(getStyles);
  // Stays 0 until the first layout, and until then the content is not rendered, so `children`
  // never gets a width of 0.
  const [width, setWidth] = useState(0);
  return (
    <View style={styles.block} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <EText style={styles.title}>
        {title}
        {isRequired && <EText style={styles.required}>*</EText>}
      </EText>
      {width > 0 && children(width, Math.max(3, Math.floor(width / WIDEST_COLUMN)))}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: { backgroundColor: colors.primaryBackgroundColor },
    title: {
      paddingTop: 12,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeBase,
      color: colors.secondaryInfoColor,
    },
    required: { fontSize: fonts.sizeBase, color: colors.dangerColor },
  });
