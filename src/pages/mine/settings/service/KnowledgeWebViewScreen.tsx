/*
 * Shows the help centre under a header, at the address found in the user store's dictionary.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { UserStore } from '@/core/session/UserStore';
import { WebPageView } from '@/pages/web-view/WebPageView';
import { useStyles } from '@/theme/withPropsStyles';

/** The help centre, without the sales contact. */
export const KnowledgeWebViewScreen = observer(function KnowledgeWebViewScreen() {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  // The default covers an undefined address only; null would pass through.
  const { helpDocCenterUrl = '' } = useGlobalData(UserStore).basicDictModel;
  // The address is also the key, so a changed address mounts a new web page that starts without
  // the old one's state, instead of giving the mounted page another url.
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_mine.knowledge')} />
      <WebPageView key={helpDocCenterUrl} url={helpDocCenterUrl} />
    </View>
  );
});
