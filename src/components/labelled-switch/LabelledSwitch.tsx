import { Switch } from '@client/ui/switch/Switch';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface LabelledSwitchProps {
  label: string;
  value: boolean;
  disabled?: boolean;
  testID?: string;
  onChange(value: boolean): void;
}

export function LabelledSwitch({ label, ...props }: LabelledSwitchProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <EText style={styles.label}>{label}</EText>
      <Switch aria-label={label} {...props} />
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: space.hSpacingSm },
    label: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
