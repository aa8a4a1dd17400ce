import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LaunchStore } from './LaunchStore';

/** Stands while the last session is taken up again; offers ways on when that fails. */
export function LaunchScreen() {
  const launchStore = useGlobalData(LaunchStore);
  const userStore = useGlobalData(UserStore);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [failure, setFailure] = useState<string>();

  const restore = useCallback(async () => {
    await launchStore.onCheckSession().catch((error: Error) => setFailure(error.message));
  }, [launchStore]);
  useEffect(() => {
    restore();
  }, [restore]);

  const startAnew = async () => {
    await userStore.clearLastUserMessage();
    userStore.setIsLogin(false);
  };

  return (
    <View style={styles.page}>
      {failure !== undefined && (
        <View style={styles.failure}>
          <EText style={styles.message}>{failure}</EText>
          <Button kind="main" text={t('retry')} onPress={restore} />
          <Button text={t('_login.otherAccount')} onPress={startAnew} />
        </View>
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, justifyContent: 'center', backgroundColor: colors.primaryBackgroundColor },
    failure: { gap: 12, padding: space.hSpacingSm },
    message: { textAlign: 'center', fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
