import { useEffect } from 'react';

/** Keeps the route parameter `selvoHasGoods` equal to the flag. */
export function useSelvoHasGoodsParam(
  selvoHasGoods: boolean,
  navigation: { setParams(params: { selvoHasGoods: boolean }): void },
): void {
  useEffect(() => navigation.setParams({ selvoHasGoods }), [navigation, selvoHasGoods]);
}
