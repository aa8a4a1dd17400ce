/*
 * Draws the settings page that leads to the properties of goods, with the colour and size rows
 * first. Those two rows take their labels from MatPropertyStore, where the user's company may have
 * its own names, and each needs a permission. When the edit page reports a new name, it goes into
 * the store, and the observer redraws the label. The other rows have fixed labels, and the one for
 * brand discounts appears only in that mode.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { observer } from 'mobx-react-lite';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { MatPropertyStore } from './MatPropertyStore';
import { PropOwner } from './propOwner';

const { color, size } = permissionMap.goodsProperty;

/**
 * The property is at once the React key, the store field read for the label and the argument of
 * `rename`. `as const` keeps it a literal type, without which neither the lookup nor the call
 * would compile.
 */
const SKU_PROPERTIES = [
  { property: 'colorPropName', editType: 0, right: color },
  { property: 'sizePropName', editType: 1, right: size },
] as const;

const MatProperty = observer(function MatProperty({ navigation }: ScreenProps<'MatProperty'>) {
  const { t } = useTranslation();
  const store = useLocalStore<MatPropertyStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  const bizParamsStore = useGlobalData(BizParamsStore);

  return (
    <SettingsPage title={t('_properties.goods')}>
      <SettingCard>
        {SKU_PROPERTIES.filter(({ right }) => permissionSvc.hasPermission(right.id)).map(
          ({ property, editType }) => (
            <SettingRow
              key={property}
              label={store[property]}
              onPress={() =>
                navigation.navigate('ColorSizeEdit', {
                  editType,
                  isEdit: true,
                  // The edit page gets a callback because the store belongs to this screen. It
                  // only changes the label shown here and sends nothing to the server.
                  propNameHandler: (name) => store.rename(property, name),
                })
              }
            />
          ),
        )}
        <SettingRow label={t('class')} onPress={() => navigation.navigate('Category')} />
        <SettingRow label={t('brand')} onPress={() => navigation.navigate('BrandList')} />
        <SettingRow label={t('unit')} onPress={() => navigation.navigate('UnitList')} />
        <SettingRow
          label={t('_goods.execstdid')}
          onPress={() => navigation.navigate('GoodsExecStandardList')}
        />
        <SettingRow
          label={t('_goods.safetycatid')}
          onPress={() => navigation.navigate('GoodsSafeClassList')}
        />
      </SettingCard>
      <SettingCard>
        <SettingRow label={t('_priceType.title')} onPress={() => navigation.navigate('PriceTypeList')} />
        {bizParamsStore.isBrandDiscountMode() && (
          <SettingRow
            label={t('_dictionary.brandDiscounts')}
            onPress={() => navigation.navigate('BrandDiscount')}
          />
        )}
      </SettingCard>
      <SettingCard>
        <SettingRow
          label={t('_properties.custom')}
          onPress={() => navigation.navigate('CustomPropList', { parentid: PropOwner.goods })}
        />
        <SettingRow
          label={t('_goods.goodsPropPersonal')}
          onPress={() => navigation.navigate('GoodsPropsCustom')}
        />
      </SettingCard>
    </SettingsPage>
  );
});

/**
 * Pairs the component with the store class that its `useLocalStore` call names.
 */
export const MatPropertyScreen = withLocalStore(MatProperty, MatPropertyStore);
