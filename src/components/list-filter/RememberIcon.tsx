import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface RememberIconProps {
  enabled: boolean;
  onToggle(enabled: boolean): void;
}

/** Toggles whether a chosen value is restored on the next visit. */
export function RememberIcon({ enabled, onToggle }: RememberIconProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const color = enabled ? colors.navKeyInfoColor : colors.secondaryInfoColor;
  return (
    <Pressable
      role="switch"
      aria-checked={enabled}
      hitSlop={12}
      style={styles.switch}
      onPress={() => onToggle(!enabled)}
    >
      <IconFont name={enabled ? 'remember' : 'unremember'} size={16} color={color} />
      <EText style={[styles.text, { color }]}>{t('rememberFilter')}</EText>
    </Pressable>
  );
}

const getStyles = ({ fonts }: Theme) =>
  StyleSheet.create({
    switch: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    text: { fontSize: fonts.sizeSm },
  });
