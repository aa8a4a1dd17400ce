/*
 * Restores the last session on mount and shows either a spinner or the reason for a failure with
 * two ways on. `LaunchStore` does the work and exposes the failure text, whose changes redraw the
 * page. While a failure stands, the page also listens to the network and tries again when a
 * connection is reported.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { networkInfo } from '@client/platform/network';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { BrandMark } from '@/components/brand-mark/BrandMark';
import { Button } from '@/components/button/Button';
import { StatusBarDark } from '@/components/status-bar/FocusAwareStatusBar';
import { endSession } from '@/core/session/endSession';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LaunchStore } from './LaunchStore';

/** Shown while the last session is restored. Offers recovery actions if that fails. */
export const LaunchScreen = observer(function LaunchScreen() {
  // `store.restore` is handed to the retry button as a bare function, so it must work without
  // being called on the store.
  const store = useGlobalData(LaunchStore);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();

  useEffect(() => {
    store.restore();
  }, [store]);

  // Reduced to a boolean so that the effect below depends on there being a failure and not on its
  // text; a different message keeps the same subscription.
  const hasFailed = Boolean(store.failure);
  useEffect(() => {
    if (!hasFailed) return undefined;
    // The result is returned as the effect's cleanup, so the listening ends when the failure is
    // cleared or the page goes away.
    return networkInfo.subscribe(({ isConnected }) => {
      if (isConnected) store.restore();
    });
  }, [store, hasFailed]);

  return (
    <View style={styles.page}>
      <StatusBarDark />
      <BrandMark size={72} />
      {store.failure ? (
        <View style={styles.below}>
          <EText accessibilityRole="alert" style={styles.message}>
            {store.failure}
          </EText>
          <Button kind="main" text={t('retry')} onPress={store.restore} />
          <Button text={t('_login.otherAccount')} onPress={endSession} />
        </View>
      ) : (
        <ActivityIndicator color={colors.primaryThemeColor} style={styles.below} />
      )}
    </View>
  );
});

/**
 * The spinner centres its content by default. `flex-start` in `below` moves it to the top of the
 * box, where the message would begin.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primaryBackgroundColor,
    },
    // A fixed height, so that the logo does not move.
    below: {
      width: '100%',
      maxWidth: 360,
      height: 220,
      paddingTop: 32,
      paddingHorizontal: space.hSpacingMd,
      justifyContent: 'flex-start',
      gap: 12,
    },
    message: {
      marginBottom: 8,
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
  });
