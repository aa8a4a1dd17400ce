/*
 * Draws one commission rule as a swipeable card with its name, its state and a description of its
 * first part. The optional `actions` decide how it behaves: with them a press on the body edits
 * the rule, a swipe offers details and voiding, and a button switches the rule on or off. Without
 * them the swipe list is empty, the button is left out and a press opens the detail sheet. The
 * card keeps no state of its own, so a new look comes from a new `rule`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { RuleRecord } from '@client/contract/commission';
import { showRuleDetail } from '@client/vek-commission/rules/RuleDetail';
import { describeKind, firstPart, isRuleEnabled } from '@client/vek-commission/rules/ruleKind';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { Tag } from '@client/vek-component/controls/Tag';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * What the owner of the list does with a rule. The card ignores the results, so waiting, asking
 * and reporting failures are up to the implementer.
 */
export interface RuleActions {
  edit(rule: RuleRecord): void;
  enable(rule: RuleRecord): unknown;
  stop(rule: RuleRecord): unknown;
  cancel(rule: RuleRecord): unknown;
}

/** Without `actions` the rule can only be read. */
export function RuleCard({ rule, actions }: { rule: RuleRecord; actions?: RuleActions }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const isEnabled = isRuleEnabled(rule);
  const showDetail = () => showRuleDetail({ rule });
  // A press on the body of an editable card goes to the form, which is why the details need their
  // own swipe entry here. A card that is only read opens them with the press and needs no entries.
  const swipeItems = actions
    ? [
        { text: t('detailInfo'), onPress: showDetail },
        { text: t('void'), type: 'delete', onPress: () => actions.cancel(rule) },
      ]
    : [];

  // The tag names the present state, while the button names the change: an enabled rule is tagged
  // as in use and its button calls `stop`.
  return (
    <SwipeCell rightItems={swipeItems} resetKey={String(rule.id)}>
      <View testID={`rule_${rule.id}`} style={styles.card}>
        <Pressable
          role="button"
          style={styles.body}
          onPress={actions ? () => actions.edit(rule) : showDetail}
        >
          <View style={styles.titleLine}>
            <EText numberOfLines={2} style={styles.title}>
              {rule.name}
            </EText>
            <Tag
              title={t(isEnabled ? 'currentUse' : 'disabledStop')}
              color={isEnabled ? colors.greenColor : colors.secondaryInfoColor}
            />
          </View>
          <EText style={styles.label}>{describeKind(firstPart(rule))}</EText>
        </Pressable>
        {actions && (
          <ActionButton
            type={isEnabled ? 'filled' : 'primary'}
            title={t(isEnabled ? 'disableStop' : 'enable')}
            buttonStyle={styles.button}
            buttonProps={{ hitSlop: 4 }}
            onPress={() => (isEnabled ? actions.stop(rule) : actions.enable(rule))}
          />
        )}
      </View>
    </SwipeCell>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    body: { flex: 1, minHeight: 68, paddingVertical: 10, justifyContent: 'center', gap: 4 },
    titleLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    button: { minWidth: 80 },
  });
