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

export interface ChatApp {
  isInstalled(): Promise<boolean>;
  /** Opens the chat app, where the user lets the client know who he is. Only after the privacy policy was agreed to. */
  authorise(): Promise<ChatAppAnswer>;
}
