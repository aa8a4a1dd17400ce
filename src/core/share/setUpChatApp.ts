import { getSyAppKey } from '@client/base/config/networkConfig';
import { chatApp } from '@client/platform/chat-app';
import { Platform } from 'react-native';

const CHANNEL = 'tavro';

/** Before the chat app is used; only once the user has agreed to the privacy policy. */
export function setUpChatApp(): void {
  if (Platform.OS === 'android') chatApp.initAfterAgreePrivacyAgreement(getSyAppKey(), CHANNEL);
}
