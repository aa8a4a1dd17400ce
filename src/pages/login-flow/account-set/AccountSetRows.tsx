/*
 * Lists account sets as rows and passes the tapped one to the caller. A tap first stores its
 * account set in a ref and then calls one guarded handler, which reads the ref. All rows share
 * that handler, so a pending choice blocks the whole list and not just its own row.
 */
import { useGuardedPress } from '@client/base/util/useGuardedPress';
import type { AccountSet } from '@client/contract/accountSets';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { transAccountlist } from './transAccountlist';

interface AccountSetRowsProps {
  accountSets: readonly AccountSet[];
  /** Other choices are ignored while the returned promise is pending. */
  onChoose(accountSet: AccountSet): unknown;
}

/** A list of account sets to choose from. The tenant number distinguishes equal names. */
export function AccountSetRows({ accountSets, onChoose }: AccountSetRowsProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // A ref rather than state, because `press` reads it in the same tap; a state value would not be
  // visible before the next render.
  const chosen = useRef<AccountSet>(undefined);
  // Returns the result of `onChoose`, since the guard needs the promise to know how long to ignore
  // taps. The check covers the time before the first tap, when the ref is empty.
  const { press } = useGuardedPress(() => chosen.current && onChoose(chosen.current));
  const choose = (accountSet: AccountSet) => {
    // Must come before `press`. An ignored tap also overwrites the ref, but the pending call has
    // already received its own account set.
    chosen.current = accountSet;
    press();
  };
  return (
    <ScrollView>
      {transAccountlist(accountSets).map((accountSet) => (
        <Pressable
          key={accountSet.id}
          accessibilityRole="button"
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          onPress={() => choose(accountSet)}
        >
          <View style={styles.names}>
            <EText style={styles.name}>{accountSet.shortName}</EText>
            <EText style={styles.tenant}>{accountSet.bizTenantSn}</EText>
          </View>
          <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
        </Pressable>
      ))}
    </ScrollView>
  );
}

/**
 * The names take all the free width, which pushes the icon to the right edge. Tabular figures give
 * the digits equal width, so tenant numbers line up from row to row.
 */
const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: list.listHeightLg,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingMd,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    names: { flex: 1, gap: 2, paddingVertical: 8 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    tenant: {
      fontSize: fonts.sizeAssist,
      fontVariant: ['tabular-nums'],
      color: colors.secondaryInfoColor,
    },
  });
