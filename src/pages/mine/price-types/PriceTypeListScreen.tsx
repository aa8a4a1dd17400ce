import { useGlobalData, useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { isPriceRuleEffective } from '@/core/price-rules/priceRules';
import { announceGoodsChange } from '@/pages/goods-flow/form/announceGoodsChange';
import { paramPlace } from '@/pages/mine/settings/params/paramTree';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { showPriceTypeAdjusViewMoal } from './PriceTypeAdjusView';
import { isInUse, type PriceTypeItem, PriceTypeStore } from './PriceTypeStore';

const PriceTypeList = observer(function PriceTypeList({ navigation }: ScreenProps<'PriceTypeList'>) {
  const { t } = useTranslation();
  const cards = useStyles(settingScreenStyles);
  const styles = useStyles(getPriceTypeScrenStyles);
  const { colors } = useTheme();
  const store = useModuleStore<PriceTypeStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  const load = useCallback(() => store.getPriceTypeListData(), [store]);
  const { isSyncEditing } = store;
  // The default price type is a system parameter.
  const mayOpen = permissionSvc.hasPermission(permissionMap.settings.systemParams.id) && !isSyncEditing;
  const maySync = permissionSvc.hasPermission(permissionMap.goodsManage.edit.id);

  function open(row?: PriceTypeItem) {
    store.select(row);
    navigation.navigate('PriceTypeEdit', { isEdit: Boolean(row), isDefault: Boolean(row?.isDefault) });
  }

  async function updatePrices(row: PriceTypeItem, startDate: string, endDate: string) {
    const { ok } = await runWithLoading(() => store.batchUpdateMatsPrice(row, startDate, endDate), {
      loading: t('loading'),
    });
    if (!ok) return;
    alertHelper.alert(t('goodsPricesUpdated'));
    await announceGoodsChange();
  }

  function askForRange(row: PriceTypeItem) {
    if (!isPriceRuleEffective(row)) return toast.show(t('priceRuleEmptyNoSync'), 2);
    showPriceTypeAdjusViewMoal({
      name: row.name,
      onConfirmClick: (start, end) => updatePrices(row, start, end),
    });
  }

  function renderRow(row: PriceTypeItem) {
    const name = (
      <View style={styles.name}>
        <EText style={[cards.label, styles.text, !isInUse(row) && cards.disabled]}>{row.name}</EText>
        <StatusChips
          tags={[
            { title: t('defaultPrice'), hide: !row.isDefault, style: { color: colors.navKeyInfoColor } },
          ]}
        />
      </View>
    );
    const stopped = (
      <StatusChips tags={[{ title: t('disabledStop'), hide: isInUse(row) || isSyncEditing }]} />
    );
    if (mayOpen) {
      return (
        <Pressable
          key={row.sid}
          role="button"
          style={({ pressed }) => [cards.row, pressed && cards.pressed]}
          onPress={() => open(row)}
        >
          {name}
          {stopped}
          <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
        </Pressable>
      );
    }
    return (
      <View key={row.sid} style={cards.row}>
        {name}
        {stopped}
        {isSyncEditing && isInUse(row) && (
          <Pressable role="button" testID={`sync-${row.sid}`} hitSlop={12} onPress={() => askForRange(row)}>
            <EText style={styles.action}>{t('updatePrices')}</EText>
          </Pressable>
        )}
      </View>
    );
  }

  return (
    <SettingsPage
      title={t('_priceType.title')}
      rightItem={maySync ? t(isSyncEditing ? 'done' : 'updatePrices') : undefined}
      onRightItemClick={() => store.changeSyncEdit()}
    >
      <WhenLoaded load={load}>
        <SettingCard caption={t('_priceType.standard')}>{store.priceList.map(renderRow)}</SettingCard>
        <SettingCard caption={t('_priceType.extra')}>{store.priceExtraList.map(renderRow)}</SettingCard>
        {!store.areExtraPricesOn && (
          <EText style={[cards.note, cards.caption]}>
            {t('_priceType.extraOff', { place: paramPlace('sales_show_ext_price') })}
          </EText>
        )}
        {mayOpen && <Button text={t('_priceType.addExtra')} style={cards.button} onPress={() => open()} />}
      </WhenLoaded>
    </SettingsPage>
  );
});

export const PriceTypeListScreen = withModuleStore(PriceTypeList, PriceTypeStore);

const getPriceTypeScrenStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
    text: { flexShrink: 1 },
    action: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
