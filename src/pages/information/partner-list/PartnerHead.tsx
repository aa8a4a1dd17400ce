import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PartnerSummary, type PartnerSummaryProps } from './PartnerSummary';

/** The block at the top of a page about one partner. Children stand at its right edge. */
export function PartnerHead({ children, ...summary }: PropsWithChildren<PartnerSummaryProps>) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.head}>
      <PartnerSummary {...summary} />
      {children}
    </View>
  );
}

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    head: {
      flexDirection: 'row',
      gap: 16,
      padding: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
