/*
 * Shows one shop in cards: its name and type, basic data, payment codes and separate stores.
 * `ShopInfo` loads the record into the local store and loads it again when the shop is reported as
 * changed. `ShopCards` reads the record from that same store and leads to the pages for editing,
 * for a payment code and for the separate stores.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { DocSvc } from '@/core/documents/DocSvc';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import { isDisabled } from '../organization/enabling';
import { InfoRows } from '../organization/InfoRows';
import { OrgRow } from '../organization/OrgRow';
import { ShopInfoScreenStore } from './ShopInfoScreenStore';
import { ShopLogo } from './ShopLogo';
import { codesOfSlots, furtherAddressLines, shopTypeName } from './shopRecord';
import { useShopPages } from './useShopPages';

function ShopInfo({ route: { params } }: ScreenProps<'ShopInfo'>) {
  const { t } = useTranslation();
  const store = useLocalStore<ShopInfoScreenStore>();
  // A stable function, because it is used for the first load and for the reloads below. A new id
  // gives a new function.
  const load = useCallback(() => store.load(params.id), [store, params.id]);
  // The id in the event may be a number, a string or null, so it is compared as a string. Null,
  // sent for a new shop, becomes 'null' and does not match the id of a shop shown here.
  // `WhenLoaded` does not see errors of this reload, so they are shown in an alert.
  useEvent(EventBus, EventTypes.ShopDidChangedEvent, ({ pk }) => {
    if (String(pk) === params.id) load().catch((error) => alertHelper.alert(error));
  });
  useUnclearChanges(load);
  return (
    <SettingsPage title={t('shopDetails')}>
      <WhenLoaded load={load}>
        <ShopCards id={params.id} />
      </WhenLoaded>
    </SettingsPage>
  );
}

/**
 * Observes the store on its own, so a reloaded shop redraws the cards while `ShopInfo` above need
 * not observe anything.
 */
const ShopCards = observer(function ShopCards({ id }: { id: string }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const docSvc = useGlobalData(DocSvc);
  const shopPages = useShopPages();
  const { shop } = useLocalStore<ShopInfoScreenStore>();
  // There is nothing to draw until a shop has been loaded.
  if (!shop) return null;

  // The list may be missing from the record. Disabled stores are left out of the note here, though
  // the page for managing them still lists them.
  const separateStores = (shop.subInvList ?? []).filter((separate) => !isDisabled(separate));
  // Empty address lines are dropped before joining, so no blank rows appear. A payment code is
  // labelled with its remark, or else by its position counted from 1: the first without a remark
  // gets number 1. The centre picture is passed on only if the code has one.
  return (
    <>
      <SettingCard>
        <OrgRow record={shop} picture={<ShopLogo shop={shop} size={56} />} facts={[shopTypeName(shop)]}>
          <HeaderIcon name="edit" label={t('edit')} onPress={() => shopPages.edit(id)} />
        </OrgRow>
      </SettingCard>
      <SettingCard caption={t('_org.basicInfo')}>
        <InfoRows
          rows={[
            { title: t('code'), value: shop.code },
            { title: t('_customer.phone'), value: shop.phone, type: 'phone' },
            { title: t('addr'), value: [shop.addr, ...furtherAddressLines(shop)].filter(Boolean).join('\n') },
          ]}
        />
      </SettingCard>
      <SettingCard caption={t('paymentCode')}>
        {codesOfSlots(shop).map(({ qrContent, qrImg, rem }, slot) => (
          <SettingRow
            // biome-ignore lint/suspicious/noArrayIndexKey: two slots may hold the same code
            key={slot}
            label={rem || `${t('paymentCode')} ${slot + 1}`}
            onPress={() =>
              navigation.navigate('ShopQRCode', {
                code: qrContent,
                tip: rem,
                centerImageSource: qrImg ? { uri: docSvc.docURLM(qrImg) } : undefined,
              })
            }
          />
        ))}
      </SettingCard>
      <SettingCard>
        <SettingRow label={t('separateStores')} note={separateStores.map(({ name }) => name).join(', ')}>
          <Button
            text={t('_org.manage')}
            textSize={13}
            style={styles.manage}
            onPress={() => navigation.navigate('SeparateStore', { shopId: id })}
          />
        </SettingRow>
      </SettingCard>
    </>
  );
});

/**
 * Both components above get their store from here, so each opened page has its own shop.
 */
export const ShopInfoScreen = withLocalStore(ShopInfo, ShopInfoScreenStore);

const styles = StyleSheet.create({ manage: { minHeight: 36 } });
