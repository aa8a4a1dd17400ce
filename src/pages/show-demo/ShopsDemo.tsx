/*
 * Shows the shop selector in three setups: single choice, a fixed choice with restricted options,
 * and multiple choice.
 */
import { useState } from 'react';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import { DemoPage } from './DemoPage';

/**
 * Ids count from 1 in list order, so 'Depot' gets id 4, and it alone has typeid 11.
 */
const shops = [
  '中山路店',
  'Hafenstraße 12',
  'Магазин на Ленинградском проспекте',
  'Depot',
  '万达广场旗舰店',
  'Loja Centro',
].map((name, index) => ({ id: index + 1, name, typeid: name === 'Depot' ? 11 : 0 }));

export function ShopsDemo() {
  const [shop, setShop] = useState('0');
  // Multiple choice is held as comma-joined ids: choosing shops 1 and 4 gives '1,4', and choosing
  // none gives an empty string.
  const [several, setSeveral] = useState('1,2');
  return (
    <DemoPage title="ShopDisplay">
      <ShopDisplay shopData={shops} curShop={shop} onConfirm={({ value }) => setShop(String(value))} />
      <ShopDisplay shopData={shops} curShop="3" showAllShop={false} hideDefectiveLoc />
      <ShopDisplay
        shopData={shops}
        curShop={several}
        multiple
        showSelectAll
        onConfirmMultiple={(chosen) => setSeveral(chosen.map(({ value }) => value).join(','))}
      />
    </DemoPage>
  );
}
