import { useEffect } from 'react';
import { useDuoWidthDeduction } from './DuoWidthDeduct';
import { isDuoHardware } from './duoHardware';
import { isDuoUnfoldedPortrait } from './duoInsets';
import { duoLog } from './duoLog';
import { useInsets } from './useInsets';
import { useWindowDimensions } from './useWindowDimensions';

/** The top-right corner that holds the status icons of an unfolded phone in portrait. */
export const DUO_STATUS_CORNER_WIDTH = 124;
export const DUO_STATUS_CORNER_HEIGHT = 70;

export interface TopRightElement {
  isDuo: boolean;
  windowWidth: number;
  windowHeight: number;
  /** Right edge of the element, from the window's left. */
  elementRight: number;
}

/** The right margin that keeps an element in the top row clear of the status corner. */
export function duoTopRightReserve({ isDuo, windowWidth, windowHeight, elementRight }: TopRightElement) {
  if (!isDuo || !isDuoUnfoldedPortrait(windowWidth, windowHeight)) return 0;
  const toEdge = windowWidth - Math.min(elementRight, windowWidth);
  return Math.max(0, DUO_STATUS_CORNER_WIDTH - toEdge);
}

/** `duoTopRightReserve` for an element whose right edge is `right` from the edge of the enclosing layout. */
export function useDuoTopRightReserve(right = 0, src = 'unknown'): number {
  const { width, height } = useWindowDimensions();
  const deduction = useDuoWidthDeduction();
  const { top } = useInsets();
  const isDuo = isDuoHardware();

  const windowWidth = width + deduction.left + deduction.right;
  const elementRight = windowWidth - deduction.right - right;
  const reserve = duoTopRightReserve({ isDuo, windowWidth, windowHeight: height, elementRight });

  const text =
    `[DUO] topRight src=${src} win=${windowWidth}x${height} insetTop=${top} rightDeduct=${deduction.right} ` +
    `elementRight=${elementRight} fresh=true reserve=${reserve}`;
  useEffect(() => {
    if (isDuo) duoLog(text);
  }, [isDuo, text]);

  return reserve;
}
