/*
 * Shows one shop's commission: its name with a link to the rule, the kind of rule, the sums and a
 * table of the detail rows. The first part of the rule decides the label of the kind and two of
 * the table's columns, so the rows are read in the terms of that part. As a MobX observer, the
 * component renders again when an observable field that it has read changes.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import type { EarnedRow, ShopCommission } from '@client/contract/commission';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { TableView, type TableViewColumn } from '@client/vek-component/table/TableView';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { RuleLink } from './rules/RuleLink';
import { describeKind, firstPart } from './rules/ruleKind';
import { useRuleColumns } from './rules/useRuleColumns';
import { SUMMARY_FIGURES } from './summaryFigures';

interface CommissionShopDetailProps {
  shopDetail: ShopCommission;
  /** Hides the shop's four sums, for a person with one shop, whose totals are the same. */
  hideSummary?: boolean;
}

/** What a person earned in one shop, by the rows of the rule. */
export const CommissionShopDetail = observer(function CommissionShopDetail({
  shopDetail,
  hideSummary,
}: CommissionShopDetailProps) {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  // A shop without details gets an empty list, and the table is then left out altogether, while
  // the name and the link stay.
  const { shopName, rule, details = [] } = shopDetail;
  const part = firstPart(rule);
  // The order of the pair counts: the first column opens the table, and the second stands between
  // the base and the commission.
  const [item, figure] = useRuleColumns(part);
  // Keeps the same array while its inputs are the same. This helps only as long as useRuleColumns
  // returns stable objects, since item and figure are dependencies.
  const columns = useMemo<TableViewColumn<EarnedRow>[]>(
    () => [
      item,
      { dataIndex: 'base', title: t('staffCommission.base'), width: 94, isFigure: true },
      figure,
      {
        dataIndex: 'performance',
        title: t('staffCommission.commission'),
        width: 100,
        isFigure: true,
        fixed: 'right',
      },
    ],
    [item, figure, t],
  );
  // Can be empty, and then no label is drawn.
  const kind = describeKind(part);

  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <EText style={styles.title}>{shopName}</EText>
        <RuleLink rule={rule} />
      </View>
      {kind ? <EText style={styles.label}>{kind}</EText> : null}
      {!hideSummary && (
        <InfoRow
          style={styles.summary}
          infos={SUMMARY_FIGURES.map(([field, title]) => ({
            title: t(title),
            value: numberUtil.toThousands(shopDetail[field]),
          }))}
        />
      )}
      {details.length > 0 && (
        <TableView data={details} columns={columns} rowHeight={44} scrollEnabled={false} />
      )}
    </View>
  );
});

/**
 * The bottom margin of -8 on head cancels the block's gap of 8, so whatever follows starts right
 * under the 44 high head, while the later parts keep their distance.
 */
export const getStyles = ({ colors, fonts, radius, space }: KitTheme) =>
  StyleSheet.create({
    block: { paddingHorizontal: space.hSpacingSm, paddingBottom: 12, gap: 8 },
    head: {
      minHeight: 44,
      marginBottom: -8,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
    },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    summary: {
      padding: 8,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
  });
