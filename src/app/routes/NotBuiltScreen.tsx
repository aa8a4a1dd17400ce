import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Stands for a page that is still to come: says so and offers the way back. */
export function NotBuiltScreen() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  return (
    <View style={styles.page}>
      <EText style={styles.text}>{t('pageNotBuilt')}</EText>
      {navigation.canGoBack() && <BottomActionBtn text={t('back')} onPress={navigation.goBack} />}
    </View>
  );
}

const getStyles = (theme: Theme) =>
  StyleSheet.create({
    page: {
      flex: 1,
      justifyContent: 'center',
      backgroundColor: theme.colors.primaryGroupBackgroundColor,
    },
    text: {
      margin: theme.space.hSpacingMd,
      textAlign: 'center',
      fontSize: theme.fonts.sizeBase,
      color: theme.colors.secondaryInfoColor,
    },
  });
