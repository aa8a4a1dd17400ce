import { useGlobalData } from '@client/base/container/storeContainer';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { HomeStore } from './HomeStore';
import { handleBarCode } from './handleBarCode';

/** Handles the codes of all scanners. Returns a function that opens the camera. */
export function useWarehouseScans(): () => void {
  const homeStore = useGlobalData(HomeStore);
  const handle = (code: string) => handleBarCode(code, (id) => homeStore.recordWorkTrace(id));
  useScannerCodes(handle);
  return () => master_navigate('Scan', { shouldGoBackWhenRecieve: true, completeHanlder: handle });
}
