import { type Theme, useStyles } from '@client/base/theme/theme';
import { StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';

interface PartnerHeadProps {
  name: string;
  /** How much of the bill is still to be delivered or returned. */
  openNum: string | number;
}

/** The first row of a bill in a list of lines to choose. */
export function PartnerHead({ name, openNum }: PartnerHeadProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <EText numberOfLines={1} style={styles.name}>
        {name}
      </EText>
      <EText style={styles.openNum}>{openNum}</EText>
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    openNum: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.navKeyInfoColor,
    },
  });
