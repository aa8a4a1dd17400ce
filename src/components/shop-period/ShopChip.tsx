import { observer } from 'mobx-react-lite';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import type { ShopPeriod } from './ShopPeriod';

interface ShopChipProps {
  scope: ShopPeriod;
  onChange(): void;
}

/** Shows the chosen shop, and lets the user choose another. It is hidden from a user with only one shop. */
export const ShopChip = observer(function ShopChip({ scope, onChange }: ShopChipProps) {
  if (!scope.needShowShopPicker) return null;
  return (
    <ShopDisplay
      curShop={scope.currentShopId}
      shopData={scope.shopData}
      showAllShop={false}
      style={{ flexShrink: 1 }}
      onConfirm={(shop) => {
        scope.setShop(shop);
        onChange();
      }}
    />
  );
});
