/*
 * Holds which group of barcode types the camera reads, and offers a dialog to change it. The key
 * lives in React state, is filled once from device storage and is written back on each
 * confirmation; until then the default applies.
 */
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { oneOf, recordOf } from '@client/base/storage/shapes';
import { useEffect, useState } from 'react';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { type BarcodeTypesKey, BarcodeTypesWithKey, getBarcodeTypeList } from '../barcodeTypeLists';

const STORAGE_KEY = 'ScanBillingScreenBarcodeTypesItem';
const DEFAULT_TYPES: BarcodeTypesKey = 'qrAndPartBarCode';
const isKey = oneOf(Object.keys(BarcodeTypesWithKey) as BarcodeTypesKey[]);

/** The symbologies that the camera reads, and the dialog that changes them. The choice is kept on the device. */
export function useCodeTypes() {
  const [choice, setChoice] = useState<BarcodeTypesKey | ''>('');
  const key = choice || DEFAULT_TYPES;

  useEffect(() => {
    // Storage answers after the first render. The updater keeps a choice that the user made in the
    // meantime instead of overwriting it.
    void loadStored(STORAGE_KEY, recordOf<{ data: BarcodeTypesKey }>({ data: isKey })).then((stored) =>
      setChoice((current) => current || (stored?.data ?? '')),
    );
  }, []);

  const selectCodeTypes = () =>
    ModalSelectList.show({
      title: i18n.t('codeTypes'),
      datas: getBarcodeTypeList().map((item) => ({ ...item, checked: item.data === key })),
      onConfirm({ items }) {
        // Confirming with nothing selected sets an empty choice, so `key` falls back to
        // `DEFAULT_TYPES`.
        const chosen = items[0] ?? { data: '' as const };
        setChoice(chosen.data);
        localStorage.save({ key: STORAGE_KEY, data: chosen });
      },
    });

  return { codeTypes: BarcodeTypesWithKey[key], selectCodeTypes };
}
