/*
 * Shows a rule's name as a link that opens its details in a modal, or a plain text when there is
 * no rule.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { RuleRecord } from '@client/contract/commission';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { Pressable, StyleSheet } from 'react-native';
import { showRuleDetail } from './RuleDetail';

/** Names the rule by which commissions are calculated. A press opens it. */
export function RuleLink({ rule }: { rule?: RuleRecord }) {
  // Both hooks run before the early return, so their order stays the same when a rule appears or
  // goes away.
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  if (!rule) return <EText style={styles.none}>{t('staffCommission.noRule')}</EText>;
  // The icon takes its colour from the name's style, so the two change together.
  return (
    <Pressable role="button" style={styles.link} onPress={() => showRuleDetail({ rule })}>
      <EText numberOfLines={1} style={styles.name}>
        {t('staffCommission.ruleNamed', { name: rule.name })}
      </EText>
      <IconFont name="open" size={16} color={styles.name.color} />
    </Pressable>
  );
}

/**
 * Link and name may both shrink, so a long name is cut to its single line and leaves room for the
 * icon.
 */
const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    link: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center' },
    name: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.blueColor },
    none: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
