import { singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { CalcMethod, CalcRule, CalcType, SPECIAL_OFFER } from '@client/contract/commission';
import type { RuleKind } from './ruleKind';
import { type RuleTableRow, type TableType, tableRowOf } from './ruleTable';

export interface RuleSchema {
  /** The titles of the item column and of the figure column. */
  ruleConfigHeadData: string[];
  /** The rows that a new table starts with. */
  ruleConfigDetails: RuleTableRow[];
  showAddRangeBtn: boolean;
  /** Only the last tier can be removed, because any other would leave a gap. */
  tableRemoveType: 'none' | 'last' | 'any';
  currentTableType?: TableType;
}

export const TIER_WIDTH = 1000;

/** The table and the text key of its first column. All other kinds have tiers. */
const ITEM_TABLES: Record<number, [TableType, TextKey]> = {
  [CalcType.period]: ['date', 'date'],
  [CalcType.category]: ['class', 'class'],
  [CalcType.brand]: ['brand', 'brand'],
  [CalcType.specialOffer]: ['text', 'goods'],
  [CalcType.provider]: ['provider', 'provider'],
};

const TIER_TITLES: Record<number, TextKey> = {
  [CalcMethod.pieces]: 'realSaleNum',
  [CalcMethod.profit]: '_statistics.profit',
};

const isPerPiece = ({ rule }: RuleKind) => Number(rule) === CalcRule.perPiece;

/** Tells which table a kind of rule has. */
@singleton()
export class StaffCommissionSchemaGetter {
  getSchameByConfigVal(kind: RuleKind): RuleSchema {
    const { method, type } = kind;
    if (method === undefined) {
      return {
        ruleConfigHeadData: [],
        ruleConfigDetails: [],
        showAddRangeBtn: false,
        tableRemoveType: 'none',
      };
    }
    const [currentTableType, title] = ITEM_TABLES[Number(type)] ?? [
      'numRange',
      TIER_TITLES[Number(method)] ?? 'realSaleSum',
    ];
    const schema: RuleSchema = {
      ruleConfigHeadData: [
        i18n.t(title),
        i18n.t(isPerPiece(kind) ? 'staffCommission.perPiece' : 'staffCommission.rate'),
      ],
      ruleConfigDetails: [],
      showAddRangeBtn: true,
      tableRemoveType: 'any',
      currentTableType,
    };
    if (currentTableType === 'numRange') {
      return {
        ...schema,
        ruleConfigDetails: [{ rangeLow: 0, rangeHigh: TIER_WIDTH, percent: 0 }],
        tableRemoveType: 'last',
      };
    }
    if (currentTableType === 'text') {
      const ruleConfigDetails = [SPECIAL_OFFER, '0'].map((typeValue) =>
        tableRowOf({ typeValue, percent: 0 }, type),
      );
      return { ...schema, ruleConfigDetails, showAddRangeBtn: false, tableRemoveType: 'none' };
    }
    return schema;
  }
}
