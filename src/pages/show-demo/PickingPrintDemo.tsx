/*
 * Prints sample picking bills, with one button for each bill type. Once the session is there,
 * `loadBills` first makes sure that printers are configured and only then fetches the bills. As
 * the print buttons stay disabled until bills arrive, none can be pressed before the printers are
 * set up.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { send } from '@client/base/request/send';
import { type PickingBillRow, pickingBillOps } from '@client/contract/pickingBills';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { OPTIONS } from '@client/vek-wms-modules/billTypes';
import { VAVUzoStore } from '@client/vek-wms-modules/printing/VAVUzoStore';
import { useEffect, useState } from 'react';
import { Button } from '@/components/button/Button';
import { PrinterConfigs } from '@/core/print/PrinterConfigs';
import { DemoPage } from './DemoPage';
import { withDemoSession } from './withDemoSession';

/**
 * Each scene listed here gets its own printer config in `addPrinters`.
 */
const SCENES = [ConfigScene.ticket, ConfigScene.packageSticker, ConfigScene.express];

/** Gives the device a cloud printer for each paper of a picking bill. */
async function addPrinters() {
  const configs = container.resolve(PrinterConfigs);
  await configs.load();
  // Existing configs are left alone, so opening the page again adds no duplicates. A single config
  // is enough to skip all the scenes.
  if (configs.list?.length) return;
  // The saves run one after another, and a failing one ends the loop and rejects `loadBills`
  // before any bill is requested.
  for (const scene of SCENES)
    await configs.save({
      connectTypeId: ConnectType.cloud,
      scene,
      code: `BOX-${scene}`,
      printCount: 1,
      params: { rem: `BOX-${scene}` },
    });
  await configs.load();
}

async function loadBills() {
  await addPrinters();
  const { data } = await send(pickingBillOps.list, { pageSize: 0 });
  // A reply without data or rows counts as an empty list, which leaves the print buttons disabled.
  return data?.rows ?? [];
}

/** Prints the first picking bill of each type; the papers appear at `/paper` of the local service. */
export const PickingPrintDemo = withDemoSession(function PickingPrints() {
  const store = container.resolve(VAVUzoStore);
  const [bills, setBills] = useState<readonly PickingBillRow[]>([]);
  // The empty dependency list loads the bills once per mount; until then `bills` is empty.
  useEffect(() => {
    void loadBills().then(setBills);
  }, []);

  // Without an argument the key is still passed, with the value undefined, so both buttons send an
  // object of the same shape.
  const setCompany = (expressCompanyInfo?: { providerId: string }) =>
    store.setAutoPrintAfterSendConfig({ expressCompanyInfo });

  return (
    <DemoPage title={i18n.t('print')}>
      <Button text="With a logistics company" onPress={() => setCompany({ providerId: '701' })} />
      <Button text="Without a logistics company" onPress={() => setCompany()} />
      {OPTIONS.map(({ id, name }) => {
        // `find` takes the first match in the order of the reply. A type without a bill shows just
        // its name on a disabled button, and `bill &&` in the handler narrows the type for the
        // compiler.
        const bill = bills.find(({ billType }) => billType === id);
        return (
          <Button
            key={id}
            text={`${name} ${bill?.billNo ?? ''}`}
            disabled={!bill}
            onPress={() =>
              bill && store.printPickingBill({ pickingBillId: bill.id, billType: id, isPrintAll: true })
            }
          />
        );
      })}
    </DemoPage>
  );
});
