/*
 * Maps each scan mode to the symbologies it reads, and builds the rows from which a user picks a
 * mode. A row's `data` is a key of that map. The rows are built on each call, so their titles are
 * translated at that moment.
 */
import { i18n } from '@client/base/i18n/i18n';
import { CODE_TYPES, type CodeType } from '@client/platform/camera/types';
import type { SelectListRow } from '@/components/modal-select-list/ModalSelectListView';

export const CommonBarcodeTypes: readonly CodeType[] = ['ean-13', 'code-39', 'code-128'];
export const CommonBarcodeTypesAndQr: readonly CodeType[] = [...CommonBarcodeTypes, 'qr'];
export const barcodeTypes: readonly CodeType[] = CODE_TYPES;

/**
 * `satisfies` checks the lists but keeps the four literal keys. Annotated as a `Record<string,
 * ...>`, the map would turn `BarcodeTypesKey` into plain `string`.
 */
export const BarcodeTypesWithKey = {
  qrAndPartBarCode: CommonBarcodeTypesAndQr,
  barCode: CommonBarcodeTypes,
  qrCode: ['qr'],
  qrAndBarCode: barcodeTypes,
} satisfies Record<string, readonly CodeType[]>;

export type BarcodeTypesKey = keyof typeof BarcodeTypesWithKey;

/** The groups of symbologies that a user can choose from. */
export const getBarcodeTypeList = (): SelectListRow<BarcodeTypesKey>[] => [
  {
    title: i18n.t('qrCodesAndCommonBarcodes'),
    subTitle: i18n.t('fitsMostGoods'),
    data: 'qrAndPartBarCode',
    checked: false,
  },
  { title: i18n.t('barCode'), subTitle: i18n.t('commonBarcodesOnly'), data: 'barCode', checked: false },
  { title: i18n.t('qrCode'), subTitle: i18n.t('qrCodesOnly'), data: 'qrCode', checked: false },
  {
    title: i18n.t('allCodes'),
    subTitle: i18n.t('qrCodesAndAllBarcodes'),
    data: 'qrAndBarCode',
    checked: false,
  },
];
