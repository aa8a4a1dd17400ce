import { UnavailableError } from '../unavailable';
import type { ChatApp, MiniProgramCard, SharedContent } from './types';

/**
 * Shares through the system share sheet, because no build includes the chat app's SDK. The user picks the
 * chat app and the recipient in the sheet.
 */
export class ShareSheetChatApp implements ChatApp {
  readonly opensCards = false;

  constructor(private readonly openSheet: (content: SharedContent) => Promise<void>) {}

  initAfterAgreePrivacyAgreement(): void {}

  async isInstalled() {
    return false;
  }

  async authorise() {
    return { code: -1, message: 'the chat app is not available on this device' };
  }

  share(content: SharedContent) {
    return this.openSheet(content);
  }

  shareBoard(content: SharedContent) {
    return this.openSheet(content);
  }

  shareMiniProgram({ title, desc, ownUrl, ownPicture }: MiniProgramCard) {
    return this.openSheet({ title, text: desc, url: ownUrl, images: ownPicture ? [ownPicture] : [] });
  }

  async launchMiniProgram() {
    throw new UnavailableError('chat-app');
  }
}
