import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { Tag } from '@client/vek-component/controls/Tag';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface LocationBillRowProps {
  title: string;
  /** The state. */
  flag?: { name: TextKey; color?: string };
  num: number | string;
  facts: readonly string[];
  onPress?(): void;
  /** Actions, which stay outside the pressable part. */
  children?: ReactNode;
}

export function LocationBillRow({ title, flag, num, facts, onPress, children }: LocationBillRowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <View style={styles.row}>
      <Pressable role={onPress && 'button'} disabled={!onPress} style={styles.body} onPress={onPress}>
        <View style={styles.texts}>
          <View style={styles.head}>
            <EText numberOfLines={1} style={styles.title}>
              {title}
            </EText>
            {flag && <Tag title={t(flag.name)} color={flag.color ?? colors.secondaryInfoColor} />}
          </View>
          {facts.filter(Boolean).map((fact) => (
            <EText key={fact} numberOfLines={2} style={styles.fact}>
              {fact}
            </EText>
          ))}
        </View>
        <EText style={styles.num}>{num}</EText>
      </Pressable>
      {children}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    body: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
    texts: { flex: 1, gap: 4 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    num: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
  });
