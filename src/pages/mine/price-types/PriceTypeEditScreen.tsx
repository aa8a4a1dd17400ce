import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Button } from '@/components/button/Button';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { InputRow } from '@/components/setting-rows/InputRow';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow, SwitchRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { isPriceRuleEffective } from '@/core/price-rules/priceRules';
import { useStyles } from '@/theme/withPropsStyles';
import { refreshAfterSave, runSave } from '../dictionaries/saveAndRefresh';
import { isInUse, PriceTypeStore } from './PriceTypeStore';
import { RuleLine } from './RuleLine';
import { SettingKind } from './ruleInput';

const PriceTypeEdit = observer(function PriceTypeEdit({ navigation, route }: ScreenProps<'PriceTypeEdit'>) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useModuleStore<PriceTypeStore>();
  const { isEdit, isDefault } = route.params;
  useLayoutEffect(() => {
    // Opened without the list, the page has nothing to edit and can only add.
    if (!store.currentPriceTypeItem) store.select();
    store.startEdit({ isEdit: isEdit && Boolean(store.currentPriceTypeItem?.id), isDefault });
  }, [store, isEdit, isDefault]);
  const { currentPriceTypeItem: item, dropPriceList } = store;
  if (!item) return null;

  const save = async () => {
    const hasNewRule = store.isShowRule() && isPriceRuleEffective(item);
    let isRefreshed = false;
    const isSaved = await runSave(async () => {
      await store.save();
      await refreshAfterSave(() => store.getPriceTypeListData());
      isRefreshed = true;
    });
    if (isRefreshed && hasNewRule) toast.show(t('_priceType.ruleChanged'), 3);
    else if (isRefreshed) toast.success(t('recordSaved'));
    if (isSaved) navigation.goBack();
  };

  return (
    <SettingsPage
      title={t(store.isEdit ? 'priceType' : '_priceType.addExtra')}
      footer={<Button kind="main" text={t('save')} onPress={save} />}
      onGoBack={askBeforeLeaving(store)}
    >
      <SettingCard>
        <InputRow
          label={t('name')}
          value={item.name}
          maxLength={20}
          onChangeText={(name) => store.change({ name })}
        />
        <SwitchRow
          label={t('stateEnabled')}
          isOn={isInUse(item)}
          onChange={() => store.onPriceSettingChange('', SettingKind.inUse)}
        />
        {/* The default changes only by choosing another one. */}
        {isDefault && <SettingRow label={t('defaultPrice')} value={t('Yes')} />}
        {!isDefault && store.mayBecomeDefault && (
          <SwitchRow
            label={t('defaultPrice')}
            isOn={Boolean(item.needSetDefault)}
            onChange={() => store.onPriceSettingChange('', SettingKind.isDefault)}
          />
        )}
      </SettingCard>
      <SettingCard caption={t('_priceType.rules')}>
        <RuleLine
          name=""
          rule={item}
          bases={dropPriceList}
          basisName={dropPriceList.find(({ sid }) => sid === store.currentDropSid)?.name}
          mantissaMaxLength={store.mantissaMaxLength}
          onBasisSelect={(index) => store.onDropPriceSelect(index)}
          onRateChange={(text) => store.onPriceSettingChange(text, SettingKind.rate)}
          onAdditionalChange={(text) => store.onPriceSettingChange(text, SettingKind.additional)}
          onMantissaChange={(text) => store.onPriceSettingChange(text, SettingKind.mantissa)}
        />
      </SettingCard>
      <EText style={[styles.note, styles.caption]}>{t('_priceType.ruleHint')}</EText>
    </SettingsPage>
  );
});

export const PriceTypeEditScreen = withModuleStore(PriceTypeEdit, PriceTypeStore);
