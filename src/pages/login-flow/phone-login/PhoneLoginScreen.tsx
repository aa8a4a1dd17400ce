/*
 * Runs the mobile number login, passing each attempt through one LoginFlow. The page starts with
 * the ordinary login, by password or code, and turns to binding when the chat app has authorised
 * the user but the store finds no bound number. The isBinding state then steers the title, the
 * tip, the visible buttons and the store call that onLogin makes. The main button and the input
 * fields share onLogin, so both ways of submitting take the same path.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { chatApp } from '@client/platform/chat-app';
import { CHAT_APP_SUCCESS } from '@client/platform/chat-app/types';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UserEvent } from '@/core/usage/UserEventStatisticsSvc';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LoginFields } from '../login/LoginFields';
import { LoginFlow } from '../login/LoginFlow';
import { LoginStore } from '../login/LoginStore';
import { WayIn } from '../login/WayIn';

/** Keeps the button below the focused field above the keyboard. */
const BUTTON_BELOW = 110;

/** Login by mobile number only. It also binds a chat app identity that has no number yet. */
const PhoneLoginPage = observer(function PhoneLoginPage({ navigation }: ScreenProps<'PhoneLogin'>) {
  const store = useModuleStore<LoginStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Goes from false to true and is not reset here, so binding lasts until the page unmounts.
  const [isBinding, setBinding] = useState(false);
  // The initializer function keeps one flow across renders; a plain call in the body would build a
  // new one each time.
  const [flow] = useState(() => new LoginFlow(store, navigation, alertHelper.alert));
  const { usePasswordLogin, userEventStatisticsSvc } = store;

  const onLogin = () => {
    Keyboard.dismiss();
    // While binding, the entered number completes the chat app login instead of starting an
    // ordinary one, and no login mode is counted.
    if (isBinding) return flow.run(() => store.combineWechatAndLogin());
    userEventStatisticsSvc.onEventWithLabel(
      usePasswordLogin ? UserEvent.Login_Mode_PassWord : UserEvent.Login_Mode_VertifyCode,
    );
    return flow.run(() => store.onLogIn());
  };

  const onWxClick = async () => {
    const { code, user, message } = await chatApp.authorise();
    // A success code without a user is treated as a failure too. The chat app's own message is
    // preferred, and an empty one gives way to the general text.
    if (code !== CHAT_APP_SUCCESS || !user) {
      toast.show(message || t('failure'));
      return;
    }
    // Authorisation stays outside the flow, which starts once there is a user to log in with.
    await flow.run(async () => {
      const isBound = await store.wechatLogin(user);
      if (!isBound) {
        // Binding starts with the code login. The button that would change back to the password is
        // hidden as long as isBinding holds.
        store.setUsePasswordLogin(false);
        setBinding(true);
      }
      // The flow receives false when a number still has to be linked, which tells this case from a
      // finished login.
      return isBound;
    });
  };

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={isBinding ? t('linkMobileNumber') : t('_login.byMobile')}
        needHomeBackItem={false}
      />
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        bottomOffset={BUTTON_BELOW}
      >
        <View style={styles.column}>
          {isBinding && <EText style={styles.tip}>{t('enterMobileToLinkWeChat')}</EText>}
          <LoginFields store={store} countryCode="+86" onSubmit={onLogin} />
          <Button
            kind="main"
            text={t('_login.signIn')}
            busy={store.isLoggingIn}
            disabled={!store.enableLogin}
            onPress={onLogin}
          />
          {!isBinding && (
            <Button
              kind="word"
              text={usePasswordLogin ? t('_login.byCode') : t('_login.byPassword')}
              onPress={() => store.setUsePasswordLogin(!usePasswordLogin)}
            />
          )}
          {!isBinding && store.hasWeChat && (
            <View style={styles.ways}>
              <WayIn icon="share" title={t('weChatApp')} onPress={onWxClick} />
            </View>
          )}
        </View>
      </KeyboardAwareScrollView>
    </View>
  );
});

/**
 * Supplies the LoginStore that the page reads through useModuleStore, so navigation should use
 * this export and not the bare page.
 */
export const PhoneLoginScreen = withModuleStore(PhoneLoginPage, LoginStore);

/**
 * The column fills a narrow screen but stops at 400, which keeps the form compact and centred on a
 * wide one.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    content: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', padding: space.hSpacingMd },
    column: { width: '100%', maxWidth: 400, gap: 8 },
    tip: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    ways: { flexDirection: 'row', justifyContent: 'center', marginTop: 20 },
  });
