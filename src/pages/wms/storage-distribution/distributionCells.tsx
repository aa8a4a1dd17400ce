import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The text of a cell; in colour for the goods that the user looked for. */
export function DistributionText({ isMarked, children }: { isMarked: boolean; children: ReactNode }) {
  const styles = useStyles(getStyles);
  return <EText style={[styles.text, isMarked && styles.marked]}>{children}</EText>;
}

/** Opens the location picker of a row; an empty underlined field while there is no location. */
export function LocationLink({ name, onPress }: { name: string; onPress(): void }) {
  const styles = useStyles(getStyles);
  return (
    <Pressable role="link" hitSlop={10} onPress={onPress}>
      {name ? <EText style={styles.link}>{name}</EText> : <View style={styles.field} />}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    marked: { fontWeight: '600', color: colors.primaryThemeColor },
    link: { fontSize: fonts.sizeBase, textDecorationLine: 'underline', color: colors.primaryThemeColor },
    field: {
      width: 60,
      height: 18,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.primaryThemeColor,
    },
  });
