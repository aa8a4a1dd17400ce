/*
 * Draws the two tabs that switch the login form between code and password; both read and write
 * `usePasswordLogin` on the store, and `observer` redraws them when it changes, for example once
 * the stored mode has been loaded.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { LoginStore } from './LoginStore';

/** Code or password. */
export const LoginModes = observer(function LoginModes({ store }: { store: LoginStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const tab = (title: string, byPassword: boolean) => {
    // Compared with the tab's own value, so while `usePasswordLogin` is false the code tab is
    // chosen (false === false) and the password tab is not.
    const isChosen = store.usePasswordLogin === byPassword;
    return (
      <Pressable
        role="tab"
        aria-selected={isChosen}
        style={styles.tab}
        onPress={() => store.setUsePasswordLogin(byPassword)}
      >
        <EText style={[styles.title, isChosen && styles.chosen]}>{title}</EText>
        <View style={[styles.line, isChosen && styles.chosenLine]} />
      </Pressable>
    );
  };
  return (
    <View role="tablist" style={styles.tabs}>
      {tab(t('_login.code'), false)}
      {tab(t('_login.password'), true)}
    </View>
  );
});

/**
 * `line` keeps its height without a colour, so choosing another tab does not move the titles.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    tabs: { flexDirection: 'row', gap: 24, marginTop: 16 },
    tab: { minHeight: 44, justifyContent: 'flex-end', alignItems: 'flex-start' },
    title: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    chosen: { fontWeight: '600', color: colors.navKeyInfoColor },
    line: { width: 30, height: 3, marginTop: 8, borderRadius: 1.5 },
    chosenLine: { backgroundColor: colors.primaryThemeColor },
  });
