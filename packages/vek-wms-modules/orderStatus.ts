import { i18n } from '@client/base/i18n/i18n';
import { palettes } from '@client/base/theme/palettes';
import { SendFlag } from '@client/contract/warehouse';

const { blueColor, greenColor, orangeColor, tagBorderColor } = palettes.default;

/** How much of an order or of a picking task has been sent. */
export const SEND_FLAG_CONFIG = {
  [SendFlag.Unshipped]: {
    get name() {
      return i18n.t('toDeliverStatus');
    },
    color: tagBorderColor,
  },
  [SendFlag.Partial]: {
    get name() {
      return i18n.t('orderPartlyDelivered');
    },
    color: orangeColor,
  },
  [SendFlag.Fully]: {
    get name() {
      return i18n.t('deliveredStatus');
    },
    color: blueColor,
  },
};

/** By the `payStatus` of an order. */
export const PAY_STATUS = {
  0: {
    get title() {
      return i18n.t('unpaid');
    },
    color: greenColor,
  },
  1: {
    get title() {
      return i18n.t('orderPaid');
    },
    color: blueColor,
  },
  2: {
    get title() {
      return i18n.t('orderPartlyPaid');
    },
    color: orangeColor,
  },
};

/** The options of the filter by payment. Their ids are one higher than the values of `payStatus`. */
export const FILTER_PAY_STATUS = { 1: PAY_STATUS[0], 2: PAY_STATUS[1], 3: PAY_STATUS[2] };
