import { pageOrigin } from './pageOrigin';

/** A server that a deployment may place on a host of its own. */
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
  | 'tracking'
  | 'logs'
  | 'push';

export interface Servers {
  /** Scheme, host and port of the business back end, and of every server that is not named. */
  main: string;
  own: Partial<Record<ServerName, string>>;
}

/**
 * An installed app is built with the address of its service. One that is not asks the machine it is plugged
 * into (`adb reverse tcp:8080 tcp:8080`); a page asks the server that it came from.
 */
const service = process.env.EXPO_PUBLIC_SERVICE_URL ?? pageOrigin() ?? 'http://localhost:8080';

/** "product" runs against the production servers, anything else against the test ones. */
export const PRODUCT_ENVIRONMENT = process.env.EXPO_PUBLIC_PRODUCT_ENVIRONMENT ?? 'test';

/** Everything that a deployment sets. */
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
  /** The client's registration with the chat app. */
  chatAppId: string;
  /** Picture of 200 pixels on the shared cards of shops without a logo. */
  productLogoUrl: string;
  /** The same in small, for shared links. */
  smallProductLogoUrl: string;
  /** The client's page in the app store of iOS phones. */
  appStoreUrl: string;
  /** A public page that answers when the internet can be reached; without one that is not known. */
  reachabilityUrl: string;
  /** The chat robot that tells the support group of trouble; without a token it is told nothing. */
  chatRobot: { server: string; accessToken: string };
  /** RSA key (PEM) of the production service, for encrypted calls. */
  productionPublicKey: string;
} = {
  servers: {
    product: { main: service, own: {} },
    test: { main: service, own: {} },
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
  productLogoUrl: '',
  smallProductLogoUrl: '',
  reachabilityUrl: '',
  chatRobot: { server: '', accessToken: '' },
  appStoreUrl: '',
  productionPublicKey: '',
};
