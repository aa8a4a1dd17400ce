/*
 * Lays out the mobile number field and, depending on the store, a password or code field below it,
 * followed by a line for faults. Text and permissions come from `LoginStore`, and each edit goes
 * straight back to it. Requesting a code is handled here, whereas logging in is passed to the
 * caller through `onSubmit`. Only the visibility of the password is local state.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, type TextInput, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { FieldIcon, LoginField } from './LoginField';
import type { LoginStore } from './LoginStore';

/** Android ignores focus on a field that was disabled until just now. */
const UNLOCKED_AFTER = 400;

interface LoginFieldsProps {
  store: LoginStore;
  /** Shown before the mobile number. */
  countryCode?: string;
  /** Called on Enter in the last field. */
  onSubmit(): void;
}

/** Mobile number, and the code or password that goes with it. */
export const LoginFields = observer(function LoginFields(props: LoginFieldsProps) {
  const { store, countryCode, onSubmit } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // One ref serves both the password and the code field, since only one of them is mounted at a
  // time.
  const secret = useRef<TextInput>(null);
  const [isPasswordShown, setPasswordShown] = useState(false);

  // Moves the focus to the code field after a successful request, once the delay has let it become
  // editable. The optional call covers a form that was closed in the meantime. A failure is shown
  // in the fault line, and the focus stays where it is.
  const getCode = async () => {
    try {
      await store.sendVerifyCode();
      setTimeout(() => secret.current?.focus(), UNLOCKED_AFTER);
    } catch (error) {
      store.setFault((error as Error).message);
    }
  };
  // Enter does not go through the login button, so its condition has to be checked here too.
  const submit = () => {
    if (store.enableLogin) onSubmit();
  };

  // The two second fields have different keys, so React mounts a new input when the login method
  // changes. Without them it would reuse one input for both, along with its focus. The fault line
  // stays mounted while empty, so that screen readers can announce a message that appears in it.
  return (
    <View>
      <LoginField
        lead={countryCode}
        value={store.account}
        placeholder={t('_login.mobile')}
        keyboardType="phone-pad"
        autoComplete="tel"
        maxLength={20}
        onChangeText={(text) => store.setAccount(text)}
        action={
          store.account !== '' && (
            <FieldIcon name="close" label={t('_login.clear')} onPress={() => store.setAccount('')} />
          )
        }
      />
      {store.usePasswordLogin ? (
        <LoginField
          key="password"
          inputRef={secret}
          value={store.password}
          placeholder={t('_login.password')}
          secureTextEntry={!isPasswordShown}
          autoComplete="current-password"
          onChangeText={(text) => store.setPassword(text)}
          onSubmitEditing={submit}
          action={
            <FieldIcon
              name="eye"
              isOn={isPasswordShown}
              label={t('_login.showPassword')}
              onPress={() => setPasswordShown(!isPasswordShown)}
            />
          }
        />
      ) : (
        <LoginField
          key="code"
          inputRef={secret}
          value={store.verifyCode}
          placeholder={t('_login.code')}
          editable={store.enableEditVerifyCode}
          keyboardType="number-pad"
          autoComplete="sms-otp"
          maxLength={8}
          onChangeText={(text) => store.setVerifyCode(text)}
          onSubmitEditing={submit}
          action={
            <Pressable
              accessibilityRole="button"
              disabled={!store.enableGetVerifyCode}
              style={styles.getCode}
              onPress={getCode}
            >
              <EText style={[styles.getCodeText, !store.enableGetVerifyCode && styles.waiting]}>
                {store.verifyBtnTitle}
              </EText>
            </Pressable>
          }
        />
      )}
      <EText accessibilityRole="alert" aria-live="polite" style={styles.fault}>
        {store.fault}
      </EText>
    </View>
  );
});

/**
 * The fault line reserves 20 points even when empty, so a short message does not push down what
 * follows.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    getCode: { minHeight: 44, justifyContent: 'center', paddingLeft: 12 },
    getCodeText: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    waiting: { color: colors.secondaryInfoColor },
    fault: { minHeight: 20, marginTop: 8, fontSize: fonts.sizeAssist, color: colors.dangerColor },
  });
