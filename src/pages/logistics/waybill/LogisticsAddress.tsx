/*
 * Shows one end of a parcel, with its role, name, phone number and place, and a button that copies
 * them. With `onChoose` the row can be pressed to pick another address, as in the order form;
 * without it the row is for reading only, as on a finished waybill. Whether the user may see phone
 * numbers is decided once, and both the shown and the copied text follow from that.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone, isPhoneNumber } from '@client/base/util/appUtils';
import { AddressKind, type LogisticsAddressItem } from '@client/contract/logistics';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { CopyButton } from '@/components/form-edit/cells/CellButtons';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { readableAddress } from '../LogisticsSvc';
import { seesPhones } from '../seesPhones';
import { AddressType } from './AddressType';

interface LogisticsAddressProps {
  type: AddressType;
  address?: LogisticsAddressItem;
  /** Opens the address book. */
  onChoose?(): void;
}

/** The sender or the receiver of a parcel. */
export function LogisticsAddress({ type, address, onChoose }: LogisticsAddressProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Any type other than `SEND` counts as the receiver. This one flag picks the label, icon,
  // prompt, test id and the kind of phone permission.
  const isSender = type === AddressType.SEND;
  const role = t(isSender ? '_logistics.sender' : '_logistics.receiver');
  // A foreign number keeps its plus sign and its own groups.
  const mobile = isPhoneNumber(address?.mobile) ? formatPhone(address?.mobile) : address?.mobile;
  // The permission is asked separately for senders and receivers. If it is granted, the mobile
  // number goes first and `phone` steps in when that is empty; if not, the text is empty and drops
  // out of the row and the copied text alike.
  const phone = seesPhones(isSender ? AddressKind.sender : AddressKind.receiver)
    ? mobile || address?.phone
    : '';
  // Used for copying only. Empty parts are dropped before joining, so a name "Ann" without a phone
  // number gives "Ann" with no trailing spaces.
  const person = [address?.name, phone].filter(Boolean).join('  ');
  // Stays empty without an address. If `person` is empty too, there is nothing to copy and the
  // button is left out.
  const place = address ? readableAddress(address) : '';

  // The copy button is a sibling of the pressable part, not inside it, so copying doesn't open the
  // address book. It also works where the row itself is disabled.
  return (
    <View style={styles.row} testID={isSender ? 'sender' : 'receiver'}>
      <Pressable
        role="button"
        disabled={!onChoose}
        style={({ pressed }) => [styles.body, pressed && styles.pressed]}
        onPress={onChoose}
      >
        <IconFont name={isSender ? 'shop' : 'customer'} size={22} color={colors.secondaryInfoColor} />
        <View style={styles.texts}>
          <EText style={styles.role}>{role}</EText>
          {address ? (
            <>
              <View style={styles.persons}>
                {[address.name, phone].filter(Boolean).map((text) => (
                  <EText key={text} style={styles.person}>
                    {text}
                  </EText>
                ))}
              </View>
              <EText style={styles.place}>{place}</EText>
            </>
          ) : (
            <EText style={styles.prompt}>{t(isSender ? 'addSenderAddress' : 'addReceiverAddress')}</EText>
          )}
        </View>
        {onChoose && <IconFont name="open" size={16} color={colors.secondaryInfoColor} />}
      </Pressable>
      {Boolean(person || place) && (
        <View style={styles.copy}>
          <CopyButton text={[person, place].join('\n')} />
        </View>
      )}
    </View>
  );
}

/**
 * `body` takes all the width that the copy button leaves, which keeps that button at the right
 * edge however short the texts are.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    body: {
      flex: 1,
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingVertical: 10,
      paddingHorizontal: space.hSpacingSm,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    texts: { flex: 1, gap: 2 },
    role: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    persons: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
    person: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    place: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    prompt: { fontSize: fonts.sizeBase, color: colors.placeholderColor },
    copy: { paddingRight: space.hSpacingSm },
  });
