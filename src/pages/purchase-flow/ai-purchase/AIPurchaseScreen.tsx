import type { PreviewBill } from '@client/contract/scanInStorage';
import { AIPurchase } from '@client/vek-ai-purchase/AIPurchase';
import { useMemo } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';

/** Photographed purchase tickets. A recognised one opens as a bill to take over. */
export function AIPurchaseScreen({ navigation }: ScreenProps<'AIPurchaseScreen'>) {
  const bizParams = useMemo(
    () => ({
      onScanInStockPush: (aiBizData: PreviewBill) =>
        navigation.navigate('ScanInStorage', { aiBizData, isAIPurchase: true }),
    }),
    [navigation],
  );
  return <AIPurchase bizParams={bizParams} onBack={() => navigation.goBack()} />;
}
