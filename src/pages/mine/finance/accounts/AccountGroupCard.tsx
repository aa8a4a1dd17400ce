/*
 * Draws one card of the account list: a head with the icon and name of an account type, and a row
 * that can be swiped for each account in the group. The card keeps no state of its own. It asks
 * the store for rights, locks and the type's name, and reports a press or a swipe to the page
 * through its callbacks. Whether an account is enabled decides the swipe action, the colour of the
 * name and a chip, so these agree with each other.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { AccountRow } from '@client/contract/accounts';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { RowSwipeCell } from '@/components/table-list-cell/RowSwipeCell';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { AccountGroup, AccountListNewViewStore } from './AccountListNewViewStore';
import { isAccountEnabled, isDefaultAccount } from './accountState';

interface AccountGroupCardProps {
  store: AccountListNewViewStore;
  /**
   * Has to hold the type's accounts both enabled and disabled, as loaded, because the locks are
   * worked out from this list.
   */
  group: AccountGroup;
  onOpen(account: AccountRow): void;
  /**
   * Serves both directions. It gets just the account, so the receiver has to tell from its state
   * whether to enable or disable it.
   */
  onSwitch(account: AccountRow): void;
}

/** The accounts of one type. A swipe enables or disables an account. */
export function AccountGroupCard({ store, group, onOpen, onSwitch }: AccountGroupCardProps) {
  const { t } = useTranslation();
  const { colors, fontFunScaling } = useTheme();
  const styles = useStyles(getStyles);
  // A type without a known code comes back as its own name, so the head has a text for it too.
  const { accTypeName, imgSource } = store.getAccountTypeInfo(group.typeidVal);

  // Goes to `map` as it is, so the key has to sit on the outermost view returned here.
  function renderAccount(account: AccountRow) {
    const { id, name, nameshort, invname } = account;
    const isEnabled = isAccountEnabled(account);
    // The action offers the opposite of the present state: stopping an enabled account, or
    // enabling a disabled one on a green background.
    const action = isEnabled
      ? { text: t('disableStop'), type: 'delete' }
      : { text: t('enable'), backgroundColor: colors.greenColor };
    // The lock depends on the other accounts of the group. If a shop has two accounts of this type
    // and one is enabled, that one can't be swiped but the other can; once both are enabled,
    // neither is locked. Without the right to edit, every row is locked. The right to see details
    // is separate and decides whether a press opens the account and whether the arrow is shown.
    return (
      <View key={id}>
        <DividerLineH />
        <RowSwipeCell
          rowKey={id}
          rightItems={[action]}
          disabled={store.isLocked(account, group.accItemList)}
          onSwipeItemClick={() => onSwitch(account)}
        >
          <Pressable
            // In a browser, a disabled button would keep the row from being swiped.
            role={store.hasDetailPerm ? 'button' : undefined}
            disabled={!store.hasDetailPerm}
            style={styles.row}
            onPress={() => onOpen(account)}
          >
            <View style={styles.names}>
              <EText numberOfLines={2} style={[styles.name, !isEnabled && styles.disabled]}>
                {nameshort ? punctuate`${name}（${nameshort}）` : name}
              </EText>
              <StatusChips
                tags={[
                  {
                    title: t('default'),
                    hide: !isDefaultAccount(account),
                    style: { color: colors.blueColor },
                  },
                  { title: t('disabledStop'), hide: isEnabled, style: { color: colors.secondaryInfoColor } },
                ]}
              />
            </View>
            {!store.singleShop && <EText style={styles.shop}>{invname}</EText>}
            {store.hasDetailPerm && <IconFont name="open" size={16} color={colors.secondaryInfoColor} />}
          </Pressable>
        </RowSwipeCell>
      </View>
    );
  }

  // The store leaves out types without accounts, so a head doesn't stand above an empty card.
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <IconFont name={imgSource} size={fontFunScaling(22)} color={colors.primaryInfoColor} />
        <EText role="heading" style={styles.type}>
          {accTypeName}
        </EText>
      </View>
      {group.accItemList.map(renderAccount)}
    </View>
  );
}

/**
 * The names take the free width and wrap, while the shop gets at most 40% of the row, so a long
 * shop name can't push the account name out. `disabled` is listed after `name` where they are
 * used, so its colour wins.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { marginBottom: 8, backgroundColor: colors.primaryBackgroundColor },
    head: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    type: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    row: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      backgroundColor: colors.primaryBackgroundColor,
    },
    names: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    disabled: { color: colors.tertiaryInfoColor },
    shop: { maxWidth: '40%', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
