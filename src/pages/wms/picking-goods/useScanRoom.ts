import { useWindowDimensions } from '@client/base/window/useWindowDimensions';

/** Room below the rows, so that a scan can scroll the last ones above its message, too. */
export const useScanRoom = () => ({ paddingBottom: 0.6 * useWindowDimensions().height });
