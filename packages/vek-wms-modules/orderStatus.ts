import { i18n } from '@client/base/i18n/i18n';
import { palettes } from '@client/base/theme/palettes';
import { SendFlag } from '@client/contract/warehouse';

const { blueColor, orangeColor, tagBorderColor } = palettes.default;

/** How much of an order or of a picking task has been sent. */
export const SEND_FLAG_CONFIG = {
  [SendFlag.Unshipped]: {
    get name() {
      return i18n.t('n9tO7A');
    },
    color: tagBorderColor,
  },
  [SendFlag.Partial]: {
    get name() {
      return i18n.t('/WmSow');
    },
    color: orangeColor,
  },
  [SendFlag.Fully]: {
    get name() {
      return i18n.t('fR9IsQ');
    },
    color: blueColor,
  },
};
