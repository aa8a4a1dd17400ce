/*
 * Lays out the login page and starts what it needs from the device. The `LoginStore` of this
 * module holds the state, and one `LoginPageFlow` holds the handlers; the fields, tabs and buttons
 * receive one or the other. Two effects fill the store after the first render: one loads
 * remembered values and looks for the chat app, the other asks the carrier about the number. Their
 * results come back through the store, which `observer` watches, so optional buttons appear when
 * their answer arrives.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { useKeyboardHeight } from '@client/base/dialogs/useKeyboardHeight';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { AppMode } from '@client/contract/values';
import { chatApp } from '@client/platform/chat-app';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { BrandMark } from '@/components/brand-mark/BrandMark';
import { Button } from '@/components/button/Button';
import { StatusBarDark } from '@/components/status-bar/FocusAwareStatusBar';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { Biometrics } from '../biometrics/Biometrics';
import { ConsentRow } from './ConsentRow';
import { GarmentWall } from './GarmentWall';
import { LoginFields } from './LoginFields';
import { LoginModes } from './LoginModes';
import { LoginPageFlow } from './LoginPageFlow';
import { LoginStore } from './LoginStore';
import { ModeSwitch } from './ModeSwitch';
import { WayIn } from './WayIn';

/** Top offset of the page's header, unless the status bar is taller. */
const HEAD_TOP = 30;

/** A window that is lower than this, for example above an open keyboard, has no space for the logo. */
const LEAST_HEIGHT_FOR_SIGN = 620;

/** Width of the form. */
const COLUMN = 400;

function LoginPage({ navigation }: ScreenProps<'Login'>) {
  const store = useModuleStore<LoginStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, space } = useTheme();
  const insets = useInsets();
  const keyboard = useKeyboardHeight();
  const { width, height } = useWindowDimensions();
  // Built by the initialiser so that one flow lasts for the life of the page. A new one on each
  // render would lose `isCarrierAsked`, rerun the carrier effect and ask again. Its messages go to
  // the store's `fault`, where the next edit of a field clears them.
  const [flow] = useState(() => new LoginPageFlow(store, navigation, (message) => store.setFault(message)));
  // A square window counts as portrait.
  const isLandscape = width > height;
  // With the keyboard closed, a window 844 high shows the logo and one 600 high does not. An open
  // keyboard hides it at any height.
  const showsSign = keyboard === 0 && height >= LEAST_HEIGHT_FOR_SIGN;

  // The loads run side by side and are not awaited, so the page is drawn with the store's current
  // values first and changes as they settle. No load may rely on another one having finished.
  useEffect(() => {
    store.loadLastLogInMessage();
    store.loadLoginMode();
    store.loadAgreeLoginContract();
    store.userStore.getIsAuthAvailable();
    chatApp.isInstalled().then((isInstalled) => store.setHasWeChat(isInstalled));
  }, [store]);
  // A change of the theme colour reruns this effect, but the flow returns early from the second
  // call. A failure is only logged, since the other login methods work without the carrier.
  useEffect(() => {
    flow.prepareCarrierLogin(colors.primaryThemeColor).catch((error) => kwlog(`carrier login: ${error}`));
  }, [flow, colors.primaryThemeColor]);

  // Reading `account` during the render makes `observer` track it, so the callback below works
  // with the number that is in the field now.
  const { account, userStore } = store;
  // Any mode other than `WMS_PRO` gets the shop's title and description.
  const isShop = store.appStore.loginMode !== AppMode.WMS_PRO;
  const onRecognizeResult = (isRecognized: boolean) => {
    // Passwords are stored per account. A number that has never logged in here has no entry, the
    // empty object stands in, and a successful recognition then does nothing. The same holds for
    // an entry without a password.
    const { password } = userStore.biometryInfo.configByUser[account] ?? {};
    if (isRecognized && password) flow.onRecognized(password);
  };

  // Portrait puts the head above the panel, landscape puts them side by side. The panel is padded
  // by the keyboard's height, so the scrolling form ends above the keyboard, and `handled` lets a
  // tap on a button work while the keyboard is open instead of merely closing it.
  return (
    <View style={[styles.page, isLandscape && styles.landscape]}>
      <StatusBarDark />
      <GarmentWall width={width} height={height} />
      <View
        style={[
          styles.head,
          isLandscape && styles.start,
          { paddingTop: Math.max(HEAD_TOP, insets.top), paddingLeft: insets.left },
        ]}
      >
        <ModeSwitch appStore={store.appStore} userStore={userStore} disabled={store.isLoggingIn} />
        {showsSign && !isLandscape && (
          <View style={styles.sign}>
            <BrandMark size={56} />
          </View>
        )}
      </View>
      <View style={[styles.panel, isLandscape && styles.side, { paddingBottom: keyboard }]}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[
            styles.form,
            isLandscape && styles.centred,
            {
              paddingBottom: insets.bottom + space.hSpacingMd,
              paddingRight: insets.right + space.hSpacingMd,
            },
          ]}
        >
          <View style={styles.column}>
            {showsSign && isLandscape && <BrandMark size={56} />}
            <EText accessibilityRole="header" style={styles.title}>
              {isShop ? t('shopApp') : t('warehouseApp')}
            </EText>
            <EText style={styles.subtitle}>
              {isShop ? t('shopModeDescription') : t('receivePickAndDeliver')}
            </EText>
            <LoginModes store={store} />
            <LoginFields store={store} onSubmit={flow.onLogin} />
            <Button
              kind="main"
              text={t('_login.signIn')}
              busy={store.isLoggingIn}
              disabled={!store.enableLogin}
              style={styles.button}
              onPress={flow.onLogin}
            />
            <ConsentRow store={store} navigation={navigation} />
            <View style={styles.ways}>
              <Biometrics
                account={account}
                biometryInfo={userStore.biometryInfo}
                onRecognizeResult={onRecognizeResult}
              />
              {store.isShowOneKeyLogin && (
                <WayIn icon="check" title={t('_login.oneTap')} onPress={flow.onOneKeyLoginClick} />
              )}
              {store.hasWeChat && <WayIn icon="share" title={t('weChatApp')} onPress={flow.onWxClick} />}
            </View>
            <Pressable role="button" style={styles.support} onPress={() => navigation.navigate('LogUpload')}>
              <EText style={styles.supportText}>
                {store.appStore.showAppVersion} · {t('_setting.uploadLog')}
              </EText>
            </Pressable>
          </View>
        </ScrollView>
      </View>
    </View>
  );
}

