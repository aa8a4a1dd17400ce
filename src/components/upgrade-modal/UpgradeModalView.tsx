/*
 * Shows a card with the version and text of a newer client, an update button and a close button. A
 * message in the props is shown as it is; without one an effect asks `UpgradeStore` to load it,
 * and the observer renders again when it arrives. The card does not hold its own visibility:
 * closing goes through `modalPortal`.
 */
import { ProductConfig } from '@client/base/config/networkConfig';
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { UpgradeMessage } from '@client/contract/home';
import { appControl } from '@client/platform/app-control';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { LinearGradient } from 'expo-linear-gradient';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { UpgradeStore } from './UpgradeStore';

/**
 * The greatest width of the card. A narrow window leaves 40 free: at 320 the card is 280 wide, at
 * 390 it is 300.
 */
const WIDTH = 300;

/** Announces a newer client and links to it. Loads the message itself if none is given. */
const UpgradeCard = observer(function UpgradeCard(given: UpgradeMessage) {
  const store = useLocalStore<UpgradeStore>();
  const { t } = useTranslation();
  const { colors, lightOrangeGradientBackground } = useTheme();
  const styles = useStyles(getStyles);
  const { width, height } = useWindowDimensions();
  // False if the props have neither a version nor a content, as when an empty message is spread
  // into them.
  const isGiven = Boolean(given.version ?? given.content);
  // Until the load ends, the store's message is an empty object. The card then shows just its
  // title and buttons, and the version and content appear later.
  const { version, content } = isGiven ? given : store.message;

  // A given message causes no request. A failed load is only logged, so the card stays usable
  // without the details.
  useEffect(() => {
    if (!isGiven) store.load().catch((error) => kwlog(`upgrade: ${error}`));
  }, [store, isGiven]);

  // A rejected update is reported in an alert. The card stays open in either case, so the user can
  // try again or close it.
  const update = () =>
    appControl.update(ProductConfig.ios.appURL).catch(() => alertHelper.alert(t('upgradeNoStore')));

  // The content scrolls within a third of the window height, so a long text does not push the
  // update button off the screen.
  return (
    <View style={[styles.card, { width: Math.min(WIDTH, width - 40) }]}>
      <LinearGradient colors={lightOrangeGradientBackground} style={styles.head}>
        <IconFont name="export" size={40} color={colors.primaryThemeColor} />
        <EText style={styles.title}>{t('upgradeTitle')}</EText>
        {version && <EText style={styles.version}>{`${t('version')} ${version}`}</EText>}
      </LinearGradient>
      {content && (
        <ScrollView style={{ maxHeight: height / 3 }} contentContainerStyle={styles.body}>
          <EText style={styles.content}>{content}</EText>
        </ScrollView>
      )}
      <Button kind="main" text={t('upgradeNow')} style={styles.button} onPress={update} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('closeButton')}
        style={styles.close}
        onPress={modalPortal.hide}
      >
        <IconFont name="close" size={24} color={colors.secondaryInfoColor} />
      </Pressable>
    </View>
  );
});

/**
 * The wrapper supplies the store that `useLocalStore` reads, so this is the component to render,
 * not `UpgradeCard`.
 */
export const UpgradeModalView = withLocalStore(UpgradeCard, UpgradeStore);

/**
 * `overflow` clips the gradient of the head to the rounded corners. `close` is taken out of the
 * layout and lies over the top right corner, with a press area of 44 by 44 around an icon of 24.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      overflow: 'hidden',
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: { alignItems: 'center', gap: 4, paddingTop: 28, paddingBottom: 12 },
    title: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
    version: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    body: { paddingHorizontal: space.hSpacingMd },
    content: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    button: { margin: space.hSpacingMd },
    close: {
      position: 'absolute',
      top: 0,
      right: 0,
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
    },
  });
