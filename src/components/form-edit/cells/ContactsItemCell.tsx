/*
 * Edits the list of contacts that a form item keeps in `extraItems`. The component holds no state
 * of its own: each input, role choice, addition and removal builds a new list and writes it to the
 * store under the item's key, and the rows are drawn from the item again. The roles come from the
 * item's `dropdownItems`, and the first of them is given to new contacts. A disabled item still
 * shows its contacts, but without the buttons to add or remove them.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { sameId } from '@client/base/util/sameId';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type FormContact, type FormOption, optionName } from '../formItem';
import type { FormCellProps } from './FormCellProps';
import { InputItemCell } from './InputItemCell';

/** A new contact of the first role, numbered when there are others of that role. */
function newContact(contacts: readonly FormContact[], role: FormOption | undefined): FormContact {
  // Counts the existing contacts of the role, and a count of 0 adds no number. With the title
  // 'Buyer', the first contact is labelled 'Buyer', the next 'Buyer1' and the one after that
  // 'Buyer2'. Without a role title the label starts empty.
  const others = contacts.filter(({ roleType }) => roleType === role?.roleType).length;
  return {
    type: 'default',
    inputVal1: role?.title ? `${role.title}${others || ''}` : '',
    inputVal2: '',
    roleType: role?.roleType,
  };
}

/** A partner's contacts, each with a label, a phone number and a role. An item with a title also has its own input. */
export function ContactsItemCell(props: FormCellProps) {
  const { item, store } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Missing lists count as empty. Without roles, a new contact gets neither a label nor a role
  // type.
  const { extraItems: contacts = [], dropdownItems: roles = [] } = item;

  // Replaces the whole list, so callers have to pass the contacts that stay as well. The item's
  // own `value` is not part of this update.
  const write = (extraItems: FormContact[]) => store.updateItemPropsForKey(item.key, { extraItems });
  // Contacts are addressed by their position, because those added here have no id yet. Only the
  // contact at `place` is copied with the new part; the others are passed on as they are.
  const change = (place: number, part: Partial<FormContact>) =>
    write(contacts.map((contact, at) => (at === place ? { ...contact, ...part } : contact)));
  // An unknown role type falls back to an empty option, so that `optionName` still gets an object.
  const roleName = (type: FormContact['roleType']) =>
    optionName(roles.find(({ roleType }) => sameId(roleType, type)) ?? {});

  // Dividers go between blocks only: the first contact has one above it only if the item's own
  // input comes first. Contacts with an id are keyed by it, and new ones by their position.
  return (
    <View style={styles.block}>
      {item.title && <InputItemCell {...props} />}
      {contacts.map((contact, place) => (
        <View key={contact.id ?? `new ${place}`}>
          {(item.title || place > 0) && <DividerLineH />}
          <View style={styles.contact}>
            <View style={styles.fields}>
              <FormEditCell
                type="input"
                title={t('contactName')}
                value={contact.inputVal1}
                disabled={item.disabled}
                arrowHidden
                onInput={(inputVal1) => change(place, { inputVal1 })}
              />
              <FormEditCell
                type="input"
                title={
                  <DropDownBase
                    options={roles.map(optionName)}
                    disabled={item.disabled}
                    onSelect={(index) => change(place, { roleType: roles[index]?.roleType })}
                    style={styles.role}
                  >
                    <EText numberOfLines={1} style={styles.roleText}>
                      {roleName(contact.roleType)}
                    </EText>
                    <IconFont name="unfold" size={16} color={colors.arrowBackgroundColor} />
                  </DropDownBase>
                }
                value={contact.inputVal2}
                placeholder={t('_customer.phone')}
                keyboardType="phone-pad"
                disabled={item.disabled}
                arrowHidden
                onInput={(inputVal2) => change(place, { inputVal2 })}
              />
            </View>
            {!item.disabled && (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={t('delete')}
                style={styles.remove}
                onPress={() => write(contacts.filter((_, at) => at !== place))}
                testID={`remove_contact_${place}`}
              >
                <IconFont name="delete" size={20} color={colors.dangerColor} />
              </Pressable>
            )}
          </View>
        </View>
      ))}
      {!item.disabled && (
        <>
          {(item.title || contacts.length > 0) && <DividerLineH />}
          <Pressable
            accessibilityRole="button"
            style={styles.add}
            onPress={() => write([...contacts, newContact(contacts, roles[0])])}
            testID="add_contact"
          >
            <IconFont name="add" size={18} color={colors.navKeyInfoColor} />
            <EText style={styles.addText}>{t('_form.addContact')}</EText>
          </Pressable>
        </>
      )}
    </View>
  );
}

/**
 * The remove button is a 44 by 44 touch target around a 20 wide icon, and the fields take the rest
 * of the row.
 */
const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    block: { backgroundColor: colors.primaryBackgroundColor },
    contact: { flexDirection: 'row', alignItems: 'center' },
    fields: { flex: 1 },
    role: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
    roleText: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
    add: {
      minHeight: list.listHeightSm,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: space.hSpacingSm,
    },
    addText: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