/**
 * `observer` wraps the page itself, because only reads made in that component's render are
 * tracked. `withModuleStore` goes around it and names the store class that `useModuleStore`
 * returns inside.
 */
export const LoginScreen = withModuleStore(observer(LoginPage), LoginStore);

/**
 * The landscape panel takes 44% of the width within limits: a window 844 wide gives 371, raised to
 * 380, and one 1280 wide gives 563, cut to 520. `sign` is wider than `COLUMN` by its own padding
 * on both sides, so the logo lines up with the form's left edge in portrait.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    landscape: { flexDirection: 'row' },
    head: { alignItems: 'flex-end', flexGrow: 1, flexShrink: 1, flexBasis: 0, minHeight: 120 },
    start: { alignItems: 'flex-start' },
    sign: {
      flex: 1,
      width: '100%',
      maxWidth: COLUMN + 2 * space.hSpacingMd,
      alignSelf: 'center',
      justifyContent: 'flex-end',
      padding: space.hSpacingMd,
    },
    panel: {
      flexShrink: 1,
      backgroundColor: colors.primaryBackgroundColor,
      borderTopLeftRadius: radius.radiusModal,
      borderTopRightRadius: radius.radiusModal,
    },
    side: { width: '44%', minWidth: 380, maxWidth: 520, borderTopLeftRadius: 0, borderTopRightRadius: 0 },
    form: { flexGrow: 1, padding: space.hSpacingMd, alignItems: 'center' },
    centred: { justifyContent: 'center' },
    column: { width: '100%', maxWidth: COLUMN },
    title: {
      marginTop: 12,
      fontSize: fonts.sizeDisplayLg,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    subtitle: { marginTop: 4, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    button: { marginTop: 8 },
    ways: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
    support: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
    supportText: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
