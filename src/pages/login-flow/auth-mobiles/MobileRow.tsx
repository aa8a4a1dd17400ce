/*
 * Renders one authorised mobile number as a pressable row, with the staff name and the linked
 * account sets on a second line. It holds no state and leaves the reaction to a press to its
 * parent.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { formatPhone } from '@client/base/util/appUtils';
import type { AuthorisedMobile } from '@client/contract/accountSets';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { accountSetName } from '../account-set/transAccountlist';

interface MobileRowProps {
  mobile: AuthorisedMobile;
  onPress(): void;
}

export function MobileRow({ mobile, onPress }: MobileRowProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // A number without account sets counts as having none. Default names are translated here, as on
  // the details page.
  const accountSets = (mobile.accountSets ?? []).map(({ name }) => accountSetName(name));
  // The staff name comes first, then the account sets in the order received, for example "Name ·
  // Shop A · Shop B". The line is limited to one row of text, so a long list is cut off at the
  // end. If there is no text at all, the second line is left out.
  const facts = joinTexts([mobile.name, ...accountSets], ' · ');
  return (
    <Pressable
      role="button"
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      onPress={onPress}
    >
      <View style={styles.texts}>
        <EText style={styles.number}>{formatPhone(mobile.mobile)}</EText>
        {Boolean(facts) && (
          <EText numberOfLines={1} style={styles.facts}>
            {facts}
          </EText>
        )}
      </View>
      <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}

/**
 * Tabular digits all have the same width, so the numbers line up from row to row. The pressed
 * style is applied after the row style and therefore replaces its background.
 */
const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: list.listHeightLg,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    texts: { flex: 1, gap: 4, paddingVertical: 8 },
    number: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
