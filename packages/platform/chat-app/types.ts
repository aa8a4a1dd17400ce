/** Who the user is in the chat app. */
export interface ChatAppUser {
  unionid: string;
  openid: string;
  name?: string;
  /** Address of the user's picture. */
  iconurl?: string;
}

export interface ChatAppAnswer {
  /** 200 is success. */
  code: number;
  user?: ChatAppUser;
  message?: string;
}

export const CHAT_APP_SUCCESS = 200;

/** Where in the chat app something goes. */
export enum ShareTarget {
  chat = 1,
  timeline = 2,
}

export interface SharedContent {
  title?: string;
  text?: string;
  /** The page that is opened, or the video that is played. */
  url?: string;
  isVideo?: boolean;
  /** Picture beside the title of a page or video. */
  thumbnail?: string;
  /** Pictures to share: files, pages of the web, or "data:" addresses. */
  images?: readonly string[];
}

export interface MiniProgram {
  userName: string;
  /** Page and query within the mini program. */
  path: string;
  miniProgramType: number;
  /** The client's registration with the chat app. */
  appId?: string;
}

export interface MiniProgramCard {
  title?: string;
  desc?: string;
  thumImageUrl?: string;
  /** File of the large picture. */
  hdImageDataFilePath?: string;
  /** File or address of a picture that shows what is shared, and not just a logo. */
  ownPicture?: string;
  /** Shown where mini programs can't be. */
  webpageUrl?: string;
  userName?: string;
  path?: string;
  miniProgramType: string;
  platformType: number | string;
}

/** All is ready, but the system lets the client go on only right after a press of the user. */
export class PressNeededError extends Error {
  override readonly name = 'PressNeededError';

  constructor(readonly goOn: () => Promise<void>) {
    super('Sharing needs a press of the user');
  }
}

/**
 * What is shared or opened fails with an error when it did not come about: an `UnavailableError` when this device has
 * no way to do it.
 */
export interface ChatApp {
  /** Sets the chat app's library up. Only after the privacy policy was agreed to. */
  initAfterAgreePrivacyAgreement(appKey: string, channel: string): void;
  isInstalled(): Promise<boolean>;
  /** Opens the chat app, where the user lets the client know who he is. Only after the privacy policy was agreed to. */
  authorise(): Promise<ChatAppAnswer>;
  share(content: SharedContent, target: ShareTarget): Promise<void>;
  /** The user chooses between the targets: 2 a chat, 3 the timeline. */
  shareBoard(content: SharedContent, targets: readonly number[]): Promise<void>;
  shareMiniProgram(card: MiniProgramCard): Promise<void>;
  launchMiniProgram(program: MiniProgram): Promise<void>;
}
