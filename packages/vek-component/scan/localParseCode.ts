import { stringUtil } from '../util/stringUtil';

export const locationCodePrefix = 'CWM:';
export const locationCodePrefixByName = 'CWN:';
/** A warehouse's own location number. */
export const locationCodePrefixReg = /^HW/;
export const pickingOrder = 'JHD:';
export const billCodeReg = /^\d+V\d$/;

/** The kinds that denote a storage location. */
export const LocationTypes = ['locationCode', 'locationCodeByName', 'locationCodeHW'];

export type ParsedCodeType =
  | 'packageCode'
  | 'packageCode_pickingOrder'
  | 'packageCode_merge'
  | 'storageInCode'
  | 'billCode'
  | 'locationCode'
  | 'locationCodeByName'
  | 'locationCodeHW'
  | 'pickingOrder'
  | 'notRuleCode';

export interface ParsedCode {
  type: ParsedCodeType;
  /** The raw scanned text and the ids parsed from it. Which ids are present depends on the type. */
  info: {
    code: string;
    billId?: string;
    billType?: string;
    pickingOrderId?: string;
    mId?: string;
    invId?: string;
    locId?: string;
    locName?: string;
  };
}

type Classified = [type: ParsedCodeType, ids?: Omit<ParsedCode['info'], 'code'>] | undefined;

const BILL_ID_MARK = 'billid=';

function classifyLink(link: string): Classified {
  const { bId, pId, mId } = stringUtil.getDictFormURL(link);
  if (link.includes('bId=')) return ['packageCode', { billId: bId }];
  if (link.includes('pId=')) return ['packageCode_pickingOrder', { pickingOrderId: pId }];
  if (link.includes('mId=')) return ['packageCode_merge', { mId }];
  return link.includes('sn=') ? ['storageInCode'] : undefined;
}

/** The last two digits before the "V" are the bill's type and a check digit. */
function classifyBillCode(digits: string): Classified {
  if (digits.length <= 2) return undefined;
  return ['billCode', { billId: digits.slice(0, -2), billType: digits.at(-2) }];
}

function classify(code: string): Classified {
  const after = (prefix: string) => code.slice(prefix.length);
  if (code.includes('https')) return classifyLink(code);
  if (billCodeReg.test(code)) return classifyBillCode(code.slice(0, -2));
  if (code.includes(BILL_ID_MARK)) return ['billCode', { billId: code.split(BILL_ID_MARK)[1] }];
  if (code.startsWith(locationCodePrefix)) {
    const [invId, locId] = after(locationCodePrefix).split(',');
    return ['locationCode', { invId, locId }];
  }
  if (code.startsWith(locationCodePrefixByName)) {
    const [locName] = after(locationCodePrefixByName).split(',');
    return ['locationCodeByName', { locName }];
  }
  if (locationCodePrefixReg.test(code)) return ['locationCodeHW'];
  if (code.startsWith(pickingOrder)) return ['pickingOrder', { pickingOrderId: after(pickingOrder) }];
  return ['notRuleCode'];
}

/**
 * Classifies a scanned code by its text alone. Returns undefined for a missing code, and for a known format
 * without usable content. An unknown format has the type "notRuleCode".
 */
export function localParseCode({ code }: { code: string | undefined }): ParsedCode | undefined {
  if (typeof code !== 'string') return undefined;
  const classified = classify(code);
  if (!classified) return undefined;
  const [type, ids] = classified;
  return { type, info: { code, ...ids } };
}
