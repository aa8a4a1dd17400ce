import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { CalcType, type RuleRow, SPECIAL_OFFER } from '@client/contract/commission';
import type { Id } from '@client/contract/session';

export type TableType = 'numRange' | 'text' | 'class' | 'brand' | 'provider' | 'date';

/** A row of a rule as its table shows it. Every row but a tier has a `textItem`. */
export interface RuleTableRow extends RuleRow {
  textItem?: { name?: string; val?: Id };
  dateStart?: string;
  dateEnd?: string;
}

export function periodFields(dateStart: string, dateEnd: string): Omit<RuleTableRow, 'percent'> {
  const [start, end] = [dateStart, dateEnd].map(dateUtil.simpleStringFromDate);
  return { dateStart, dateEnd, textItem: { name: `${start} ${i18n.t('to')} ${end}` } };
}

/** Adds to a row of the server what a table of the calculation type shows of it. */
export function tableRowOf<Row extends RuleRow>(row: Row, type: Id | undefined): Row & RuleTableRow {
  const { typeName, typeValue: val } = row;
  switch (Number(type)) {
    case CalcType.period: {
      const [start = '', end = ''] = String(val).split('_');
      return { ...row, ...periodFields(start, end) };
    }
    case CalcType.specialOffer: {
      const name = i18n.t(String(val) === SPECIAL_OFFER ? 'specialOffer' : 'staffCommission.noSpecial');
      return { ...row, textItem: { name, val } };
    }
    default:
      return { ...row, textItem: { name: typeName, val } };
  }
}

/** The text of a row's first cell, where it is only read. */
export const rowLabel = ({ rangeLow, rangeHigh, textItem }: RuleTableRow, tableType?: TableType): string =>
  tableType === 'numRange'
    ? `${numberUtil.toThousands(rangeLow)} - ${numberUtil.toThousands(rangeHigh)}`
    : (textItem?.name ?? '');
