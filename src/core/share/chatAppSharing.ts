import { ServiceSlot } from '@client/base/container/ServiceSlot';

export interface MiniProgram {
  userName: string;
  miniProgramType: number;
  path: string;
}

export interface MiniProgramCard {
  title?: string;
  desc?: string;
  thumImageUrl?: string;
  webpageUrl?: string;
  path?: string;
  userName?: string;
  platformType: number;
  miniProgramType: string;
}

/** What the client's shell asks of the chat app. */
export interface ChatAppSharing {
  initAfterAgreePrivacyAgreement(appKey: string, channel: string): void;
  isInstall(platform: number, callback: (isInstalled: boolean) => void): void;
  /** Calls back false when the mini program could not be opened. */
  launchMiniProgram(program: MiniProgram, callback: (isLaunched: boolean) => void): void;
  shareMiniProgram(card: MiniProgramCard, callback?: (isShared: boolean, error?: unknown) => void): void;
}

export const CHAT_APP = 2;

export const chatAppSharing = new ServiceSlot<ChatAppSharing>('ShareSvc');
