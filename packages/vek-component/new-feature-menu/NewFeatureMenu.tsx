/*
 * Shows the user's avatar and, when it is pressed, a drop-down with the user's name, phone and
 * shop above a list of entries. The entries are filtered by the caller's permissions on each
 * render, and the chosen index is turned back into an entry type through that same filtered array.
 * What a choice does is left to the caller. The shop row belongs to the header and not to the
 * options, so it closes the menu itself through the ref.
 */
import { i18n } from '@client/base/i18n/i18n';
import { formatPhone } from '@client/base/util/appUtils';
import { DropDownBase, type DropDownHandle } from '@client/ui/drop-down/dropDownBase';
import { useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Tag } from '../controls/Tag';
import { UserAvatar } from '../controls/UserAvatar';
import { IconFont } from '../icon/IconFont';
import { DividerLineH } from '../layout/dividers';
import { useCommonParams } from '../provider/commonParams';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

export interface MenuEntry {
  title: string;
  icon: string;
  type: 'localSetting' | 'customerSupport' | 'personalCenter' | 'customHome';
  permissionKey?: 'commissionCenter' | 'customHome';
  isHighlight?: boolean;
}

/**
 * A function and not a constant, so that the titles are looked up at each call instead of once
 * when the module loads.
 */
export const Menus = (): MenuEntry[] => [
  { title: i18n.t('deviceSettings'), icon: 'settings', type: 'localSetting' },
  { title: i18n.t('contactCustomerService'), icon: 'bell', type: 'customerSupport' },
  { title: i18n.t('myAccount'), icon: 'customer', type: 'personalCenter', permissionKey: 'commissionCenter' },
  {
    title: i18n.t('customizeHome'),
    icon: 'home',
    type: 'customHome',
    permissionKey: 'customHome',
    isHighlight: true,
  },
];

interface NewFeatureMenuProps {
  /** An entry with a `permissionKey` is shown only if that key is true here. */
  permissions?: Partial<Record<NonNullable<MenuEntry['permissionKey']>, boolean>>;
  onSelect(type: MenuEntry['type']): void;
  /** Without it the shop cannot be pressed. */
  onSwitchShop?(): void;
}

/** The user's avatar, which opens the menu of their account. */
export function NewFeatureMenu({ permissions = {}, onSelect, onSwitchShop }: NewFeatureMenuProps) {
  const styles = useKitStyles(getStyles);
  const { colors, fontFunScaling } = useKitTheme();
  // The user info may be missing; then all four values are undefined and the menu still renders.
  const { name, mobile, invName, avatar } = useCommonParams().userInfo ?? {};
  const menu = useRef<DropDownHandle>(null);
  // A key that is absent from `permissions` hides its entry. With the default of no permissions,
  // only the device settings and customer service remain of the four.
  const entries = Menus().filter(({ permissionKey }) => !permissionKey || permissions[permissionKey]);
  const icon = (glyph: string) => <IconFont name={glyph} size={18} color={colors.secondaryInfoColor} />;

  // Takes the height of two rows, which the height of the drop-down below has to count.
  const header = () => (
    <>
      <View style={styles.row}>
        <UserAvatar uri={avatar} />
        <View style={styles.grow}>
          <EText numberOfLines={1} style={styles.title}>
            {name}
          </EText>
          <EText style={styles.fact}>{formatPhone(mobile)}</EText>
        </View>
      </View>
      <Pressable
        role="menuitem"
        disabled={!onSwitchShop}
        style={styles.row}
        onPress={() => {
          // A press here is not the selection of an option, so `onSelect` isn't involved. The menu
          // is closed first, and then the caller switches the shop.
          menu.current?.close();
          onSwitchShop?.();
        }}
      >
        {icon('shop')}
        <EText numberOfLines={1} style={[styles.grow, styles.fact]}>
          {invName}
        </EText>
        {onSwitchShop && icon('transfer')}
      </Pressable>
      <DividerLineH />
    </>
  );

  // The height is computed in advance from the number of rows: the entries plus the two header
  // rows, each with 1 extra for a divider. With four entries and an unscaled row of 50 that is 6 *
  // 51 = 306; `maxHeight` stops it at 480. A change to the header or to the row's `minHeight` must
  // be repeated in this sum.
  return (
    <DropDownBase
      ref={menu}
      isAnchorOnly
      options={entries}
      style={styles.anchor}
      dropdownStyle={{ width: 280, height: (entries.length + 2) * (fontFunScaling(50) + 1), maxHeight: 480 }}
      renderHeader={header}
      renderSeparator={() => <DividerLineH />}
      renderRow={({ title, icon: glyph, isHighlight }) => (
        <View style={styles.row}>
          {icon(glyph)}
          <EText numberOfLines={2} style={[styles.grow, styles.title]}>
            {title}
          </EText>
          {isHighlight && <Tag type="whiteText" title={i18n.t('_menu.new')} color={colors.dangerColor} />}
          {icon('open')}
        </View>
      )}
      onSelect={(index) => onSelect(entries[index]!.type)}
    >
      <UserAvatar
        uri={avatar}
        accessibilityLabel={i18n.t('myAccount')}
        onClick={() => menu.current?.open()}
      />
    </DropDownBase>
  );
}

const getStyles = ({ colors, fonts, fontFunScaling }: KitTheme) =>
  StyleSheet.create({
    anchor: { alignSelf: 'flex-start' },
    row: {
      minHeight: fontFunScaling(50),
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 12,
    },
    grow: { flex: 1 },
    title: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
