import { assumed } from './assumed';
import { byApiKey, byInterface, type ListResult, type RecordResult, type ServerResult } from './operation';

/** The SKU behind a barcode or a unique code. The fields are absent when the code names no goods. */
export interface CodeGoods {
  styleId?: string | number;
  colorId?: string | number;
  sizeId?: string | number;
}

/** A bill that moved the piece with a unique code. */
export interface UniCodeBill {
  billId?: string;
  billNo?: string;
  /** Server bill type: "21" sales bill, "28" delivery, "10" purchase. Compare as text. */
  billTypeId: string | number;
  billTypeName?: string;
  /** "1" when the movement was a return. Compare as text. */
  isReturn?: string | number;
  prodate?: string;
  /** The customer or provider. */
  dwName?: string;
  invName?: string;
}

export interface TouchSticker {
  /** 1 when the sticker is bound to a shop. */
  flag?: string | number;
  ownerType?: string;
}

/** `code` of a QR text that the server recognises; `msg` is then for the user. */
export const QR_CODE_RECOGNISED = '9999';

/** `ownerType` of the stickers that this client handles. */
export const OWN_STICKERS = 'Tavro';

export const scanOps = {
  qrCodeData: byApiKey<{ qrCode: string }>(assumed('qv-vek-getDataByQRCode')),
  touchSticker: byApiKey<{ code: string }, ServerResult<TouchSticker>>(assumed('qv-amkt-tag-getByCode'), {
    server: 'amkt',
  }),
  goodsOfUniCode: byInterface<{ uniCode: string }, RecordResult<CodeGoods>>('qv-vek-get-style-by-unicode'),
  /** The latest bill comes first. */
  billsOfUniCode: byInterface<{ uniCode: string }, ListResult<UniCodeBill>>('ql-14318'),
  goodsOfBarcode: byInterface<{ barcode: string }, RecordResult<CodeGoods>>('cs-getDresStyleByBarcode'),
};
