import { i18n } from '@client/base/i18n/i18n';
import { CODE_TYPES, type CodeType } from '@client/platform/camera/types';
import type { SelectListRow } from '@/components/modal-select-list/ModalSelectListView';

export const CommonBarcodeTypes: readonly CodeType[] = ['ean-13', 'code-39', 'code-128'];
export const CommonBarcodeTypesAndQr: readonly CodeType[] = [...CommonBarcodeTypes, 'qr'];
export const barcodeTypes: readonly CodeType[] = CODE_TYPES;

export const BarcodeTypesWithKey = {
  qrAndPartBarCode: CommonBarcodeTypesAndQr,
  barCode: CommonBarcodeTypes,
  qrCode: ['qr'],
  qrAndBarCode: barcodeTypes,
} satisfies Record<string, readonly CodeType[]>;

export type BarcodeTypesKey = keyof typeof BarcodeTypesWithKey;

/** The groups of symbologies that a user can choose from. */
export const getBarcodeTypeList = (): SelectListRow<BarcodeTypesKey>[] => [
  { title: i18n.t('8fu+cQ'), subTitle: i18n.t('cWRu1A'), data: 'qrAndPartBarCode', checked: false },
  { title: i18n.t('barCode'), subTitle: i18n.t('TSFdCQ'), data: 'barCode', checked: false },
  { title: i18n.t('qrCode'), subTitle: i18n.t('xiPleg'), data: 'qrCode', checked: false },
  { title: i18n.t('8OYQPg'), subTitle: i18n.t('6BaoXg'), data: 'qrAndBarCode', checked: false },
];
