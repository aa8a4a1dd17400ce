/*
 * Draws the partner block of the landscape bill header from the form store. When the store has a
 * `partnerItem`, the block shows that partner, the price type and at most one shop; otherwise it
 * lists the bill's choosable shops. Presses lead to an item's picker or to one of the callbacks,
 * and this code writes nothing to the bill itself. `Partner` supplies the same content to both
 * kinds of partner trigger.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, View } from 'react-native';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import { type BillFormItem, BillFormItemType, itemText } from '../../items/billFormItem';
import type { BillFormConfig } from '../../screen/BillFormConfig';
import type { HeaderOptions } from '../PaneOptions';
import { CornerTag } from './CornerTag';
import { CustomerSelect } from './CustomerSelect';
import { getStyles } from './headerStyles';
import { ShopField } from './ShopField';

interface CustomerInfoProps
  extends Pick<HeaderOptions, 'onOweEditorBtnClick'>,
    Pick<BillFormConfig, 'pickers' | 'onPriceTypePress'> {
  store: CoreBillFormStore;
  /**
   * Decides how the partner is chosen: with it a press opens the search popover of
   * `CustomerSelect`, without it the item's picker. The "all" tag needs it too, as the way from
   * the popover's short list to the full picker.
   */
  onRoleChange?: HeaderOptions['onCustomerChange'];
  /**
   * Hides only the "all" tag. The owe tag depends on `onOweEditorBtnClick` alone.
   */
  hiddenCornerMark?: boolean;
}

/** Shown if they are among the basic items, as the receiving shop if it isn't the user's own. */
const SHOP_KEYS = ['invid', 'deliverInvid'];

/** The customer or provider with the price type and perhaps a shop, or the shops of a bill without a partner. */
export const CustomerInfo = observer(function CustomerInfo({ store, ...props }: CustomerInfoProps) {
  const { onRoleChange, onPriceTypePress, onOweEditorBtnClick } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { partnerItem: item, staffItem } = store;
  // An item's own `handler` goes before the picker registered under its key. With neither, the
  // press does nothing.
  const openPickerOf = (pressed: BillFormItem) =>
    (pressed.handler ?? props.pickers?.[pressed.key])?.(pressed, store);

  if (!item) {
    // The staff item is left out by identity, since it can have the type `choose` as well and
    // `DetailsInfo` already shows it.
    const shops = store.basicItems.filter((one) => one.type === BillFormItemType.choose && one !== staffItem);
    return (
      <View style={styles.block}>
        {shops.map((shop) => (
          <ShopField key={shop.key} item={shop} onPress={() => openPickerOf(shop)} />
        ))}
      </View>
    );
  }

  // The order of `basicItems` decides, not that of `SHOP_KEYS`: if both shops are visible, the one
  // that comes first there is shown. A hidden shop is passed over, so the other can take its
  // place.
  const shop = store.basicItems.find(({ key, hidden }) => SHOP_KEYS.includes(key) && !hidden);
  const openPicker = () => openPickerOf(item);
  // Shared by both triggers, so that the test id, the disabled state and the width stay the same
  // whichever one is rendered.
  const trigger = { testID: `item_${item.key}`, disabled: item.disabled, style: [styles.row, styles.grow] };

  return (
    <View style={styles.block}>
      <View style={styles.row}>
        {onRoleChange ? (
          <CustomerSelect {...trigger} onCustomerChange={([customer]) => onRoleChange(customer)}>
            <Partner item={item} />
          </CustomerSelect>
        ) : (
          <Pressable {...trigger} role="button" onPress={openPicker}>
            <Partner item={item} />
          </Pressable>
        )}
        {onPriceTypePress && (
          <Pressable role="button" testID="bill_price_type" style={styles.control} onPress={onPriceTypePress}>
            <EText numberOfLines={1} style={styles.fact}>
              {store.priceTypeName}
            </EText>
            <IconFont name="unfold" size={14} color={colors.secondaryInfoColor} />
          </Pressable>
        )}
      </View>
      {shop && <ShopField item={shop} onPress={() => openPickerOf(shop)} />}
      {onRoleChange && !props.hiddenCornerMark && !item.disabled && (
        <CornerTag title={t('all')} testID="bill_all_partners" onPress={openPicker} />
      )}
      {onOweEditorBtnClick && (
        <CornerTag title={t('_statistics.owe')} corner="bottom" onPress={onOweEditorBtnClick} />
      )}
    </View>
  );
});

/**
 * Falls back to an icon and the item's placeholder in the prompt colour while no partner is
 * chosen. The second line exists only with a `subTitle`, and `balanceFlag` turns it to the danger
 * colour.
 */
const Partner = observer(function Partner({ item }: { item: BillFormItem }) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const name = itemText(item);
  return (
    <>
      {name ? (
        <CustomerAvatar name={name} />
      ) : (
        <IconFont name="customer" size={28} color={colors.navKeyInfoColor} />
      )}
      <View style={styles.grow}>
        <EText numberOfLines={1} style={[styles.name, !name && styles.prompt]}>
          {name || item.placeholder}
        </EText>
        {item.subTitle ? (
          <EText
            numberOfLines={1}
            style={[styles.fact, item.customerSubInfoObj?.balanceFlag && styles.danger]}
          >
            {item.subTitle}
          </EText>
        ) : null}
      </View>
    </>
  );
});
