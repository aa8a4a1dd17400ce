import type { ActionType } from '../stores/ActionType';

export interface ShopInfo {
  shopName: string;
  shopAddr: string;
  shopCategory: string;
}

export interface WifiInfo {
  wifiName: string;
  wifiPassword: string;
}

export interface Channel {
  channelId: string;
  channelVideoId: string;
}

/** What a text is generated from. */
export interface AiPromptConfig {
  wordCnt: string;
  theme: string;
  keyWords: string[];
}

/** A picture offered for generated content. */
export interface AiImage {
  docId: string;
  url: string;
}

/** A function of a sticker. The fields after `subTitle` depend on its kind. */
export interface StickerFunc {
  type: ActionType;
  title: string;
  subTitle: string;
  link?: string;
  wifiInfo?: WifiInfo;
  channel?: Channel;
  topics?: string[];
  aiPromptConfig?: AiPromptConfig;
  aiImages?: AiImage[];
}

export interface Sticker {
  code: string;
  name: string;
  shopName: string;
  subTitle: string;
  funcs?: StickerFunc[];
}

export interface StickerDetails extends Sticker {
  shopInfo?: ShopInfo;
  /** The address of the page that the sticker opens. */
  link?: string;
}

export interface Shop {
  id: string;
  name: string;
}

export interface StatItem {
  title: string;
  totalCnt: string | number;
  /** The change since yesterday. */
  yesterdayCnt?: string | number;
}

/** A stream of server-sent events, whose data is the generated text piece by piece. */
export interface SSEConfig {
  url: string;
  headers?: Record<string, string>;
}

/** The envelope of a server's result. */
export interface Result<Data> {
  data?: Data;
}
