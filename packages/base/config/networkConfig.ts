import { AppBits } from '@client/contract/values';
import { deviceInfo } from '@client/platform/device';
import type { LogFileConfig } from '@client/platform/log-file/types';
import { PRODUCT_ENVIRONMENT, type ServerName, settings } from './settings';

export interface NetworkConfig {
  productCode: string;
  /** "9" marks the edition whose permission ids end in "_pro". */
  deviceType: string;
  /** The device type in the login's device description. */
  devtype: string;
  deviceOsType: string;
  deviceOsVersion: string;
  sassId: string;
  /** The back end to use before there is a session. */
  serverURL2: string;
  confcServerUrl: string;
  amktServerUrl: string;
  amktwebUrl: string;
  printerServerUrl: string;
  appBits: AppBits;
  /** The server of the light tags. Never log its token. */
  lightTags: { serverUrl: string; tenantId: string; accessToken: string };
  /** Logger configuration, apart from the product. */
  loganConfig: Pick<LogFileConfig, 'uploadUrl'>;
}

export const isProduct = () => PRODUCT_ENVIRONMENT === 'product';

const servers = isProduct() ? settings.servers.product : settings.servers.test;

/** A server's origin, without a trailing slash. */
const hostOf = (server: ServerName) => servers.own[server] ?? servers.main;

/** URLs of the fixed servers and web pages. */
export const getNetworkConfigParams = () => ({
  entranceServerUrl2: `${hostOf('entrance')}/mycrm/`,
  confcServerUrl: `${hostOf('confc')}/confc/`,
  confcServerIPUrl: `${hostOf(isProduct() ? 'confcByAddress' : 'confc')}/confc/`,
  printerServerUrl: `${hostOf('print')}/cloudprint/#/?`,
  weShopServerUrl: `${hostOf('shop')}/web/ipad/comboPurchaseGuide/index.html?`,
  cloudBillUrl: `${hostOf('web')}/web/cloud/#/subpackages/cloud_bill/pages/manage/index`,
  amktServerUrl: `${hostOf('marketing')}/amkt/api.do`,
  walletWebUrl: `${hostOf('wallet')}${isProduct() ? '/merfinweb' : '/qvPayH5'}/#/walletHome`,
  billShare: `${hostOf('marketing')}/amktweb/portal/#/vekBillShare`,
  vekWebView: `${hostOf('web')}/web`,
  vekWebViewHttp: `${hostOf('webHttp')}/web`,
  uploadImageServe: `${hostOf('documents')}/doc`,
  amktwebUrl: `${hostOf('marketing')}/amktweb`,
  regionControlUrl: `${hostOf('web')}/web`,
  wroServer: `${hostOf('wro')}/wro/api.do`,
  assistantServerUrl: `${hostOf('assistant')}/web`,
  privacyPolicyUrl: `${hostOf('web')}/web/privacy-policy`,
  serviceContractUrl: `${hostOf('web')}/web/service-contract`,
});

const start = getNetworkConfigParams();

let networkConfig: NetworkConfig = {
  productCode: settings.productCode,
  deviceType: settings.deviceType,
  devtype: settings.devtype,
  deviceOsType: deviceInfo.systemName,
  deviceOsVersion: deviceInfo.systemVersion,
  sassId: settings.sassId,
  serverURL2: servers.main,
  confcServerUrl: start.confcServerUrl,
  amktServerUrl: start.amktServerUrl,
  amktwebUrl: start.amktwebUrl,
  printerServerUrl: start.printerServerUrl,
  appBits: AppBits.Altimo,
  lightTags: { serverUrl: hostOf('lightTags'), ...settings.lightTags },
  loganConfig: { uploadUrl: `${hostOf('logs')}/clog/upload.do` },
};

export const getNetworkConfig = () => networkConfig;

export function setNetworkConfig(changes: Partial<NetworkConfig>) {
  networkConfig = { ...networkConfig, ...changes };
}

export const getTrackingUrl = () => `${hostOf('tracking')}/tracking/event.do`;

/** Where copies of the local database are uploaded. */
export const getLogCollectionUrl = () => `${hostOf('logs')}/clog/clog`;

/** The WebSocket URL for push messages. */
export const getPushUrl = () => `${hostOf('push')}/push/messages`.replace(/^http/, 'ws');

/** Where usage reports and request timings are sent. */
export const getLogServerUrl = () => `${hostOf('logs')}/`;

let deviceDescription: string | undefined;

/** The device description that a login sends. */
export function getLoginExtProps() {
  if (deviceDescription === undefined) {
    const deviceModel = `${deviceInfo.brand},${deviceInfo.model}`;
    const vendorId = deviceInfo.uniqueId;
    kwlog(`机型：${deviceModel}`);
    kwlog(`唯一码：${vendorId}`);
    deviceDescription = JSON.stringify({ deviceModel, vendorId, devtype: networkConfig.devtype });
  }
  return deviceDescription;
}

/** The landing page that the QR code on a package links to. */
export const getPackCheckUrl = () => `${hostOf('shortLinks')}${isProduct() ? '/d/land_page' : '/d/land'}`;

export const getRegionControlUrl = () => getNetworkConfigParams().regionControlUrl;
export const getDocCdnUrl = () => hostOf('web');
export const getCloudBillMiniProgramId = () => settings.cloudBillMiniProgramId;
export const getNewCloudBillMiniProgramId = () => settings.newCloudBillMiniProgramId;
export const getDefaultGoodsImageUrl = () => `${hostOf('documents')}/webCdn/wbz/goods_default.png`;
export const getBossMiniProgramId = () => settings.bossMiniProgramId;
export const getSyAppKey = () => settings.syAppKey;
export const getChatAppId = () => settings.chatAppId;
export const getReachabilityUrl = () => settings.reachabilityUrl;
export const getSmallProductLogoUrl = () => settings.smallProductLogoUrl;

export function getProductLogoUrl(): string {
  const { productLogoUrl: address } = settings;
  return address.startsWith('/') ? `${hostOf('documents')}${address}` : address;
}

/** Per-platform additions to the common settings. */
export const ProductConfig = { common: {}, ios: { appURL: settings.appStoreUrl }, android: {} };

/** The URL for alerts to the support group, if configured. */
export function getChatRobotUrl(): string | undefined {
  const { server, accessToken } = settings.chatRobot;
  return accessToken ? `${server}/robot/send?access_token=${accessToken}` : undefined;
}

/** The print server's operation endpoint, in production or in test. */
export function getPrintApiUrl(inProduction: boolean): string {
  const { own, main } = settings.servers[inProduction ? 'product' : 'test'];
  return `${own.print ?? main}/print/api.do`;
}

export const getPrintEventUrl = () => `${hostOf('printEvents')}/tracking/print-event.do`;
