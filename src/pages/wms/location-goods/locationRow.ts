import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import type { LocationGoods } from '@client/contract/locations';
import type { Id } from '@client/contract/session';

/** A location that goods are taken from or put on. */
export interface NamedLocation {
  id: Id;
  name: string;
  capacity?: number | string;
  delFlag?: number | string;
}

/** The goods of one SKU at a location, and what the user has entered for them. Replaced on each change. */
export interface LocationRow extends LocationGoods {
  /** How many pieces are free at the location. */
  __realInvNum: number;
  /** The entered quantity; absent until there is one. */
  __opNum?: number;
  __isChecked?: boolean;
  /** The scanned unique codes. */
  uniCode?: string[];
  /** What the books had when the first piece was counted. */
  __bookedNum?: number;
  /** The `correctedNum` of that moment. */
  __correctedNum?: number;
  /** The books have changed since the goods were counted, and the user has not counted them again yet. */
  __isOutdated?: boolean;
  /** Where this row's goods go, if each row has a location of its own. */
  onShellLoc?: NamedLocation;
}

type Quantities = Partial<Pick<LocationGoods, 'invNum' | 'lockNum' | 'auditingNum' | 'pickedNum'>>;

export const getAvailableNum = ({ invNum, lockNum }: Quantities): number =>
  decimalMath.minus(invNum, lockNum);

/** What a count should find: goods that wait to be sent have left their location. */
export const getShelfNum = ({ invNum, pickedNum }: Quantities): number =>
  decimalMath.minus(invNum, pickedNum);

export const getAuditingNum = ({ auditingNum }: Quantities): number => numberOf(auditingNum);

/** Pieces on picking lists that nobody has confirmed yet. A picker may have taken them already. */
export const getToPickNum = ({ lockNum, auditingNum, pickedNum }: Quantities): number =>
  decimalMath.minus(lockNum, auditingNum, pickedNum);

export const hasAuditingNum = (row: Quantities): boolean => getAuditingNum(row) > 0;

/** All free pieces wait for the approval of a put-away. */
export const isAuditingOnlyRow = (row: Quantities): boolean =>
  hasAuditingNum(row) && getAvailableNum(row) <= 0;

type SkuFields = Partial<Pick<LocationGoods, 'matId' | 'styleid' | 'colorid' | 'sizeid'>>;

/** Identifies the SKU of a row. */
export function skuKeyOf({ matId, styleid, colorid, sizeid }: SkuFields): string {
  if (isIdSet(styleid) && colorid && sizeid) return `${styleid}_${colorid}_${sizeid}`;
  return `mat_${matId}`;
}

/** Tells a `Submission` which goods of a location a save is about. */
export const markOf = (locationId: Id | undefined, row: SkuFields): string =>
  `${locationId}_${skuKeyOf(row)}`;
