import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ETextInput } from '@/theme/ETextInput';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LoginStore } from './LoginStore';

function LoginPage() {
  const store = useModuleStore<LoginStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  useEffect(() => {
    store.loadLastLogInMessage();
    store.loadLoginMode();
  }, [store]);

  const onLogin = async () => {
    try {
      await store.onLogIn();
      await store.logInFinished();
    } catch (error) {
      alertHelper.alert(error as Error);
    }
  };
  const byPassword = store.usePasswordLogin;

  return (
    <View style={styles.page}>
      <ETextInput
        style={styles.field}
        value={store.account}
        placeholder={t('_login.mobile')}
        keyboardType="phone-pad"
        onChangeText={(text) => store.setAccount(text)}
      />
      <ETextInput
        style={styles.field}
        value={byPassword ? store.password : store.verifyCode}
        placeholder={byPassword ? t('_login.password') : t('_login.code')}
        secureTextEntry={byPassword}
        onChangeText={(text) => (byPassword ? store.setPassword(text) : store.setVerifyCode(text))}
      />
      {!byPassword && (
        <Button
          text={store.verifyBtnTitle}
          disabled={!store.enableGetVerifyCode}
          onPress={() => store.sendVerifyCode().catch(alertHelper.alert)}
        />
      )}
      <Button kind="main" text={t('_login.signIn')} disabled={!store.enableLogin} onPress={onLogin} />
      <Button
        kind="word"
        text={byPassword ? t('_login.byCode') : t('_login.byPassword')}
        onPress={() => store.setUsePasswordLogin(!byPassword)}
      />
    </View>
  );
}

export const LoginScreen = withModuleStore(observer(LoginPage), LoginStore);

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    page: {
      flex: 1,
      justifyContent: 'center',
      gap: 12,
      padding: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    field: {
      minHeight: 44,
      paddingHorizontal: 12,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
  });
