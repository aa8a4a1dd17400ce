import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { type Amount, type BillLine, getSKUKey } from '@/billing/lines/billLine';

interface DeductedLine {
  /** The quantity that the sale order needs. */
  origin: Amount | undefined;
  /** The stock that is left for it. */
  availableNum: number;
  numberOfGroup?: Amount;
  deductInventory: boolean;
  useByGroup: boolean;
}

/** The quantity to order. Goods that are counted in packs are ordered in whole ones, up to the needed quantity. */
export function calcDeductedSku(line: DeductedLine): { num: number; groupnum?: number } {
  const origin = numberOf(line.origin);
  const packSize = line.useByGroup ? numberOf(line.numberOfGroup) : 0;
  const missing = Math.max(0, decimalMath.minus(origin, Math.max(0, line.availableNum)));
  const packed = packSize ? Math.ceil(decimalMath.divide(missing, packSize)) * packSize : missing;
  const num = line.deductInventory ? Math.min(origin, packed) : origin;
  return packSize ? { num, groupnum: Math.trunc(decimalMath.divide(num, packSize)) } : { num };
}

/** Returns a function that gives each line its quantity in turn. Lines of one SKU share its stock. */
export function stockDeduction(options: Pick<DeductedLine, 'deductInventory' | 'useByGroup'>) {
  const left = new Map<string, number>();
  return (line: BillLine) => {
    const sku = getSKUKey(line);
    const availableNum = left.get(sku) ?? numberOf(line.availableNum);
    const { originNum: origin, numberOfGroup } = line;
    const quantity = calcDeductedSku({ ...options, origin, availableNum, numberOfGroup });
    left.set(sku, decimalMath.minus(availableNum, decimalMath.minus(numberOf(origin), quantity.num)));
    return quantity;
  };
}
