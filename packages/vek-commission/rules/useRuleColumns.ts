/*
 * Builds the columns for a rule's table from the schema that belongs to the kind of its part.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import type { RulePart, RuleRow } from '@client/contract/commission';
import type { TableViewColumn } from '@client/vek-component/table/TableView';
import { useMemo } from 'react';
import { kindOf } from './ruleKind';
import { rowLabel, tableRowOf } from './ruleTable';
import { StaffCommissionSchemaGetter } from './StaffCommissionSchemaGetter';

type Column = TableViewColumn<RuleRow>;

/** The two columns that show the rows of a rule: the tier or item, and its figure. */
export function useRuleColumns(part: RulePart): [item: Column, figure: Column] {
  const schemaGetter = useGlobalData(StaffCommissionSchemaGetter);
  // The memo compares the part by identity, so a part changed in place would keep its old columns.
  return useMemo(() => {
    const { ruleConfigHeadData, currentTableType } = schemaGetter.getSchameByConfigVal(kindOf(part));
    // A part without a method has no titles, hence the empty defaults.
    const [itemTitle = '', figureTitle = ''] = ruleConfigHeadData;
    // Server rows have no `textItem` yet. `tableRowOf` adds it before `rowLabel` reads it, while
    // tiers show their range instead.
    const render = (row: RuleRow) => rowLabel(tableRowOf(row, part.calculationType), currentTableType);
    return [
      { dataIndex: 'typeValue', title: itemTitle, width: 96, render },
      { dataIndex: 'percent', title: figureTitle, width: 70, isFigure: true },
    ];
  }, [schemaGetter, part]);
}
