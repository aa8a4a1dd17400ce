/*
 * Orders a parcel from a logistics company. Addresses, company, label size, payer and pickup time
 * are chosen on other pages or in pickers, and each choice is written to the shared
 * `SetLogisticsStore`, from which the form is drawn. Pressing the order button checks the receiver
 * and then lets the store place the order. The store holds the new waybill's number and id
 * afterwards, and these go to the success page and into an event for the lists.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useTranslation } from '@client/base/i18n/localization';
import { isIdSet } from '@client/base/util/isIdSet';
import { AddressKind, type LogisticsAddressItem } from '@client/contract/logistics';
import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';
import { observer } from 'mobx-react-lite';
import { ScrollView, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow, SwitchRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { Navigation } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { AddressType } from './AddressType';
import { LogisticsAddress } from './LogisticsAddress';
import { emptyAddress } from './logisticsInfo';
import { ParcelBills } from './ParcelBills';
import { pickupTimes } from './pickupTimes';
import type { SetLogisticsStore } from './SetLogisticsStore';

/**
 * An address as the address pages hand it back: each field may be missing, and its own id is not
 * taken over.
 */
type ChosenAddress = Partial<Omit<LogisticsAddressItem, 'id'>>;

/**
 * The store keeps the position in this list, not the text, so reordering the entries changes what
 * a stored index means: 0 is "76*130", 1 is "100*150".
 */
const LABEL_SIZES = ['76*130', '100*150', '76*100'];

export const OrderTab = observer(function OrderTab({ navigation }: { navigation: Navigation }) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<SetLogisticsStore>();
  const { sendItem, receiveItem, providerItem, routeParams } = store;

  // An id that isn't set becomes undefined, so the address pages are given no customer instead of
  // a placeholder id.
  const dwid = isIdSet(routeParams.dwid) ? String(routeParams.dwid) : undefined;

  // Makes the callback for one end of the parcel. It copies only the named fields and fills the
  // missing ones with empty strings, so whatever else the address page passes along doesn't reach
  // the store. The defaults replace undefined but not null.
  const take =
    (type: AddressType) =>
    ({
      name = '',
      mobile = '',
      phone = '',
      province = '',
      city = '',
      area = '',
      detail = '',
      contactId = '',
    }: ChosenAddress) => {
      const address = { type: 0, name, mobile, phone, province, city, area, detail, contactId };
      // The end of the parcel is told by this second argument. The `type` inside the address is a
      // different field and is 0 for both ends.
      store.setLogisticsAddressItem(address, type);
    };

  const chooseAddress = (type: AddressType) =>
    navigation.navigate('LogisticsAddressListV2', {
      tag: type === AddressType.SEND ? 'send' : 'receive',
      // A sender belongs to no customer.
      ...(type === AddressType.RECEIVE && { dwid, dwids: routeParams.dwids }),
      onlyStructured: true,
      onItemClick: take(type),
    });

  // Opens the receiver for editing, starting from what is already there or from an empty address
  // for the customer. The result comes back through the same callback as a choice from the address
  // book.
  const completeReceiver = () =>
    navigation.navigate('LogisticsAddressEdit', {
      type: AddressKind.receiver,
      tag: 'customer',
      dwid,
      originItem: receiveItem ?? emptyAddress(routeParams.dwid),
      callBack: take(AddressType.RECEIVE),
    });

  // The times are worked out anew on each opening. The whole chosen item goes to the store; the
  // row shows its `title`, or "any time" while nothing is chosen.
  const choosePickupTime = () =>
    optionPickerModal.show({
      scale: 0.6,
      viewTitle: t('pickupTime'),
      optionItems: pickupTimes(),
      confirmHandler: (time) => store.setServiceTime(time),
    });

  const chooseLabelSize = () =>
    optionPickerModal.show({
      scale: 0.4,
      viewTitle: t('_logistics.labelSize'),
      optionItems: LABEL_SIZES.map((title, index) => ({ title, isCurrent: index === store.sfTemplateIndex })),
      // Turns the title back into its index, so the titles must be unique: "100*150" gives 1.
      confirmHandler: ({ title }) => store.setLabelSize(LABEL_SIZES.indexOf(title)),
    });

  async function order() {
    const { name, mobile, province, detail } = receiveItem ?? {};
    // City and area are not checked, and a landline in `phone` doesn't make up for a missing
    // `mobile`. Whatever the user answers, this attempt ends here: after completing the address
    // they have to press the button again.
    if (!name || !mobile || !province || !detail) {
      const options = { confirmTitle: t('logisticsGoComplete') };
      if (await askToConfirm(t('logisticsReceiverIncomplete'), options)) completeReceiver();
      return;
    }
    if (!(await runWithLoading(() => store.logisticsBilling())).ok) return;
    // Read from the store only after the order has succeeded, since they belong to the new
    // waybill. The addresses and the company, by contrast, are those of the render in which the
    // button was pressed.
    const { logisticsBillCode, logisticsBillId } = store;
    const providerId = providerItem?.providerId;
    // Replaces the form, so that going back can't lead to ordering the same parcel twice. The
    // phone number for the track is the one in the store or, if that is empty, the receiver's
    // mobile number.
    navigation.replace('LogisticsSuccess', {
      id: routeParams.id,
      providerId,
      logisticsBillCode,
      logisticsBillId,
      sendItem,
      receiveItem,
      checkPhoneNo: store.mobile || mobile,
    });
    EventBus.emit(EventTypes.LogisticsBillingSuccessed, {
      billIds: routeParams.id,
      bizOrderId: logisticsBillId,
      logisticsBillCode,
      providerId,
    });
  }

  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={[styles.column, { paddingBottom: 16 }]}>
        <SettingCard>
          <LogisticsAddress
            type={AddressType.SEND}
            address={sendItem}
            onChoose={() => chooseAddress(AddressType.SEND)}
          />
          <LogisticsAddress
            type={AddressType.RECEIVE}
            address={receiveItem}
            onChoose={() => chooseAddress(AddressType.RECEIVE)}
          />
        </SettingCard>
        <SettingCard>
          <SettingRow
            label={t('logisticsCompany')}
            value={providerItem?.name || t('chooseLogisticsCompany')}
            onPress={() =>
              navigation.navigate('LogisticsProviderList', {
                onItemClick: (provider) => store.setProvider(provider),
              })
            }
          />
          {store.isSfLogistics && !store.isBatchOrder && (
            <SettingRow
              label={t('_logistics.labelSize')}
              value={LABEL_SIZES[store.sfTemplateIndex]}
              onPress={chooseLabelSize}
            />
          )}
          <SwitchRow
            label={t('_logistics.consigneePays')}
            isOn={store.payType === 1}
            onChange={(isOn) => store.setPayType(isOn ? 1 : 0)}
          />
          <SettingRow
            label={t('pickupTime')}
            value={store.serviceTime?.title ?? t('anyTime')}
            onPress={choosePickupTime}
          />
        </SettingCard>
        <ParcelBills />
      </ScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('_logistics.order')} onPress={order} />
      </FootBar>
    </View>
  );
});
