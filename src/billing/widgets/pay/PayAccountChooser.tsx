/*
 * Shows the account of a pay item as a drop-down and lets the user pick another. The choice
 * between full and short names lives in `useAccountNaming`, which the page calls and passes to its
 * choosers as `naming`. The switch in the list's header flips it for all of them. The chooser does
 * not remember the picked account: it reports the index through `onSelect` and finds the current
 * account from the item on each render.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { sameId } from '@client/base/util/sameId';
import type { SettlementAccount } from '@client/contract/session';
import { DropDownBase, type DropDownHandle } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type Ref, useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillFormItem } from '../../items/billFormItem';

/**
 * The choice is stored on the device under this key, so another key would forget what users have
 * chosen.
 */
const FULL_NAME_KEY = 'cacheShowFullNameKey';

export interface AccountNaming {
  showsFullName: boolean;
  toggle(): void;
}

/** The stored choice between the accounts' full and short names. Call it once per page. */
export function useAccountNaming(onChange?: () => void): AccountNaming {
  // Short names show until the stored choice has been read.
  const [showsFullName, setShowsFullName] = useState(false);
  useEffect(() => {
    // Runs once, after the first render. Only a stored `true` changes anything; a missing value or
    // `false` leaves the short names.
    void loadStored(FULL_NAME_KEY, isFlag).then((stored) => stored && setShowsFullName(true));
  }, []);
  return {
    showsFullName,
    toggle() {
      setShowsFullName(!showsFullName);
      // `showsFullName` is still the value of the current render here, so its negation is the same
      // new value that the setter got. A failed save is ignored: the switch then holds only until
      // the page closes.
      localStorage.save({ key: FULL_NAME_KEY, data: !showsFullName }).catch(() => {});
      onChange?.();
    },
  };
}

interface PayAccountChooserProps {
  ref?: Ref<DropDownHandle>;
  item: BillFormItem;
  accounts: readonly SettlementAccount[];
  naming: AccountNaming;
  /** Receives the index in `accounts`. */
  onSelect(index: number): void;
}

/** The account of a pay item; a press lists the others. Renders nothing for a pay way without accounts. */
export const PayAccountChooser = observer(function PayAccountChooser(props: PayAccountChooserProps) {
  const { item, accounts, naming } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // An item with a `subTitle` but no accounts still shows that text, as a disabled drop-down
  // without the arrow.
  if (!accounts.length && !item.subTitle) return null;

  // An account without a full name keeps its short one, even while full names are on.
  const nameOf = ({ name, fullname }: SettlementAccount) => (naming.showsFullName && fullname) || name;
  // Without a match no row gets the check mark, and the trigger shows the item's `subTitle` or, if
  // that is empty, the prompt to select.
  const chosen = accounts.find(({ id }) => sameId(id, item.subTitleValue));
  // `options` stays the same array when the naming changes, so `forceRefresh` carries the switch
  // to the list. The rows follow the order of `accounts`, on which the index for `onSelect`
  // depends.
  return (
    <DropDownBase
      ref={props.ref}
      testID={`account_${item.key}`}
      options={accounts}
      disabled={item.disabled || !accounts.length}
      style={styles.trigger}
      dropdownStyle={styles.list}
      forceRefresh={naming.showsFullName}
      onSelect={props.onSelect}
      renderHeader={() => (
        <View style={styles.row}>
          <EText style={styles.caption}>{t('selectAccount')}</EText>
          <Pressable role="button" style={styles.trigger} onPress={naming.toggle}>
            <IconFont name="transfer" size={16} color={colors.blueColor} />
            <EText style={styles.link}>{naming.showsFullName ? t('abbreviation') : t('fullName')}</EText>
          </Pressable>
        </View>
      )}
      renderRow={(account) => (
        <View style={styles.row}>
          <EText numberOfLines={2} style={styles.name}>
            {nameOf(account)}
          </EText>
          {account === chosen && <IconFont name="check" size={18} color={colors.navKeyInfoColor} />}
        </View>
      )}
    >
      <EText numberOfLines={2} style={styles.link}>
        {chosen ? nameOf(chosen) : item.subTitle || t('selectAccount')}
      </EText>
      {accounts.length > 0 && <IconFont name="unfold" size={14} color={colors.blueColor} />}
    </DropDownBase>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    trigger: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 2 },
    list: { width: 260 },
    row: { minHeight: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 8 },
    caption: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    name: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    link: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.blueColor },
  });
