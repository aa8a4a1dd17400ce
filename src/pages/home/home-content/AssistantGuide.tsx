import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { besideFloatingButton } from './FloatingButton';

/** Explains the assistant's button until it is pressed. It may appear while the home is in use, so it covers little. */
export function AssistantGuide({ onPress }: { onPress(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      testID="assistant_guide"
      style={[styles.tip, besideFloatingButton]}
      onPress={onPress}
    >
      <EText numberOfLines={2} style={styles.text}>
        {t('_home.assistantGuide')}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    tip: {
      maxWidth: 200,
      justifyContent: 'center',
      paddingHorizontal: 12,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryInfoColor,
    },
    text: { fontSize: fonts.sizeAssist, color: colors.depthBgInfoColor },
  });
