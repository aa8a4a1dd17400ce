import { punctuate } from '@client/base/i18n/punctuate';

/** The remarks of an order and of its picking task as one text. */
export const mergeOrderAndWaveRemark = (remark?: string, waveRemark?: string): string =>
  [remark, waveRemark]
    .map((text) => text?.trim())
    .filter(Boolean)
    .join(punctuate`，`);
