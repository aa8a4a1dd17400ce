/*
 * Shows the form for the best-seller settings and writes it back. Each row reads its state from
 * the store and sends edits through store.change, so the component holds no form state of its own.
 * Loading runs once on mount; until it has succeeded, the foot button retries the load instead of
 * saving. After a successful save the options go to the opener's completeHandler and the page
 * closes.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { MarketMode } from '@client/contract/home';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { DatePickerCell } from '@/components/form-edit/DatePickerCell';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow, SwitchRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { HotGoodsSettingStore } from './HotGoodsSettingStore';

const HotGoodsSetting = observer(function HotGoodsSetting({
  navigation,
  route,
}: ScreenProps<'HotGoodsSetting'>) {
  const store = useLocalStore<HotGoodsSettingStore>();
  const { t } = useTranslation();
  const { options, isLoaded } = store;
  // Serves both the first load and the retry button, so a failed load can be repeated without
  // leaving the page.
  const load = () => runWithLoading(() => store.load());
  // biome-ignore lint/correctness/useExhaustiveDependencies: loads once
  useEffect(() => void load(), []);

  async function save() {
    const saved = await runWithLoading(() => store.save(), { success: t('saveSuccess') });
    // store.save() throws for an invalid date range as well as for a failed request. In both cases
    // the page stays open with the input intact.
    if (!saved.ok) return;
    // The handler is optional, as the page can be opened without params. It is called before
    // goBack, so the opener has the new options when it shows again.
    route.params?.completeHandler?.(saved.value);
    navigation.goBack();
  }

  // Returns false unless the custom mode is chosen, and React renders nothing for false. Dates
  // already picked stay in the options while the cells are hidden, so they reappear when the user
  // switches back.
  const dateCell = (field: 'customMarketDate1' | 'customMarketDate2', title: string) =>
    options.marketMode === MarketMode.custom && (
      <DatePickerCell
        title={title}
        value={options[field]}
        onChange={(date) => store.change({ [field]: date })}
      />
    );

  return (
    <>
      <SettingsPage title={t('_home.hotSetting')} onGoBack={askBeforeLeaving(store)}>
        <SettingCard caption={t('_home.hotCount')}>
          {store.showGoodsNum.map(({ key, title, value, check }) => (
            <CheckRow
              key={key}
              role="radio"
              label={title}
              checked={check}
              onPress={() => store.change({ maxSize: value })}
            />
          ))}
        </SettingCard>
        <SettingCard caption={t('_filter.marketDate')}>
          {store.showGoodsPeriod.map(({ key, title, value, check }) => (
            <CheckRow
              key={key}
              role="radio"
              label={title}
              checked={check}
              onPress={() => store.change({ marketMode: value })}
            />
          ))}
          {dateCell('customMarketDate1', t('startDate'))}
          {dateCell('customMarketDate2', t('endDate'))}
        </SettingCard>
        <SettingCard>
          <SwitchRow
            label={t('_home.hotPicking')}
            isOn={options.goodsCanAdd}
            onChange={(goodsCanAdd) => store.change({ goodsCanAdd })}
          />
        </SettingCard>
      </SettingsPage>
      <FootBar underForm>
        <Button kind="main" text={t(isLoaded ? 'save' : 'retry')} onPress={isLoaded ? save : load} />
      </FootBar>
    </>
  );
});

/**
 * The component takes its store from useLocalStore, so it has to be mounted through this wrapper,
 * which names the store class.
 */
export const HotGoodsSettingScreen = withLocalStore(HotGoodsSetting, HotGoodsSettingStore);
