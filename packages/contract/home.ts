import { assumed } from './assumed';
import { byApiKey, byInterface, type ListResult, type ServerResult } from './operation';
import type { Id } from './session';

/** Asks the user to have the tenant's real name verified. */
export interface VerificationReminder {
  /** Image of the QR code that opens the verification. */
  miniProgramCodeUrl?: string;
  content?: string;
}

export interface Advert {
  /** The page to show; without one there is no advert. */
  marketUrl?: string;
}

/** The announcement of a newer client. */
export interface UpgradeMessage {
  /** 1 and 2 ask the home page to announce it. */
  noticemethod?: number;
  version?: string;
  /** The release notes, one item per line. */
  content?: string;
}

export interface ClientRelease {
  /** The latest published version. */
  version?: string;
  upgradeMsg?: UpgradeMessage;
}

/** The home's figures. Those of bills and of new records cover the asked days; the others are current. */
export const HOME_FIGURES = [
  'salesNum',
  'salesMoney',
  'paidMoney',
  'salesBillPendingCount',
  'orderNum',
  'unDeliverNum',
  'purinNum',
  'purinMoney',
  'unPuredNum',
  'stockNum',
  'stockMoney',
  'onRoadNum',
  'debtMoney',
  'debtCustomCount',
  'addedCustomCount',
  'totalCustomCount',
  'addedGoodsCount',
  'totalGoodsCount',
] as const;

export type HomePageData = Record<(typeof HOME_FIGURES)[number], number | string>;

/** Which styles count as best sellers, by their market date. */
export const MarketMode = { threeMonths: '1', oneYear: '2', all: '3', custom: '4' } as const;

export interface HotGoodsQuery {
  stylename: string;
  curpageno: number;
  pagesize: number;
  stdpricetype?: string;
  invid?: Id;
  marketMode: string;
  customMarketDate1?: string;
  customMarketDate2?: string;
  doc_sign: 1;
}

export interface HotGoodsRow {
  id: Id;
  name: string;
  code: string;
  price?: string;
  /** The pieces sold. */
  num: string;
  special?: string;
  fileid?: string;
  /** Image URLs: a list, or joined by ",". */
  fileidSigned?: string | string[];
  /** JSON: the image of each colour. */
  colorDocs?: string;
}

export interface HotGoodsSettingRecord {
  /** The count code, the market mode and the picking flag, joined by ",". */
  tds?: string;
  /** JSON with `customMarketDate1` and `customMarketDate2`. */
  options?: string;
}

export const homeOps = {
  /** Without `shopIds` a manager gets all shops, and anyone else their own. */
  figures: byApiKey<
    { jsonParam: { prodate1: string; prodate2: string; shopIds: string[] } },
    ServerResult<HomePageData>
  >(assumed('qv-vek-getHomePageData')),
  hotGoods: byInterface<HotGoodsQuery, ListResult<HotGoodsRow>>(assumed('ql-goodsBySalesnum')),
  hotGoodsSetting: byApiKey<object, ServerResult<HotGoodsSettingRecord>>(
    assumed('qv-usv-getHotGoodsSetting'),
  ),
  saveHotGoodsSetting: byApiKey<{ jsonParam: HotGoodsSettingRecord }>(assumed('qv-usv-saveHotGoodsSetting')),
  clawboxBindStatus: byApiKey<{ sn: Id; epid: Id; user_id?: Id }, ServerResult & { bound?: unknown }>(
    assumed('qv-ai-getClawboxBindStatus'),
  ),
  verificationReminder: byApiKey<{ devType: number; token: string }, ServerResult & VerificationReminder>(
    assumed('qv-amkt-mpauth-getAuthFeeQRCode'),
  ),
  advert: byApiKey<object, ServerResult<Advert>>(assumed('qv-mkt-getAdvertConfig')),
  clientRelease: byApiKey<{ productVersion: string }, ServerResult<ClientRelease>>(
    assumed('qv-usv-getAppUpgradeInfo'),
    // Intended: a text announces nothing.
    { numbers: { noticemethod: (value) => value } },
  ),
};
