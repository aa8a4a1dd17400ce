import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { palettes } from '@client/base/theme/palettes';
import type { SentBillRow } from '@client/contract/pickingBills';
import { VerifyFlag } from '@client/contract/warehouse';
import { GlobalData } from '@client/vek-component/provider/GlobalData';

const { orangeColor, greenColor } = palettes.default;
const FIRST_YEAR = 2000;

/** The tag that tells whether a sent bill has been checked. */
export const VerifyConfig = {
  [VerifyFlag.notVerify]: {
    get name() {
      return i18n.t('unchecked');
    },
    color: orangeColor,
  },
  [VerifyFlag.verified]: {
    get name() {
      return i18n.t('checkedStatus');
    },
    color: greenColor,
  },
};

interface VerifySettings {
  /** `wmsDeliverVerifyStep` of the kit's `SystemParamsStore`. */
  verifyStep: string;
  hasSendScanVerifyEnabled: boolean;
}

export const canShowVerifyInfo = ({
  verifyStep,
  hasSendScanVerifyEnabled,
  verifyFlag,
}: VerifySettings & { verifyFlag?: number | string }): boolean =>
  verifyStep === 'verifyAfterStock' && hasSendScanVerifyEnabled && Number(verifyFlag) === VerifyFlag.verified;

/** The server sends a date before 2000 where there is none. */
export function formatVerifyTime(time: string | number | undefined): string {
  if (!time) return '';
  if (Number(dateUtil.stringFromDate(time, 'YYYY')) >= FIRST_YEAR)
    return dateUtil.stringFromDate(time, dateUtil.shortDayFormatter);
  GlobalData.provider?.kwlog?.(`[verifyInfo] invalid invdisoptime: ${time}`);
  return '';
}

/** When and by whom a sent bill was checked; undefined if this is not to be shown. */
export function getVerifyInfoRows({
  item,
  ...settings
}: VerifySettings & {
  item: Partial<Pick<SentBillRow, 'invdisoptime' | 'invdisopStaffName'>> & { verifyFlag?: number | string };
}) {
  if (!canShowVerifyInfo({ ...settings, verifyFlag: item.verifyFlag })) return undefined;
  return { verifyTime: formatVerifyTime(item.invdisoptime), verifyStaff: item.invdisopStaffName ?? '' };
}
