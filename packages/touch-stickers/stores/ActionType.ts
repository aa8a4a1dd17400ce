/*
 * Defines the function types once and derives the rest from them: the union type, a runtime check
 * for strings, and the labels. The icons are written out by hand.
 */
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { texts } from '../texts';

/** What a sticker can offer to whoever touches it. The values are the service's. */
export const ActionType = {
  FOLLOW_DOUYIN: 'FOLLOW_DOUYIN',
  FOLLOW_XHS: 'FOLLOW_XHS',
  BUY_GROUP: 'BUY_GROUP',
  DIANPING_FAV: 'DIANPING_FAV',
  DIANPING_REVIEW: 'DIANPING_REVIEW',
  WIFI: 'WIFI',
  CHANNELS_LIKE: 'CHANNELS_LIKE',
  ADD_WECHAT: 'ADD_WECHAT',
  MOMENTS: 'MOMENTS',
  SHOP_INFO: 'SHOP_INFO',
  COUPON: 'COUPON',
  VIP: 'VIP',
} as const;
/**
 * Shares its name with the object, so one import serves as value and type. A new entry widens this
 * union, and ActionTypeIcon then fails to compile until it has an icon.
 */
export type ActionType = (typeof ActionType)[keyof typeof ActionType];

const known = new Set<string>(Object.values(ActionType));

/**
 * The match is exact: 'WIFI' passes, 'wifi' does not.
 */
export const isActionType = (value: string): value is ActionType => known.has(value);

/** Several kinds may share an icon. */
export const ActionTypeIcon: Readonly<Record<ActionType, GlyphName>> = {
  FOLLOW_DOUYIN: 'play',
  FOLLOW_XHS: 'remember',
  BUY_GROUP: 'cart',
  DIANPING_FAV: 'shop',
  DIANPING_REVIEW: 'shop',
  WIFI: 'rfid',
  CHANNELS_LIKE: 'like',
  ADD_WECHAT: 'customer',
  MOMENTS: 'picture',
  SHOP_INFO: 'home',
  COUPON: 'money',
  VIP: 'supplier',
};

export const ActionTypeLabels = texts('actions', ...Object.values(ActionType));
