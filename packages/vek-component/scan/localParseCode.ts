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
  /** The scanned text as it came and the ids cut from it; which ones there are depends on the type. */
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

type Cut = Omit<ParsedCode['info'], 'code'>;
type Rule = (code: string) => [ParsedCodeType, Cut?] | undefined;

const LINK_MARK = 'https';
const BILL_ID_MARK = 'billid=';

const parseLink: Rule = (code) => {
  const { bId, pId, mId } = stringUtil.getDictFormURL(code);
  if (code.includes('bId=')) return ['packageCode', { billId: bId }];
  if (code.includes('pId=')) return ['packageCode_pickingOrder', { pickingOrderId: pId }];
  if (code.includes('mId=')) return ['packageCode_merge', { mId }];
  return code.includes('sn=') ? ['storageInCode'] : undefined;
};

/** Digits "V" digit: the last two digits before the "V" are the bill's type and a check digit. */
const parseBillCode: Rule = (code) => {
  const digits = code.slice(0, -2);
  if (digits.length <= 2) return undefined;
  return ['billCode', { billId: digits.slice(0, -2), billType: digits.at(-2) }];
};

const parseLocation: Rule = (code) => {
  const [invId, locId] = code.slice(locationCodePrefix.length).split(',');
  return ['locationCode', { invId, locId }];
};

function ruleFor(code: string): Rule {
  if (code.includes(LINK_MARK)) return parseLink;
  if (billCodeReg.test(code)) return parseBillCode;
  if (code.includes(BILL_ID_MARK)) return () => ['billCode', { billId: code.split(BILL_ID_MARK)[1] }];
  if (code.startsWith(locationCodePrefix)) return parseLocation;
  if (code.startsWith(locationCodePrefixByName)) {
    const [locName] = code.slice(locationCodePrefixByName.length).split(',');
    return () => ['locationCodeByName', { locName }];
  }
  if (locationCodePrefixReg.test(code)) return () => ['locationCodeHW'];
  if (code.startsWith(pickingOrder)) {
    return () => ['pickingOrder', { pickingOrderId: code.slice(pickingOrder.length) }];
  }
  return () => ['notRuleCode'];
}

/**
 * Tells from its text alone what a scanned code is. A code of a known form that names nothing usable, and an
 * absent code, give no result; a text of no known form is a "notRuleCode".
 */
export function localParseCode({ code }: { code: string | undefined }): ParsedCode | undefined {
  if (typeof code !== 'string') return undefined;
  const found = ruleFor(code)(code);
  return found && { type: found[0], info: { code, ...found[1] } };
}
