import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import type { ReplenishCartLine, ReplenishOrder } from '@client/contract/replenish';
import { type NumberChange, quantityAfterChange } from '@client/vek-component/number-input/numberChange';
import { chosenQuantities } from '../modal/chosenQuantities';

export interface CartLine extends Omit<ReplenishCartLine, 'orderNum'> {
  /** Positive to buy, negative to return. */
  orderNum: number;
  /** The quantity in the cart on the server. `orderNum` differs from it once the user has entered another one. */
  loadedNum: number;
}

/** What the cart holds of one provider. */
export interface CartSection {
  dwId: string;
  dwName: string;
  data: readonly CartLine[];
  /** Takes part in the next save. */
  isSelected: boolean;
  rem: string;
}

/** What a save has ordered and announced as returns: different styles and pieces. */
export type SaveSummary = Record<'replenish' | 'return', { type: number; count: number }>;

/** The loaded cart by provider. What the user has entered on the page before stays. */
export function cartSections(
  rows: readonly ReplenishCartLine[],
  entered: readonly CartSection[] = [],
): CartSection[] {
  const changed = entered.flatMap(({ data }) =>
    data.filter(({ orderNum, loadedNum }) => orderNum !== loadedNum),
  );
  const quantities = new Map(changed.map(({ detailId, orderNum }) => [detailId, orderNum]));
  const lines = rows.map((row) => {
    const loadedNum = numberOf(row.orderNum);
    return { ...row, loadedNum, orderNum: quantities.get(row.detailId) ?? loadedNum };
  });
  const providers = new Map(lines.map(({ dwId, dwName }) => [dwId, dwName]));
  return [...providers].map(([dwId, dwName]) => {
    const known = entered.find((section) => section.dwId === dwId);
    return {
      dwId,
      dwName,
      data: lines.filter((line) => line.dwId === dwId),
      isSelected: known?.isSelected ?? true,
      rem: known?.rem ?? '',
    };
  });
}

export const changeSection = (
  sections: readonly CartSection[],
  dwId: string,
  change: Partial<CartSection>,
): CartSection[] => sections.map((section) => (section.dwId === dwId ? { ...section, ...change } : section));

export const changeQuantity = (
  sections: readonly CartSection[],
  detailId: string,
  change: NumberChange,
): CartSection[] =>
  sections.map((section) =>
    section.data.some((line) => line.detailId === detailId)
      ? {
          ...section,
          data: section.data.map((line) =>
            line.detailId === detailId
              ? { ...line, orderNum: quantityAfterChange(line.orderNum, change) }
              : line,
          ),
        }
      : section,
  );

export const sectionTotal = ({ data }: CartSection): number => sumField(data, 'orderNum');

/** What a save sends: the chosen providers with their lines that have a quantity. */
export const ordersOf = (sections: readonly CartSection[]): ReplenishOrder[] =>
  sections
    .filter(({ isSelected }) => isSelected)
    .map(({ dwId, rem, data }) => ({
      dwId,
      rem,
      details: data
        .filter(({ orderNum }) => orderNum !== 0)
        .map(({ detailId, styleId, matId, invId, orderNum }) => ({
          detailId,
          styleId,
          matId,
          invId,
          orderNum,
        })),
    }))
    .filter(({ details }) => details.length > 0);

export function summaryOf(orders: readonly ReplenishOrder[]): SaveSummary {
  const lines = orders.flatMap(({ details }) => details);
  const styleCount = (some: typeof lines) => new Set(some.map(({ styleId }) => styleId)).size;
  const { replenish, back } = chosenQuantities(lines.map(({ orderNum }) => orderNum));
  return {
    replenish: { type: styleCount(lines.filter(({ orderNum }) => orderNum > 0)), count: replenish },
    return: { type: styleCount(lines.filter(({ orderNum }) => orderNum < 0)), count: back },
  };
}
