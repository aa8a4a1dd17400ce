/*
 * Draws the page where one provider's price rules are edited, with one block per price type, and
 * saves them together. The route supplies the provider's `dwid`, which `WhenLoaded` uses through
 * `load` to fill `store.rows`. Each input reports to a store handler that replaces the rows, and
 * `observer` then draws the new values. The page keeps no input of its own, so the store alone
 * decides what is shown and what is saved.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ProviderPriceRuleStore, type ProviderRuleRow } from './ProviderPriceRuleStore';
import { RuleLine } from './RuleLine';

const ProviderPriceRule = observer(function ProviderPriceRule({
  navigation,
  route,
}: ScreenProps<'ProviderPriceRule'>) {
  const { t } = useTranslation();
  const cards = useStyles(settingScreenStyles);
  const styles = useStyles(getProviderPriceRuleStyles);
  const store = useLocalStore<ProviderPriceRuleStore>();
  const { dwid, name } = route.params;
  // Keeps its identity until the store or `dwid` changes, so a render caused by typing does not
  // hand `WhenLoaded` a new loader.
  const load = useCallback(() => store.load(dwid), [store, dwid]);

  async function save() {
    const { ok } = await runWithLoading(() => store.save(), { success: t('recordSaved'), failure: 'toast' });
    // The page closes only when the save went through. After a failure the rows stay in the store,
    // so the user can correct them or try again.
    if (ok) navigation.goBack();
  }

  function renderRow(row: ProviderRuleRow) {
    const bases = store.basisOptionsFor(row);
    // The index refers to `bases` of this render, the same array that `RuleLine` gets, so both
    // must keep one order. A missing entry and an accepted basis both return early, which leaves
    // the alert for a basis the store refuses.
    function chooseBasis(index: number) {
      const basis = bases[index];
      if (!basis || store.onBasisChange(row, basis.sid)) return;
      alertHelper.alert(punctuate`【${basis.name}】${t('notPriceBasisSuffix')}，${t('chooseAnotherPrice')}`);
    }
    // One row serves as both `rule` and `defaults`, because it carries the provider's own values
    // next to the price type's, which appear as placeholders.
    return (
      <View key={row.priceTypeSid}>
        <EText style={[cards.label, styles.name]}>{row.priceTypeName}</EText>
        <RuleLine
          name={row.priceTypeName}
          rule={row}
          defaults={row}
          bases={bases}
          basisName={store.basisNameFor(row)}
          showMantissa={store.showMantissa}
          mantissaMaxLength={store.mantissaMaxLength(row)}
          onBasisSelect={chooseBasis}
          onRateChange={(text) => store.onRateChange(row, text)}
          onAdditionalChange={(text) => store.onAdditionalChange(row, text)}
          onMantissaChange={(text) => store.onMantissaChange(row, text)}
        />
      </View>
    );
  }

  return (
    <SettingsPage
      title={name ? `${t('_priceType.rules')} · ${name}` : t('_priceType.rules')}
      footer={<Button kind="main" text={t('save')} onPress={save} />}
      onGoBack={askBeforeLeaving(store)}
    >
      <WhenLoaded load={load}>
        <SettingCard caption={t('_priceType.providerHint')}>{store.rows.map(renderRow)}</SettingCard>
        <EText style={[cards.note, cards.caption]}>{t('_priceType.ruleHint')}</EText>
      </WhenLoaded>
    </SettingsPage>
  );
});

export const ProviderPriceRuleScreen = withLocalStore(ProviderPriceRule, ProviderPriceRuleStore);

const getProviderPriceRuleStyles = ({ space }: Theme) =>
  StyleSheet.create({
    name: { paddingTop: space.hSpacingSm, paddingHorizontal: space.hSpacingSm, fontWeight: '600' },
  });
