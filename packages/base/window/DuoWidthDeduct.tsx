import { createContext, type PropsWithChildren, useContext, useMemo } from 'react';

/** The width that enclosing layouts take from each side of the window. */
export interface DuoWidthDeduction {
  left: number;
  right: number;
}

export const DuoWidthDeductionContext = createContext<DuoWidthDeduction>({ left: 0, right: 0 });

export function useDuoWidthDeduction(): DuoWidthDeduction {
  return useContext(DuoWidthDeductionContext);
}

/** Adds its own deduction to that of the enclosing layouts. */
export function DuoWidthDeduct(props: PropsWithChildren<DuoWidthDeduction>) {
  const outer = useDuoWidthDeduction();
  const left = outer.left + props.left;
  const right = outer.right + props.right;
  const deduction = useMemo(() => ({ left, right }), [left, right]);
  return <DuoWidthDeductionContext value={deduction}>{props.children}</DuoWidthDeductionContext>;
}

export function duoColumnOffset(owner: DuoWidthDeduction, layer: DuoWidthDeduction): number {
  return owner.left - layer.left;
}
