/*
 * Centres the brand mark both ways in a view that fills its parent and takes its background from
 * the theme.
 */
import { StyleSheet, View } from 'react-native';
import { BrandMark } from '@/components/brand-mark/BrandMark';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The product logo, shown in the desktop frame while no page is open. */
export function DesktopEmptyView() {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.area}>
      <View style={styles.logo}>
        <BrandMark size={58} />
      </View>
    </View>
  );
}

/**
 * The box is as high as the mark, 58, and wider at 158, with its content centred across that
 * width.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    area: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primaryBackgroundColor,
    },
    logo: { width: 158, height: 58, alignItems: 'center' },
  });
