/*
 * Draws the checkbox row with which the user accepts the legal terms. The whole row toggles the
 * flag in `LoginStore`, while the links inside it open their document through the navigation. Both
 * the icon and the accessibility state follow the store.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LegalText } from './LegalText';
import type { LoginNavigation } from './LoginFlow';
import type { LoginStore } from './LoginStore';

interface ConsentRowProps {
  store: LoginStore;
  navigation: LoginNavigation;
}

export const ConsentRow = observer(function ConsentRow({ store, navigation }: ConsentRowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Read during render, so the observer draws the row again when the flag changes elsewhere. The
  // press handler inverts this same value.
  const agreed = store.agreeLoginContract;
  return (
    <Pressable
      role="checkbox"
      aria-checked={agreed}
      aria-label={t('login_necessary_info') + t('following_terms')}
      style={styles.row}
      onPress={() => store.setAgreeLoginContract(!agreed)}
    >
      <View>
        <IconFont
          name={agreed ? 'checkboxChecked' : 'checkboxUncheck'}
          size={20}
          color={agreed ? [colors.primaryThemeColor, colors.depthBgInfoColor] : colors.secondaryInfoColor}
        />
      </View>
      <LegalText lead={t('login_necessary_info')} onOpen={(route) => navigation.navigate(route)} />
    </Pressable>
  );
});

/**
 * The theme is not needed here; the parameter keeps the shape of the other style functions given
 * to `useStyles`.
 */
const getStyles = (_: Theme) =>
  StyleSheet.create({
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 8 },
  });
