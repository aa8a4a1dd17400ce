/*
 * Shows one rule in a modal: a list of facts about its first part, then that part's rows in a
 * table. The names of the codes come from `kindNames` and the columns from `useRuleColumns`, so
 * both follow the same part. Nothing here changes the rule.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { CalcType, type RuleRecord } from '@client/contract/commission';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { TableView } from '@client/vek-component/table/TableView';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { firstPart, isRuleEnabled, kindNames } from './ruleKind';
import { useRuleColumns } from './useRuleColumns';

interface RuleDetailProps {
  rule: RuleRecord;
}

export const showRuleDetail = (props: RuleDetailProps): void =>
  void modalPortal.show(<RuleDetail {...props} />, { unique: true });

export const hideRuleDetail = (): Promise<void> => modalPortal.hide();

/** A rule and its table, read-only. */
export const RuleDetail = observer(function RuleDetail({ rule }: RuleDetailProps) {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  // A rule without parts gives an empty one, which leads to empty column titles and no table rows.
  const part = firstPart(rule);
  const ruleColumns = useRuleColumns(part);
  // Centres copies of the columns. The memo keeps the array the same until `useRuleColumns`
  // returns a new one.
  const columns = useMemo(
    () => ruleColumns.map((column) => ({ ...column, align: 'center' as const })),
    [ruleColumns],
  );

  // This reads the commission store while rendering, inside the observer, so an observable change
  // there renders the names again.
  const names = kindNames(part);
  const isByCategory = Number(part.calculationType) === CalcType.category;
  // Facts without a value are dropped at the end, such as the type of a rule whose method is not
  // sales. The flag for children is negative: '1' gives "No", while 0 or a missing flag gives
  // "Yes".
  const facts = [
    [t('status'), t(isRuleEnabled(rule) ? 'currentUse' : 'disabledStop')],
    [t('_form.calcMethod'), names.method],
    [t('_form.calcRule'), names.rule],
    [t('_form.calcType'), names.type],
    [
      t('staffCommission.withChildren'),
      isByCategory ? t(Number(part.notContainChild) ? 'No' : 'Yes') : undefined,
    ],
  ].filter(([, value]) => value);

  // The table doesn't scroll by itself, so facts and rows move together in the outer ScrollView.
  // The labels serve as keys and have to differ from each other.
  return (
    <ModalWrap title={rule.name} onClose={hideRuleDetail} style={styles.panel}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.summary}>
          {facts.map(([label, value]) => (
            <View key={label} style={styles.fact}>
              <EText style={styles.label}>{label}</EText>
              <EText style={styles.value}>{value}</EText>
            </View>
          ))}
        </View>
        <TableView data={part.details ?? []} columns={columns} rowHeight={44} scrollEnabled={false} />
      </ScrollView>
    </ModalWrap>
  );
});

const getStyles = ({ colors, fonts, radius, space }: KitTheme) =>
  StyleSheet.create({
    panel: { width: '90%', maxWidth: 480, maxHeight: '80%', borderRadius: radius.radiusModal },
    content: { padding: space.hSpacingSm, gap: 12 },
    summary: {
      padding: space.hSpacingSm,
      gap: 8,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    label: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: {
      flexShrink: 1,
      fontSize: fonts.sizeAssist,
      fontWeight: '600',
      textAlign: 'right',
      color: colors.primaryInfoColor,
    },
  });
