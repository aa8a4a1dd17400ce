import { pageOrigin } from './pageOrigin';

/** A server that a deployment may put on a separate host. */
export type ServerName =
  | 'entrance'
  | 'confc'
  | 'confcByAddress'
  | 'print'
  | 'shop'
  | 'marketing'
  | 'wallet'
  | 'web'
  | 'webHttp'
  | 'documents'
  | 'wro'
  | 'shortLinks'
  | 'tracking'
  | 'printEvents'
  | 'logs'
  | 'push'
  | 'assistant'
  | 'lightTags';

export interface Servers {
  /** Origin of the business back end, and the default for all other servers. */
  main: string;
  own: Partial<Record<ServerName, string>>;
}

/**
 * The service URL is set at build time. Without it, a web page uses its own origin, and an installed app uses
 * the machine it is plugged into (`adb reverse tcp:8080 tcp:8080`).
 */
const service = process.env.EXPO_PUBLIC_SERVICE_URL ?? pageOrigin() ?? 'http://localhost:8080';

/** "product" runs against the production servers, anything else against the test ones. */
export const PRODUCT_ENVIRONMENT = process.env.EXPO_PUBLIC_PRODUCT_ENVIRONMENT ?? 'test';

export const settings: {
  servers: Record<'product' | 'test', Servers>;
  productCode: string;
  deviceType: string;
  devtype: string;
  sassId: string;
  cloudBillMiniProgramId: string;
  newCloudBillMiniProgramId: string;
  bossMiniProgramId: string;
  syAppKey: string;
  /** The client's app id in the chat app. */
  chatAppId: string;
  /** A 200 px logo for the shared cards of shops that have none: a URL, or a path on the document server. */
  productLogoUrl: string;
  /** The URL of a small version, for shared links. */
  smallProductLogoUrl: string;
  /** The client's page in the iOS app store. */
  appStoreUrl: string;
  /** A public URL for checking internet reachability. Without it, reachability is unknown. */
  reachabilityUrl: string;
  /** The chat bot that alerts the support group. Disabled without a token. */
  chatRobot: { server: string; accessToken: string };
  /** What the light-tag server asks for. The default is that of the local service. */
  lightTags: { tenantId: string; accessToken: string };
  /** RSA key (PEM) of the production service, for encrypted calls. */
  productionPublicKey: string;
  /** Sent after connecting to the Bluetooth printers that require an access password. */
  printerPassword: string;
} = {
  servers: {
    product: { main: service, own: {} },
    // The links on the parcel labels of the local service.
    test: { main: service, own: { shortLinks: 'https://example.com' } },
  },
  productCode: 'vek',
  deviceType: '1',
  devtype: 'android',
  sassId: '15',
  cloudBillMiniProgramId: '',
  newCloudBillMiniProgramId: '',
  bossMiniProgramId: '',
  syAppKey: '',
  chatAppId: '',
  productLogoUrl: '/webCdn/wbz/applogo200.png',
  smallProductLogoUrl: '',
  reachabilityUrl: '',
  chatRobot: { server: '', accessToken: '' },
  lightTags: { tenantId: '1', accessToken: 'tagsTest' },
  appStoreUrl: '',
  productionPublicKey: '',
  printerPassword: '8888',
};
