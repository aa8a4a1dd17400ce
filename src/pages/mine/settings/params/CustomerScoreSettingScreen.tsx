/*
 * Shows the switch for customer points as a small form, with a header item that clears the points.
 * WhenLoaded runs the store's load, and FormEditView draws the rows the store has set up and saves
 * through it. The header's back action goes through askBeforeLeaving with the same store.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { useStyles } from '@/theme/withPropsStyles';
import { CustomerScoreSettingStore } from './CustomerScoreSettingStore';
import { paramName } from './paramTree';

/**
 * The header item follows the saved value. Turning the switch on does not reveal it until the
 * change is saved, and turning it off does not hide it before then.
 */
const ScoreSettings = observer(function ScoreSettings() {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<CustomerScoreSettingStore>();

  // Works apart from the form: once confirmed it takes effect at once, without waiting for a save,
  // and does not touch the switch.
  const clearScore = () =>
    alertHelper.alertConfirm(t('_score.clearConfirmText'), () =>
      runWithLoading(() => store.clearScore(), { success: t('operateSuccess'), failure: 'toast' }),
    );

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={paramName('usescore')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={t('_settings.clearPoints')}
        rightItemHidden={!store.usesScore}
        onRightItemClick={clearScore}
      />
      <WhenLoaded load={store.load}>
        <FormEditView
          store={store}
          onSave={() => runWithLoading(() => store.save(), { success: t('changesSaved') })}
        />
      </WhenLoaded>
    </View>
  );
});

export const CustomerScoreSettingScreen = withLocalStore(ScoreSettings, CustomerScoreSettingStore);
