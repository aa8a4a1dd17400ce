/*
 * Edits one parameter on a page of its own, with the route's code deciding which. ParamEditor does
 * the loading and saving on a store that belongs to this screen. For the number of price digits
 * there is also a button that recomputes the goods prices.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { Button } from '@/components/button/Button';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { type ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { ParamEditor } from './ParamEditor';
import { ParamValueStore } from './ParamValueStore';
import { paramName } from './paramTree';

/** The recomputation can take much longer and goes on behind the page. */
const LONGEST_TOAST_MS = 2500;

/**
 * The same store goes to the editor and to askBeforeLeaving, so the header's back action works
 * with the text being typed.
 */
function ParamValue({
  route: {
    params: { code },
  },
}: ScreenProps<'ParamValue'>) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<ParamValueStore>();

  const computedGoodsPrice = () =>
    alertHelper.alertConfirm(t('confirmRecalculatePrices'), async () => {
      // After 2.5 seconds the loading toast is dismissed so that the user can go on. The request
      // is not cancelled, and its result is still reported when it finishes.
      const timer = setTimeout(toast.dismissLoading, LONGEST_TOAST_MS);
      await runWithLoading(() => store.reComputedGoodsPrice(), {
        loading: t('recalculatingPrices'),
        success: t('goodsPricesUpdated'),
      });
      // A quick request ends before the timer does. Left running, the timer could dismiss the
      // loading toast of some later action.
      clearTimeout(timer);
    });

  return (
    <SettingsPage title={paramName(code)} onGoBack={askBeforeLeaving(store)}>
      <ParamEditor store={store} code={code} />
      {code === 'sc_price_digits' && (
        <Button text={t('_settings.recompute')} style={styles.button} onPress={computedGoodsPrice} />
      )}
    </SettingsPage>
  );
}

export const ParamValueScreen = withLocalStore(ParamValue, ParamValueStore);
