import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import type { PrintBleSvc } from '@client/print-module/service/PrintBleSvc';
import { useEffect, useState } from 'react';
import { BlePrintHost } from '@/core/print/BlePrintHost';

/** The Bluetooth print service of this session; undefined until it has loaded. */
export function useBlePrintService(): PrintBleSvc | undefined {
  const host = useGlobalData(BlePrintHost);
  const [service, setService] = useState<PrintBleSvc>();
  useEffect(() => {
    host.load().then(setService, alertHelper.alert);
  }, [host]);
  return service;
}
