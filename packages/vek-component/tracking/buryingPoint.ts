/*
 * Builds usage events from a fixed table of labels and the provider's current user, then logs or
 * sends them. The provider is read at each call, so an event carries the user of that moment.
 */
import { doMd } from '@client/base/request/doMd';
import { Platform } from 'react-native';
import { GlobalData } from '../provider/GlobalData';

/** The tracking server expects these labels unchanged, whatever the user's language. */
const LABELS = {
  'sales-print': '打印销售单',
  useImageSearch: '使用以图搜款',
  uploadImageSearch: '上传图片搜款',
  clickImageSearch: '成功识别并选款',
  AIPurchaseBegin: '进入AI入库页面',
  uploadImagePurchase: 'AI添加识别小票任务',
  goPurchaseByAI: 'AI点击去入库',
  'owe-print': '打印欠货发货单',
  'owe-print-wait': '打印欠货待配货单',
  'saleOrder-print': '打印销售订货单',
  'purOrder-print': '打印采购订货单',
  'provider-statement-print': '打印厂商对账单',
  'customer-statement-print': '打印客户对账单',
  'purchase-print': '打印采购单',
  'moveout-print': '打印调拨单',
  'dayBusiness-print': '打印日营业报表',
};

/**
 * Maps each key to the two fields that its event adds, so that the payload can spread them
 * directly.
 */
export const EVENT_TYPE = Object.fromEntries(
  Object.entries(LABELS).map(([eventType, eventLabel]) => [eventType, { eventType, eventLabel }]),
);

/** Sends a usage event with the user's identity. A development build only logs it. */
export function buryingPoint(key: keyof typeof LABELS | (string & {}), extra?: object): void {
  const { netWorkConfig, userInfo, dev, kwlog } = GlobalData.provider ?? {};
  const productCode = netWorkConfig?.commonParams?.['productCode'] ?? userInfo?.productCode ?? '';
  // Later spreads win: `extra` can replace the user's fields, and a known key replaces an
  // `eventType` in `extra`. An unknown key spreads undefined, which adds nothing, so `extra` must
  // then name the event.
  const payload = {
    productCode: `${productCode}${Platform.OS === 'ios' ? 'iOS' : 'Android'}`,
    epId: userInfo?.epid,
    sn: userInfo?.sn,
    userId: userInfo?.id,
    zrCode: userInfo?.mac,
    ...extra,
    ...EVENT_TYPE[key],
  };
  if (dev === 'dev') kwlog?.(`埋点:${JSON.stringify(payload)}`);
  else doMd(payload);
}
