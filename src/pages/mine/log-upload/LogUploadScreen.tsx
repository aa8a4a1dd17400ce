import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { loganLogger } from '@client/base/log/loganLogger';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { UserStore } from '@/core/session/UserStore';
import { getMatPropertyScrenStyles } from '@/pages/mine/getMatPropertyScrenStyles';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { uploadLocalDB } from './uploadLocalDB';
import { uploadLogFile } from './uploadLogFile';

/** Uploads one day's log or the local database for support. */
export function LogUploadScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getMatPropertyScrenStyles);
  const userStore = useGlobalData(UserStore);

  const chooseLog = async () => {
    try {
      const dates = await loganLogger.allFilesInfo();
      if (!dates.length) {
        toast.show(t('s7lxple'), 2);
        return;
      }
      actionSheet.showActionSheetWithOptions(
        { title: t('upz9gd6'), options: dates, cancelText: t('cancel') },
        (index) => {
          const date = dates[index];
          if (date) uploadLogFile(date);
        },
      );
    } catch (error) {
      alertHelper.alert((error as Error).message || t('yzb95m4'));
    }
  };

  const uploadData = async () => {
    if (!userStore.user?.invid) {
      alertHelper.alert(t('dcg3sy0'));
      return;
    }
    await runWithLoading(uploadLocalDB, { success: t('fb60ox9') });
  };

  const rows = [
    { label: t('_setting.uploadLog'), onPress: chooseLog },
    { label: t('y8m0gk5'), onPress: uploadData },
  ];
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_setting.uploadLog')} />
      <View style={styles.column}>
        <View style={styles.card}>
          {rows.map(({ label, onPress }, index) => (
            <Pressable
              key={label}
              accessibilityRole="button"
              style={({ pressed }) => [styles.row, index > 0 && styles.line, pressed && styles.pressed]}
              onPress={onPress}
            >
              <EText style={styles.label}>{label}</EText>
              <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
            </Pressable>
          ))}
        </View>
      </View>
    </View>
  );
}
