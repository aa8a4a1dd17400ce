export interface ChatAppUser {
  unionid: string;
  openid: string;
  name?: string;
  /** URL of the user's avatar. */
  iconurl?: string;
}

export interface ChatAppAnswer {
  /** 200 is success. */
  code: number;
  user?: ChatAppUser;
  message?: string;
}

export const CHAT_APP_SUCCESS = 200;

/** The destination within the chat app. */
export enum ShareTarget {
  chat = 1,
  timeline = 2,
}

export interface SharedContent {
  title?: string;
  text?: string;
  /** The URL of the page or video. */
  url?: string;
  isVideo?: boolean;
  /** The image beside the title of a page or video. */
  thumbnail?: string;
  /** Images to share: file URIs, web URLs or "data:" URLs. */
  images?: readonly string[];
  /** A downloaded document, with the name and the MIME type that the recipient gets. */
  file?: { uri: string; name: string; type: string };
}

export interface MiniProgram {
  userName: string;
  /** Page and query within the mini program. */
  path: string;
  miniProgramType: number;
  /** The client's app id in the chat app. */
  appId?: string;
}

export interface MiniProgramCard {
  title?: string;
  desc?: string;
  thumImageUrl?: string;
  /** Path of the large image. */
  hdImageDataFilePath?: string;
  /** Path or URL of an image of the shared content itself, as opposed to a logo. */
  ownPicture?: string;
  /** Fallback for clients that cannot show mini programs. */
  webpageUrl?: string;
  /** Address of the shared content itself. A `webpageUrl` that all cards share is none. */
  ownUrl?: string;
  userName?: string;
  path?: string;
  miniProgramType: string;
  platformType: number | string;
}

/** The content is ready, but the system only allows sharing directly after a user gesture. */
export class PressNeededError extends Error {
  override readonly name = 'PressNeededError';

  constructor(readonly goOn: () => Promise<void>) {
    super('Sharing needs a press of the user');
  }
}

/** Share and open calls reject on failure, with an `UnavailableError` if the device does not support them. */
export interface ChatApp {
  /** Whether recipients can open mini program cards. Otherwise `shareMiniProgram` shares what the card has of its own. */
  readonly opensCards: boolean;
  /** Initialises the chat app's SDK. Call only after the user has accepted the privacy policy. */
  initAfterAgreePrivacyAgreement(appKey: string, channel: string): void;
  isInstalled(): Promise<boolean>;
  /** Opens the chat app to authorise a login. Call only after the user has accepted the privacy policy. */
  authorise(): Promise<ChatAppAnswer>;
  share(content: SharedContent, target: ShareTarget): Promise<void>;
  /** Lets the user choose among `targets`: 2 is a chat, 3 the timeline. */
  shareBoard(content: SharedContent, targets: readonly number[]): Promise<void>;
  shareMiniProgram(card: MiniProgramCard): Promise<void>;
  launchMiniProgram(program: MiniProgram): Promise<void>;
}
