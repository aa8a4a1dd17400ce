import { getSyAppKey } from '@client/base/config/networkConfig';
import { chatApp } from '@client/platform/chat-app';
import { Platform } from 'react-native';

const CHANNEL = 'tavro';

/** Call before using the chat app, and only after the user has accepted the privacy policy. */
export function setUpChatApp(): void {
  if (Platform.OS === 'android') chatApp.initAfterAgreePrivacyAgreement(getSyAppKey(), CHANNEL);
}
